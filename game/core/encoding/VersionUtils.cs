using System.Text.RegularExpressions;

namespace Tideward.Core;

/// <summary>Converts and counts dotted version names.</summary>
public static class VersionUtils
{
    /// <summary>Pads each piece on the right, so 1.14 gives 100 140 000 0000.</summary>
    public static long VersionName2VersionCode(string versionName)
    {
        var pieces = versionName.Split('.');
        string Piece(int index, int width) => (pieces.ElementAtOrDefault(index) ?? "").PadRight(width, '0');
        return long.Parse($"{pieces[0]}00{Piece(1, 3)}{Piece(2, 3)}{Piece(3, 4)}");
    }

    public static string VersionCodeInc(string version, int d)
    {
        // The leading 1 keeps the zeros of a version that starts with some.
        var sum = checked(long.Parse("1" + version.Replace(".", "")) + d);
        return Regex.Replace(sum.ToString(), @"1(\d)(\d)(\d+)(\d{4})", "$1.$2.$3.$4");
    }
}
