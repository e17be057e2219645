using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Core;

/// <summary>Small helpers that every part of the game calls, one subject to a file. This one reads the texts of tables.</summary>
public static partial class GameTools
{
    /// <summary>Splits at each of the separator's characters and keeps empty pieces.</summary>
    public static string[] GetStringArrayBySeparator(string text, string separator = ",") => text.Split(separator.ToCharArray());

    public static int[]? GetIntArrayByString(string? text, string separator = ",") =>
        ParseEach(text, separator, piece => TryInt(piece)
            ?? throw new FormatException($"解析字符串为数字出错，{piece} 不符合规则！位于字符串:{text}"));

    /// <summary>An empty piece counts as 0.</summary>
    public static float[]? GetFloatArrayByString(string? text, string separator = ",") =>
        ParseEach(text, separator, piece => piece == "" ? 0 : TryFloat(piece) ?? throw new FormatException("解析字符串出错"));

    public static int ParseInt(string? text, string wrongMessage = "") =>
        TryInt(text) ?? throw new FormatException($"解析字符串为int数字出错!字符串：{text}  错误信息：{wrongMessage}");

    public static float ParseFloat(string? text, string wrongMessage = "") =>
        TryFloat(text) ?? throw new FormatException($"解析字符串为float数字出错!字符串：{text} 错误信息：{wrongMessage}");

    /// <summary>Reads names with whole numbers, such as <c>atk:10;def:20</c>.</summary>
    public static Dictionary<string, float> Parse2DictionaryData(string text, string pair, string group, string errorMessage)
    {
        var pattern = $@"((?<proName>[^{pair}{group}]+)[{pair}](?<proValue>\d+))+[{group}]?";
        return Regex.Matches(text, pattern, RegexOptions.IgnoreCase).ToDictionary(
            match => match.Groups["proName"].Value,
            match => (float)(TryInt(match.Groups["proValue"].Value) ?? throw new FormatException(errorMessage)));
    }

    public static float[] ConvertNumberArray2FloatArray(double[] numbers) => Array.ConvertAll(numbers, number => (float)number);

    private static T[]? ParseEach<T>(string? text, string separator, Converter<string, T> parse) =>
        string.IsNullOrEmpty(text) ? null : Array.ConvertAll(GetStringArrayBySeparator(text, separator), parse);

    private static int? TryInt(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : null;

    private static float? TryFloat(string? text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : null;
}
