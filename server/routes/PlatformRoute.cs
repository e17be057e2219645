using System.Collections.Specialized;
using System.Net;

namespace Tideward.Server;

/// <summary>
/// The steps before the game's own login: gateway, versions, the publisher's login for local profiles, and the token.
/// </summary>
internal sealed class PlatformRoute(Accounts accounts, GameRoute game, Uri root)
{
    private const int Zone = 1;
    private const int LongestProfile = 128;
    private const int TokenSeconds = 3600;
    private const int ChatPollSeconds = 10;
    private const int NotAdmitted = 10;

    public Reply Gateway() => Reply.Json(new PlatRsp { web = Routes("web/") });

    public Reply Answer(string? question, NameValueCollection form) => question switch
    {
        "getresver" => Reply.Json(Versions()),
        "login" => Reply.Json(Login(form["openid"])),
        "profiles" => Reply.Json(Profiles()),
        "farewell" => Reply.Json(Farewell(form["antid"], form["authtoken"])),
        "play" => Reply.Json(Play(form["antid"], form["authtoken"])),
        "notice" => Reply.Json(Board(form["token"])),
        "createorder" => Reply.Json(Order(form)),
        _ => new(HttpStatusCode.NotFound),
    };

    /// <summary>The token stays the same: requests that the client has queued already carry it.</summary>
    public Reply Heartbeat(NameValueCollection form) => Reply.Json(IsOwner(form["uid"], form["token"])
        ? new TokenRsp { token = form["token"]!, timeout = TokenSeconds }
        : Refused());

    /// <summary>The content ships with the game, so no address for it is given and nothing is downloaded.</summary>
    private static VersionRsp Versions() =>
        new() { ClientVer = Const.GetScriptClientVersion(), ClientVer2 = Const.GetScriptClientVersion() };

    private static HTTPRsp Refused() => new() { code = NotAdmitted };

    private ProfilesRsp Profiles() => new()
    {
        profiles =
            [.. accounts.All().Select(known => new ProfileObject { id = known.Profile, name = game.NameOf(known.Account) })],
    };

    private HTTPRsp Login(string? profile)
    {
        if (profile is not { Length: > 0 and <= LongestProfile })
            return Refused();

        var (id, pass) = accounts.Admit(profile);
        var zones = $"{Zone},擱淺灣,1,0,0,1";
        var (ahead, last, now) = game.CalendarOf(id);
        return new ServerListRsp
        {
            zones = zones,
            roles = $"{Zone}",
            last_zone = Zone,
            antid = id,
            authtoken = pass,
            days_ahead = ahead,
            last_visit = last,
            today = now,
        };
    }

    /// <summary>Deletes a player for good. It takes the token of a fresh login.</summary>
    private HTTPRsp Farewell(string? accountId, string? pass)
    {
        if (accounts.Find(Accounts.TokenOf(pass)) is not { } account || $"{account.Id}" != accountId)
            return Refused();
        accounts.Forget(account);
        return new();
    }

    private HTTPRsp Play(string? accountId, string? pass)
    {
        var token = Accounts.TokenOf(pass);
        if (!IsOwner(accountId, token))
            return Refused();

        game.LoadTables();
        return new PlayRsp
        {
            gs = Routes("game?r=0"),
            talk = Routes("chat/"),
            uid = long.Parse(accountId!),
            token = token,
            timeout = TokenSeconds,
            chatdelay = ChatPollSeconds,
            notice_ver = Notices.VersionFor(game.Open(accounts.Find(token)!)),
        };
    }

    /// <param name="token">Empty before the login.</param>
    private NoticeRsp Board(string? token)
    {
        game.LoadTables();
        return new() { notice = Notices.All(accounts.Find(token) is { } account ? game.Open(account) : null) };
    }

    private HTTPRsp Order(NameValueCollection form)
    {
        var token = form["token"];
        return IsOwner(form["uid"], token)
            && int.TryParse(form["chargeid"], out var id) && DatasManager.TryGet1<RechargeData>(id) is { } product
            && FerryCounter.WriteSlip(game.Open(accounts.Find(token)!), token!, product) is { } slip
            ? slip : Refused();
    }

    private bool IsOwner(string? accountId, string? token) => accounts.Find(token) is { } account && $"{account.Id}" == accountId;

    /// <summary>
    /// The client gives each route five seconds. Five identical routes outlast a busy machine, and the change to another server.
    /// </summary>
    private string[] Routes(string path) => [.. Enumerable.Repeat(root + path, 5)];
}
