using System.Security.Cryptography;
using System.Text;

namespace Tideward.Server;

/// <summary>The secrets with which a client proves its identity. Only their digests are stored.</summary>
internal static class Secrets
{
    private const int Letters = 32;

    public static string New() => RandomNumberGenerator.GetHexString(Letters, lowercase: true);

    /// <summary>The same secret and purpose give the same result, so a request that is sent twice is answered alike.</summary>
    public static string Derive(string secret, string purpose) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(purpose)))[..Letters];

    public static string Digest(string? secret) => Derive(secret ?? "", "digest");
}
