namespace Tideward.Account;

/// <summary>Holds the link to the publisher and the account it has reported, and opens the link when the game starts.</summary>
public sealed class KelpraManage : Component
{
    public static KelpraManage instance { get; private set; } = null!;

    /// <summary>The publisher's side is ready for a login.</summary>
    public static bool isInit { get; internal set; }

    public static string uid { get; internal set; } = "";
    public static string username { get; internal set; } = "";

    public KPCallbackListerner KPCallbackListerner { get; } = new();
    public IPublisherSdk Sdk { get; set; } = null!;

    protected override void OnCreate()
    {
        instance = this;
        isInit = false;
        uid = "";
        username = "";
        Sdk = new DesktopAccounts(KPCallbackListerner);
        DownloadPage.Installer = ZEVavaDor.InstallAPK;
    }

    protected override void OnStart() => Sdk.Call("makeChannel");
}
