namespace Tideward.Net;

/// <summary>What can be asked of the platform's web service.</summary>
public enum WebRoute
{
    Notice,
    ServerList,
    Version,
    Order,
    WebLogin,
    Gateway,
    Heartbeat,
    TopNotice,
    CheckPay,
    Profiles,
    Farewell,
}

/// <summary>
/// Requests to the platform's web service, answered as bytes, text or a JSON record. One runs at a time: a new one drops the
/// older one, whose callbacks never run.
/// </summary>
public static class Loader
{
    private const float SecondsPerRoute = 5;
    private const float SecondsByAddress = 6;

    private static readonly HttpOptions AsForm = new() { ContentType = "application/x-www-form-urlencoded" };

    private static Routine? running;

    public static bool IsBusy => running is { IsDone: false };

    public static string GetCurURL(WebRoute kind)
    {
        var routes = URLConfig.GetURL();
        return kind switch
        {
            WebRoute.Notice => routes.GetNoticeURL(),
            WebRoute.ServerList => routes.GetLoginURL(),
            WebRoute.Version => routes.GetClientVerURL(),
            WebRoute.Order => routes.GetOderURL(),
            WebRoute.WebLogin => routes.GetPlayURL(),
            WebRoute.Gateway => routes.GetPlat(),
            WebRoute.Heartbeat => routes.GetTokenURL(),
            WebRoute.TopNotice => routes.GetTopNoticeUrl(),
            WebRoute.CheckPay => routes.GetCheckPayUrl(),
            WebRoute.Profiles => routes.GetProfilesURL(),
            WebRoute.Farewell => routes.GetFarewellURL(),
            _ => "",
        };
    }

    /// <summary>
    /// Tries every web route in turn. <paramref name="onError"/> runs for an answer that cannot be read. When none comes, the
    /// player is told that the session is over, unless the request is <paramref name="silent"/>.
    /// </summary>
    public static void Load<T>(
        WebRoute kind, bool post, Dictionary<string, string>? form,
        Action<T>? onComplete, Action? onError = null, Action? onTimeout = null, bool silent = false)
    {
        Start(Fetch(Send, SecondsPerRoute, URLConfig.GetURL().SwitchWebRoute, body => Hand(body, onComplete, onError), GiveUp));

        // Some servers refuse a POST without a body, so one without a form carries this word.
        HttpCall Send() =>
            form is not null ? HttpCall.Post(GetCurURL(kind), form)
            : post ? HttpCall.Post(GetCurURL(kind), [.. "POST"u8], AsForm)
            : HttpCall.Get(GetCurURL(kind));

        void GiveUp(string? obstacle)
        {
            if (!silent)
                Game.ShowResetGameAlert(obstacle ?? DataTools.GetLanguageString(DataCenter.NoConnectionText));
            onTimeout?.Invoke();
        }
    }

    /// <summary>Asks one address: a PUT of the bytes, or a POST of the form, or a GET. A time-out is an error too.</summary>
    public static void Load<T>(
        string url, byte[]? bytes, Dictionary<string, string>? form,
        Action<T>? onComplete, Action? onError = null, Action? onTimeout = null)
    {
        Start(Fetch(Send, SecondsByAddress, () => false, body => Hand(body, onComplete, onError), GiveUp));

        HttpCall Send() =>
            bytes is not null ? HttpCall.Put(url, bytes) : form is not null ? HttpCall.Post(url, form) : HttpCall.Get(url);

        void GiveUp(string? obstacle)
        {
            onTimeout?.Invoke();
            Log.Info("超时。。。。。");
            onError?.Invoke();
        }
    }

    private static void Start(IEnumerator<Wait> request)
    {
        running?.Stop();
        running = Game.instance.Run(request);
    }

    private static IEnumerator<Wait> Fetch(
        Func<HttpCall> send, float seconds, Func<bool> switchRoute, Action<byte[]> answered, Action<string?> giveUp)
    {
        using var call = new PersistentCall(send);
        do
            yield return Wait.Frame;
        while (call.IsPending(seconds, switchRoute));

        // The callback usually starts the next request, which must not stop the routine it is called from.
        running = null;
        if (call.Answer is { } body)
            answered(body);
        else
            giveUp(call.Obstacle);
    }

    private static void Hand<T>(byte[] body, Action<T>? onComplete, Action? onError)
    {
        if (Read<T>(body) is { } answer)
        {
            onComplete?.Invoke(answer);
            return;
        }

        // Neither address nor text goes to the log: both can hold secrets.
        Log.Error($"{typeof(T).Name}  JSON 解析错误：{body.Length} bytes");
        onError?.Invoke();
    }

    private static T? Read<T>(byte[] body)
    {
        if (typeof(T) == typeof(byte[]))
            return (T)(object)body;
        if (typeof(T) == typeof(string))
            return (T)(object)SDKUtils.TextOf(body);

        try
        {
            return JSONUtils.Decode<T>(SDKUtils.TextOf(body));
        }
        catch (FormatException)
        {
            return default;
        }
    }
}
