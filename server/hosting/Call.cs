/*
 * Carries a request from either host to the server as plain values and its answer back as status
 * and bytes, which keeps routing independent of sockets.
 */
using System.Collections.Specialized;
using System.Net;
using System.Text;
using System.Web;

namespace Tideward.Server;

/// <summary>An HTTP request, whichever way it came in.</summary>
internal sealed record Call(string Method, Uri Url, byte[] Body, string? Origin, string? Range)
{
    public NameValueCollection Query => HttpUtility.ParseQueryString(Url.Query);

    /// <summary>
    /// Parsed anew at each access, and the body is read as UTF-8 whatever the request declares. A
    /// missing key reads as null.
    /// </summary>
    public NameValueCollection Form => HttpUtility.ParseQueryString(Encoding.UTF8.GetString(Body));
}

/// <summary>The answer to a <see cref="Call"/>.</summary>
internal sealed record Reply(HttpStatusCode Status, byte[] Body)
{
    public Reply(HttpStatusCode status) : this(status, [])
    {
    }

    public string? ContentRange { get; init; }

    public static Reply Bytes(byte[] body) => new(HttpStatusCode.OK, body);

    public static Reply Json(HTTPRsp answer) => Bytes(Encoding.UTF8.GetBytes(JSONUtils.Encode(answer)));
}
