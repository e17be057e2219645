namespace Tideward.Core;

// Colours as tables and rich texts write them.
public static partial class GameTools
{
    /// <summary>Reads "red,green,blue,alpha" from 0 to 255; fewer numbers give white.</summary>
    public static Color GetColorByString(string? text) => GetIntArrayByString(text) is [var r, var g, var b, var a, ..]
        ? Color.FromBytes((byte)r, (byte)g, (byte)b, (byte)a)
        : Color.White;

    /// <summary>Reads six or eight digits, with or without "#" or "0x".</summary>
    public static Color HexToColor(string hex)
    {
        var digits = hex.Replace("0x", "").Replace("#", "");
        var bytes = Convert.FromHexString(digits.Length == 8 ? digits : digits[..6] + "FF");
        return Color.FromBytes(bytes[0], bytes[1], bytes[2], bytes[3]);
    }

    public static string ColorToHex(Color color) =>
        $"{ColorFloatToInt(color.R):X2}{ColorFloatToInt(color.G):X2}{ColorFloatToInt(color.B):X2}{ColorFloatToInt(color.A):X2}";

    public static int ColorFloatToInt(float channel) => (int)MathF.Round(channel * 255);
}
