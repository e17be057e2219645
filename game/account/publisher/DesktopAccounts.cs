using System.Text.Json.Nodes;

namespace Tideward.Account;

/// <summary>
/// Takes the publisher's place on a desktop: numbered profiles on this machine, no password, no payment, no reporting.
/// The last profile logs in by itself; after a logout the player chooses.
/// </summary>
public sealed class DesktopAccounts(KPCallbackListerner listener) : IPublisherSdk
{
    private const string CountKey = "profiles";
    private const string CurrentKey = "profile";

    /// <summary>Profiles are numbered from 1.</summary>
    public static int Count => Preferences.GetInt(CountKey);

    private static int Current => Preferences.GetInt(CurrentKey);

    /// <summary>The name of its commander, once she has one.</summary>
    public static string NameOf(int profile) => Preferences.GetString($"{CurrentKey}.{profile}");

    public void Call(string method, params object[] arguments)
    {
        switch (method)
        {
            case "makeChannel":
                listener.getChannelid(PublisherChannel.Overseas);
                break;
            case "init":
                Answer("Init");
                break;
            case "login" when Current > 0 || Count == 0:
                LogIn(Math.Max(Current, 1));
                break;
            case "login":
                OLUIPage.ShowPage<ProfilePage>((Action<int?>)LogIn);
                break;
            case "logout":
                Preferences.Remove(CurrentKey);
                Answer("Logout");
                break;
            case "notifyZone" or "createRole":
                Preferences.Set($"{CurrentKey}.{Current}", (string)arguments[method == "createRole" ? 0 : 1]);
                break;
            case "pay":
                Answer("Pay", KPCallbackListerner.StatusCode_Failed);
                break;
            case "showToast":
                UGUITools.ShowFloatWords((string)arguments[0]);
                break;
            case "installAPK":
                // Nothing here can check who made the package, so opening it is left to the player.
                UGUITools.ShowGeneralAlter(string.Format(AccountTexts.Of(AccountTexts.PackageIsHere), arguments[0]));
                break;
            case "exit":
                UGUITools.ShowGeneralAlter(AccountTexts.Of(AccountTexts.LeaveQuestion), cancel: "", okEvent: _ => Answer("Exit"));
                break;
        }
    }

    private void LogIn(int? chosen)
    {
        if (chosen is not { } profile)
        {
            Answer("nologin", KPCallbackListerner.StatusCode_Failed);
            return;
        }

        Preferences.Set(CountKey, Math.Max(Count, profile));
        Preferences.Set(CurrentKey, profile);
        var id = $"profile{profile}";
        Answer("Login",
            data: new JsonObject { ["username"] = id, ["uid"] = id, ["nickname"] = NameOf(profile), ["access_token"] = "local" });
    }

    private void Answer(string type, int code = KPCallbackListerner.StatusCode_Success, JsonObject? data = null) =>
        listener.OnZEVavaDorCallback(
            new JsonObject { ["callbackType"] = type, ["code"] = code, ["data"] = data?.ToJsonString() }.ToJsonString());
}
