using System.Net;
using System.Net.Http.Headers;

namespace Tideward.Server;

/// <summary>The built content, for a client that has to fetch or repair its copy. A download can be resumed.</summary>
internal sealed class ContentRoute(string folder)
{
    /// <summary>The name is looked up among the files that are there; no path is ever made from it.</summary>
    public Reply File(string name, string? range)
    {
        name = Uri.UnescapeDataString(name);
        var path = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .FirstOrDefault(file => Path.GetRelativePath(folder, file).Replace('\\', '/') == name);
        if (path is null)
            return new(HttpStatusCode.NotFound);

        var bytes = System.IO.File.ReadAllBytes(path);
        if (!RangeHeaderValue.TryParse(range, out var wanted) || wanted.Ranges.First() is not { From: { } from, To: null })
            return Reply.Bytes(bytes);

        if (from >= bytes.Length)
            return new(HttpStatusCode.RequestedRangeNotSatisfiable);

        var rest = $"bytes {from}-{bytes.Length - 1}/{bytes.Length}";
        return new(HttpStatusCode.PartialContent, bytes[(int)from..]) { ContentRange = rest };
    }
}
