using System.Text;
using Digest = System.Security.Cryptography.MD5;

namespace Tideward.Core;

/// <summary>MD5 digests as 32 lower-case digits. They find damaged files; they are no defence against forged ones.</summary>
public static class MD5
{
    public static string md5(string text) => md5(Encoding.UTF8.GetBytes(text));

    public static string md5(byte[] bytes) => Convert.ToHexStringLower(Digest.HashData(bytes));

    public static string md5file(string filePath) => DigestOf(() => File.OpenRead(filePath));

    /// <summary>Reads from the stream's position to its end, and closes it.</summary>
    public static string md5file(Stream file) => DigestOf(() => file);

    private static string DigestOf(Func<Stream> open)
    {
        try
        {
            using var stream = open();
            return Convert.ToHexStringLower(Digest.HashData(stream));
        }
        catch (Exception failure)
        {
            throw new IOException("md5file() fail, error:" + failure.Message, failure);
        }
    }
}
