namespace Tideward.Net;

/// <summary>
/// The route table: gateways, the web routes that a gateway lists, and the game and chat routes that the web login lists.
/// A switch that finds no further route leaves the last one in force.
/// </summary>
public sealed class URLString(string[] plat)
{
    private string[] webRoutes = [];
    private string[] gameRoutes = [];
    private string[] chatRoutes = [];
    private int webRoute;
    private int gameRoute;

    private string Web => InUse(webRoutes, webRoute);

    private string Chat => InUse(chatRoutes, gameRoute);

    public string GetPlat() => InUse(plat, webRoute).Replace("{0}", Const.GetScriptClientVersion().ToString());

    public string GetNoticeURL() => Web + "?q=notice";

    public string GetTopNoticeUrl() => Web + "?q=topnotice";

    public string GetCheckPayUrl() => Web + "?q=checkpay";

    public string GetClientVerURL() => Web + "?q=getresver&channelid=" + PublisherChannel.Overseas;

    public string GetLoginURL() => Web + "?q=login";

    public string GetProfilesURL() => Web + "?q=profiles";
    public string GetFarewellURL() => Web + "?q=farewell";

    public string GetPlayURL() => Web + "?q=play";

    public string GetOderURL() => Web + "?q=createorder";

    public string GetTokenURL() => Web + "heartbeat/";

    public string GetGameServerURL() => InUse(gameRoutes, gameRoute);

    public string GetChatSendURL() => Chat + "send";

    public string GetChatGetURL() => Chat + "get";

    public void SetWebServerURL(string[] urls)
    {
        webRoutes = urls;
        webRoute = 0;
    }

    public void SetGameServerURL(string[] gameUrls, string[] chatUrls)
    {
        gameRoutes = gameUrls;
        chatRoutes = chatUrls;
        gameRoute = 0;
    }

    public void SetDefaultWebRoute() => webRoute = 0;

    public void SetDefaultGameRoute() => gameRoute = 0;

    /// <summary>
    /// Walks the gateways until web routes are known, then the web routes, but never more of them than gateways.
    /// </summary>
    public bool SwitchWebRoute() =>
        Advance(ref webRoute, webRoutes is [] ? plat.Length : Math.Min(plat.Length, webRoutes.Length));

    public bool SwitchGameRoute() => Advance(ref gameRoute, gameRoutes.Length);

    private static bool Advance(ref int route, int count)
    {
        if (route + 1 >= count)
            return false;

        route++;
        return true;
    }

    private static string InUse(string[] routes, int index) => routes is [] ? "" : routes[Math.Min(index, routes.Length - 1)];
}
