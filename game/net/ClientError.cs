namespace Tideward.Net;

/// <summary>The codes under which the client reports a request that got no usable answer.</summary>
public static class ClientError
{
    public const int RequestFailed = 10003;
    public const int NoRouteLeft = 10004;
    public const int UnreadableAnswer = 10005;
    public const int General = 10010;

    public const int GeneralText = 10010683;
    public const int GeneralTitle = 10010684;
}
