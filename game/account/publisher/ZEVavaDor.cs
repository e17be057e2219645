namespace Tideward.Account;

/// <summary>The publisher's side of accounts and payments. It answers through a <see cref="KPCallbackListerner"/>.</summary>
public interface IPublisherSdk
{
    void Call(string method, params object[] arguments);
}

/// <summary>What the game asks of the publisher: each operation is one named call. The answers come back as callbacks.</summary>
public static class ZEVavaDor
{
    private const string MerchantId = "691";

    /// <summary>Shows the pages' help buttons.</summary>
    public static bool TestHelpBtn
    {
        get => HelpButton.Allowed;
        set => HelpButton.Allowed = value;
    }

    private static IPublisherSdk Sdk => KelpraManage.instance.Sdk;

    extension(Game)
    {
        public static void SDKExit()
        {
            if (KelpraManage.isInit)
                exit();
        }
    }

    public static void init(bool debug)
    {
        var (app, server) = PublisherChannel.IdsOf(PublisherChannel.Current);
        Sdk.Call("init", debug, MerchantId, app ?? "", server ?? "");
    }

    public static void initData(string uid)
    {
        var (app, server) = PublisherChannel.IdsOf(PublisherChannel.Current);
        Sdk.Call("initDC", MerchantId, app ?? "", server ?? "", uid);
    }

    public static void login() => Sdk.Call("login");

    public static void logout() => Sdk.Call("logout");

    public static void exit() => Sdk.Call("exit");

    public static void checkLogin() => Sdk.Call("checkLogin");

    public static void isRealNameAuth() => Sdk.Call("isRealNameAuth");

    public static void getUserInfo() => Sdk.Call("getUserInfo");

    public static void register() => Sdk.Call("register");

    public static void showToast(string content) => Sdk.Call("showToast", content);

    public static void hasPermision(string permision, int reqCode) => Sdk.Call("hasPermision", permision, reqCode);

    public static void reqPermision(string permision, int reqCode) => Sdk.Call("reqPermision", permision, reqCode);

    public static void InstallAPK(string apkPath) => Sdk.Call("installAPK", apkPath);

    public static void notifyZone(string role_id, string role_name) => Sdk.Call("notifyZone", role_id, role_name);

    public static void createRole(string role_name, string role_id) => Sdk.Call("createRole", role_name, role_id);

    public static void leveUp(string leve, string name, string uid) => Sdk.Call("trackEvent_LevelUp", leve, name, uid);

    public static void Data_Register() => Sdk.Call("trackEvent", "af_complete_registration");

    public static void Data_Login() => Sdk.Call("trackEvent", "af_login");

    public static void Data_Tutorial_Completion() => Sdk.Call("trackEvent", "af_tutorial_completion");

    /// <summary>
    /// Reports a step of a new player's road. Its name begins with its number, which is kept if it is to be saved.
    /// </summary>
    public static void SendFunnel(string name, bool save)
    {
        Sdk.Call("trackEvent", name);
        if (!save)
            return;
        LocalUserStorage.korFunnelID = Math.Max(LocalUserStorage.korFunnelID, int.Parse(name.Split('_')[0]));
        LocalUserStorage.Flush();
    }

    /// <param name="total_fee">In the smallest unit of the currency.</param>
    public static void pay(
        int total_fee, int game_money, string out_trade_no, string subject, string body,
        string extension_info, string notify_url, string order_sign)
    {
        var server = PublisherChannel.IdsOf(PublisherChannel.Current).ServerId ?? "";
        Sdk.Call(
            "pay", KelpraManage.uid, KelpraManage.username, DataCenter.Data.User?.Name ?? "", server,
            total_fee, game_money, out_trade_no, subject, body, extension_info, notify_url, order_sign);
    }
}
