/*
 * Turns the publisher's JSON callbacks into changes of game state. The start runs in a ring:
 * getChannelid stores the channel and calls ZEVavaDor.init, and the "Init" answer comes back
 * through OnZEVavaDorCallback to mark KelpraManage as ready. Dispatch picks the step by type and
 * code, and a good login fills the account fields of KelpraManage before loginCallBack hears of
 * it.
 */
using System.Text.Json;

namespace Tideward.Account;

/// <summary>Hears the publisher's answers, and turns each into the next step of the game.</summary>
public sealed class KPCallbackListerner
{
    private const int AccountInvalidText = 10070001;
    public const int StatusCode_Success = 10010;
    public const int StatusCode_Failed = 200;

    private const float LogoutDelay = 0.1f;

    /// <summary>Gets the account's name, its kind, its access key and its id.</summary>
    public Action<string, ServerManager.RetailType, string, string>? loginCallBack;

    public Action? loginErrorCallBack;

    /// <summary>Hears the code that a payment ended with.</summary>
    public event Action<int>? Paid;

    /// <summary>
    /// Turns true only after every field of a login answer has been read; the settings page shows
    /// its logout button by it.
    /// </summary>
    public bool islogin { get; private set; }

    public void getChannelid(string channelid)
    {
        // The channel must be stored first, because init looks up its ids by
        // PublisherChannel.Current.
        PublisherChannel.Current = channelid;
        ZEVavaDor.init(debug: false);
    }

    /// <summary>A JSON object with "callbackType", "code" and "data". One that cannot be read is logged and dropped.</summary>
    public void OnZEVavaDorCallback(string json)
    {
        try
        {
            var message = JsonElement.Parse(json);
            // The payload may be a JSON text or a nested object, since ToString gives readable
            // JSON for both. A missing or null one becomes an empty string.
            var data = message.TryGetProperty("data", out var payload) ? payload.ToString() : "";
            Dispatch(message.GetProperty("callbackType").GetString(), message.GetProperty("code").GetInt32(), data);
        }
        catch (Exception exception)
            when (exception is JsonException or KeyNotFoundException or FormatException or InvalidOperationException)
        {
            // Without the message itself, which may hold an access key.
            Log.Error($"The publisher's answer cannot be read: {exception.GetType().Name}");
        }
    }

    private void Dispatch(string? type, int code, string data)
    {
        // The order matters: a "Login" with the success code is taken first, so the later "Login"
        // case sees only failures. A pair that matches no case, such as "Init" with 200, does
        // nothing.
        switch (type, code)
        {
            case ("Init", StatusCode_Success):
                KelpraManage.isInit = true;
                break;
            case ("Login", StatusCode_Success):
                OnLoginCallback(JsonElement.Parse(data));
                break;
            case ("Login" or "nologin", _):
                loginErrorCallBack?.Invoke();
                break;
            case ("Logout", StatusCode_Success):
                // DesktopAccounts answers within the call itself, so the delay lets the caller of
                // logout finish before the game logs out.
                Game.instance.CallDelayEvent(LogoutDelay, Game.instance.Node, ServerManager.Logout);
                break;
            case ("AccountInvalid", StatusCode_Success):
                KelpraManage.uid = "";
                UGUITools.Tell(AccountInvalidText, ServerManager.Logout);
                break;
            case ("Pay", _):
                Paid?.Invoke(code);
                break;
            case ("Exit" or "NotPayExit", _):
                App.Quit();
                break;
            case ("match", _):
                StrangeScreenConfig.SetOffset(int.Parse(data));
                break;
        }
    }

    private void OnLoginCallback(JsonElement account)
    {
        // A missing property throws here, and OnZEVavaDorCallback logs it; loginCallBack is then
        // not called. Desktop profile 2 gives "profile2" as name and uid, and "local" as key.
        var name = Read("username");
        var uid = Read("uid");
        var key = Read("access_token");
        KelpraManage.uid = uid;
        KelpraManage.username = Read("nickname");
        ServerManager.channelid = PublisherChannel.Current;
        islogin = true;
        loginCallBack?.Invoke(name, ServerManager.RetailType.kelpra, key, uid);
        ZEVavaDor.initData(uid);

        string Read(string property) => account.GetProperty(property).ToString();
    }
}
