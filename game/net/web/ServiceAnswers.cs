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

/// <summary>Single bundles that may be fetched.</summary>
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
