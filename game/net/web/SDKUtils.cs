/*
 * Runs one HttpCall as a coroutine and leaves its outcome in the Result that the caller passed in.
 * The public loaders differ in how they build the call and decode the body, while Load waits and
 * fills the Result. The call is built and its address logged as soon as a loader is called, not at
 * the first step, since only Load is an iterator. Both values keep their defaults until the
 * routine has run to its end.
 */
using System.Text;

namespace Tideward.Net;

/// <summary>Where a routine stores its outcome: whether it succeeded, and the value.</summary>
public sealed class Result<T1, T2>
{
    public T1? value1;
    public T2? value2;
}

/// <summary>Routines that fetch a text or some bytes once, without routes and without a second try.</summary>
public static class SDKUtils
{
    public static IEnumerator<Wait> LoadString(string url, Dictionary<string, string> form, Result<bool, string> result) =>
        Load(HttpCall.Post(Logged(url), form), result, TextOf, error => error);

    public static IEnumerator<Wait> LoadString(string url, bool timestamp, Result<bool, string> result) =>
        Load(Get(url, timestamp), result, TextOf, error => error);

    public static IEnumerator<Wait> LoadBytes(string url, byte[] bytes, Result<bool, byte[]> result) =>
        Load(HttpCall.Post(Logged(url), bytes), result, body => body, _ => null);

    public static IEnumerator<Wait> LoadBytes(string url, bool timestamp, Result<bool, byte[]> result) =>
        Load(Get(url, timestamp), result, body => body, _ => null);

    /// <summary>
    /// GetString keeps a leading byte order mark, which would otherwise reach a parser as the first
    /// character.
    /// </summary>
    internal static string TextOf(byte[] body) => Encoding.UTF8.GetString(body).TrimStart('\uFEFF');

    /// <summary>
    /// The stamp is joined with a "?", so a stamped url must not bring a query of its own.
    /// </summary>
    private static HttpCall Get(string url, bool timestamp) =>
        HttpCall.Get(timestamp ? $"{Logged(url)}?{Device.Clock.GetLocalNow():yyyyMMddHHmmss}" : Logged(url));

    private static string Logged(string url)
    {
        Log.Info($"请求：{url}");
        return url;
    }

    private static IEnumerator<Wait> Load<T>(HttpCall call, Result<bool, T> result, Func<byte[], T> read, Func<string, T?> failed)
    {
        yield return Wait.Until(() => call.IsDone);
        result.value1 = !call.Failed;
        // After an error the text loaders store the message here and the byte loaders null, so
        // value1 has to be checked before this counts as content.
        result.value2 = call.Error is null ? read(call.Body) : failed(call.Error);
        if (call.Error is not null)
            Log.Error(call.Error);
    }
}
