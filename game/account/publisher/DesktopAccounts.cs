using System.Text.Json.Nodes;

namespace Tideward.Account;

/// <summary>
/// Takes the publisher's place on a desktop: numbered profiles on this machine, no password, no payment, no reporting.
/// The last profile logs in by itself if she has signed; else, and after a logout, the player chooses. The server knows them all,
/// and the settings only the last choice.
/// </summary>
public sealed class DesktopAccounts(KPCallbackListerner listener) : IPublisherSdk
{
    private const string CurrentKey = "profile";

    private static int Current => Preferences.GetInt(CurrentKey);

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
            case "login":
                Loader.Load<ProfilesRsp>(WebRoute.Profiles, post: true, form: null, Choose, onError: () => LogIn(null));
                break;
            case "logout":
                Preferences.Remove(CurrentKey);
                Answer("Logout");
                break;
            case "pay":
                // Nothing can be paid for here, so only what is free goes through.
                Answer("Pay", arguments[4] is 0 ? KPCallbackListerner.StatusCode_Success : KPCallbackListerner.StatusCode_Failed);
                break;
            case "showToast":
                UGUITools.ShowFloatWords((string)arguments[0]);
                break;
            case "installAPK":
                // Nothing here can check who made the package, so opening it is left to the player.
                UGUITools.Tell(AccountTexts.PackageIsHere, arguments[0]);
                break;
            case "exit":
                UGUITools.Ask(AccountTexts.LeaveQuestion, () => Answer("Exit"));
                break;
        }
    }

    private void Choose(ProfilesRsp answer)
    {
        var profiles = answer.profiles
            .Where(profile => profile.id.StartsWith(CurrentKey, StringComparison.Ordinal))
            .ToDictionary(profile => int.Parse(profile.id[CurrentKey.Length..]), profile => profile.name);

        // Who never signed may have been chosen by mistake.
        if (profiles.Count == 0 || (profiles.TryGetValue(Current, out var name) && (name.Length > 0 || profiles.Count == 1)))
            LogIn(Math.Max(Current, 1));
        else
            OLUIPage.ShowPage<ProfilePage>(new ProfileChoice(profiles, LogIn, Delete));
    }

    /// <summary>The server deletes a profile only with the token that a login gives.</summary>
    private static void Delete(int profile, Action gone)
    {
        Dictionary<string, string> who = new() { ["openid"] = IdOf(profile) };
        Loader.Load<ServerListRsp>(WebRoute.ServerList, post: true, who, login => Loader.Load<HTTPRsp>(
            WebRoute.Farewell, post: true, new() { ["antid"] = $"{login.antid}", ["authtoken"] = login.authtoken }, answer =>
            {
                if (answer.code == 0)
                    gone();
            }));
    }

    private static string IdOf(int profile) => $"{CurrentKey}{profile}";

    private void LogIn(int? chosen)
    {
        if (chosen is not { } profile)
        {
            Answer("nologin", KPCallbackListerner.StatusCode_Failed);
            return;
        }

        Preferences.Set(CurrentKey, profile);
        var id = IdOf(profile);
        Answer("Login",
            data: new JsonObject { ["username"] = id, ["uid"] = id, ["nickname"] = id, ["access_token"] = "local" });
    }

    private void Answer(string type, int code = KPCallbackListerner.StatusCode_Success, JsonObject? data = null) =>
        listener.OnZEVavaDorCallback(
            new JsonObject { ["callbackType"] = type, ["code"] = code, ["data"] = data?.ToJsonString() }.ToJsonString());
}
