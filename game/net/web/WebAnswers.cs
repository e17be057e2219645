namespace Tideward.Net;

/// <summary>An answer of the platform's web service. Members are spelled as the keys of its JSON.</summary>
public class HTTPRsp
{
    public int Status;
    public string Desc = "OK";

    /// <summary>0 for success. <see cref="WebCodeHandle"/> knows the others.</summary>
    public int code;
}

/// <summary>The gateway names the web routes.</summary>
public sealed class PlatRsp : HTTPRsp
{
    public string[] web = [];
}

/// <summary>The versions that are asked for, those that may be fetched ahead (with a 2), and where to get them.</summary>
public sealed class VersionRsp : HTTPRsp
{
    public int ClientVer;
    public int ResourceVer;
    public int ClientVer2;
    public int ResourceVer2;
    public string ResourceDownAddr = "";
    public string ABAddr = "";
    public string ABAddr2 = "";
    public string ABAddr3 = "";
    public int CheckResource;

    /// <summary>Comes with code 11, maintenance.</summary>
    public List<WebNoticeObject>? notice;

    /// <summary>In the order in which they are tried.</summary>
    public string[] ContentServers() => [ABAddr3, ABAddr2, ABAddr];
}

/// <summary>The game servers, and the pass with which the account enters one.</summary>
public sealed class ServerListRsp : HTTPRsp
{
    /// <summary>"id,name,recommend,state,showState,sort" for each server, joined by "|".</summary>
    public string zones = "";

    /// <summary>The servers on which the account has a player, joined by commas.</summary>
    public string roles = "";

    public long antid;
    public string authtoken = "";
    public int last_zone;

    /// <summary>Not 0 for an account that may enter during maintenance.</summary>
    public int state;

    /// <summary>By how many days the player's calendar is ahead of the machine's clock.</summary>
    public int days_ahead;

    /// <summary>Both in milliseconds, and 0 unless the player is to say whether so much time has really passed.</summary>
    public long last_visit, today;

    public string notice = "";
}

/// <summary>The web login: the player, her token and her routes, or with code 12 her place in the queue.</summary>
public sealed class PlayRsp : HTTPRsp
{
    public string[] gs = [];
    public string[] talk = [];
    public long uid;
    public string token = "";
    public int timeout;
    public int chatdelay;
    public int wait;
    public int time;
    public long notice_ver;
}

/// <summary>The profiles on this machine, in the order in which they were made.</summary>
public sealed class ProfilesRsp : HTTPRsp
{
    public ProfileObject[] profiles = [];
}

/// <summary>One profile, and the name of its player once she has one.</summary>
public sealed class ProfileObject
{
    public string id = "";
    public string name = "";
}

/// <summary>A renewed token, and the seconds for which it is valid.</summary>
public sealed class TokenRsp : HTTPRsp
{
    public string token = "";
    public int timeout;
}

/// <summary>The notice board. No list means that there is nothing to show.</summary>
public sealed class NoticeRsp : HTTPRsp
{
    public List<WebNoticeObject>? notice;
}

/// <summary>One notice.</summary>
public sealed class WebNoticeObject
{
    public string title = "";
    public string text = "";

    /// <summary>The address of its banner.</summary>
    public string bar = "";

    public int sort;

    /// <summary>When it was published.</summary>
    public long t;
}
