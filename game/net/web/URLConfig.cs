namespace Tideward.Net;

/// <summary>Holds the route table from its first use until logout.</summary>
public static class URLConfig
{
    private const int Attempts = 3;

    private static URLString? urlString;

    /// <summary>
    /// The address of the gateway, without a query. The code that starts the server sets it before the game starts.
    /// </summary>
    public static string Gateway { get; set; } = "";

    /// <summary>The one gateway is listed several times, since every route is given only a few seconds to answer.</summary>
    public static URLString GetURL() => urlString ??= new([.. Enumerable.Repeat(Gateway + "?q=gateway&v={0}", Attempts)]);

    public static void Clear() => urlString = null;
}
