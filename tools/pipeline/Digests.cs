using System.Security.Cryptography;
using System.Text;

namespace Tideward.Tools;

/// <summary>Short texts that identify content: equal digests mean equal content.</summary>
public static class Digests
{
    public static string Of(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes), 0, 16);

    public static string Of(IEnumerable<string> texts) => Of(Encoding.UTF8.GetBytes(string.Join('\n', texts)));
}
