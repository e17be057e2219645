namespace Tideward.Net;

/// <summary>Downloads single files into a folder, under the last name of their address.</summary>
public sealed class HttpHelper(string path)
{
    /// <summary>A refusal leaves no file. The call tells how it went.</summary>
    public HttpCall AsyDownLoad(string url) =>
        HttpCall.Download(url, Path.Combine(path, Path.GetFileName(new Uri(url).LocalPath)));
}
