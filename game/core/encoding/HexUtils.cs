/*
 * Two lookup tables, built once, turn bytes into two-digit pieces and back; null or empty input
 * gives an empty result.
 */
namespace Tideward.Core;

/// <summary>Bytes as text of the form <c>0a ff 10</c>.</summary>
public static class HexUtils
{
    private static readonly string[] hexArr = [.. Enumerable.Range(0, 256).Select(value => value.ToString("x2"))];
    /// <summary>
    /// Inverts hexArr, so it must stay declared after it.
    /// </summary>
    private static readonly Dictionary<string, byte> numDict =
        hexArr.Index().ToDictionary(hex => hex.Item, hex => (byte)hex.Index);

    public static string ToHex(byte[]? bytes) => string.Join(' ', (bytes ?? []).Select(value => hexArr[value]));

    /// <summary>
    /// Upper-case digits or a doubled space throw KeyNotFoundException.
    /// </summary>
    public static byte[] ToBytes(string? text) =>
        string.IsNullOrEmpty(text) ? [] : [.. text.Split(' ').Select(hex => numDict[hex])];
}
