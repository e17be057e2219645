namespace Tideward.Net;

// Answers of the platform's web service that the login does not ask for. Members are spelled as the keys of their JSON.

/// <summary>The lines that run along the top of the screen.</summary>
public sealed class TopNoticeRsp : HTTPRsp
{
    public List<WebTopNoticeObject>? notice;
}

/// <summary>One running line, shown from <see cref="begin"/> to <see cref="end"/> at intervals of <see cref="gap"/>.</summary>
public sealed class WebTopNoticeObject
{
    public int id;
    public string text = "";
    public int color;
    public long begin;
    public long end;
    public int gap;
}

/// <summary>Single bundles that may be downloaded.</summary>
public sealed class BundleRsp : HTTPRsp
{
    public BundleData[] Bundles = [];

    public sealed class BundleData
    {
        public int Ticks;
        public int Size;
        public int Tag;
        public string URL = "";
        public string Name = "";
        public string CRC32 = "";
        public string Version = "";
    }
}

/// <summary>Where newer tables are.</summary>
public sealed class UpdatesRsp
{
    public Datass? datass;

    public sealed class Datass
    {
        public long version;
        public int size;
        public string crc32 = "";
        public string url = "";
    }
}

/// <summary>The files that changed with a version.</summary>
public sealed class UpdateAssetBundleRsp
{
    public long version;
    public List<string> files = [];
}

/// <summary>An order, with what the publisher needs to take its payment.</summary>
public class OderRsp : HTTPRsp
{
    public string trade_no = "";
    public string out_trade_no = "";
    public int game_money;

    /// <summary>In hundredths of the currency.</summary>
    public int total_fee;

    public string notify_url = "";
    public string order_sign = "";
}

/// <summary>The same order, asked for after its payment.</summary>
public sealed class CheckPayRsp : OderRsp;

/// <summary>A login that names a single game route; <see cref="PlayRsp"/> names several.</summary>
public sealed class LoginRsp : HTTPRsp
{
    public string gs = "";
    public long uid;
    public string token = "";
    public int timeout;
    public int chatdelay;
    public string notice = "";
    public int wait;
    public int time;
}

/// <summary>Whether an account was made.</summary>
public sealed class RegisterRsp : HTTPRsp;

/// <summary>Whether an account was activated.</summary>
public sealed class ActiveRsp : HTTPRsp;

/// <summary>The packages on offer, each as its keys and values.</summary>
public sealed class ServerPackVersion
{
    public int Status;
    public List<Dictionary<string, string>> Data = [];
    public string Desc = "";
}

/// <summary>One gateway.</summary>
public sealed class GateData
{
    public string Host = "";
    public int Port;
}

/// <summary>A step of the login that failed, and why.</summary>
public sealed record ErrorRsp(ErrorRsp.ErrorType type, string message)
{
    public enum ErrorType
    {
        GetServerListFailed,
        GetPackageFailed,
        GetBundleFailed,
        GetNoticeFailed,
        LoginFailed,
        SyncAllDataFailed,
        LoadAllMailFailed,
    }
}
