/*
 * Colour arithmetic, and the conversion of colours to and from text. TryParse looks for a name
 * first, then for a name with an alpha, then for hex digits; ToString writes eight digits that
 * TryParse reads back, rounded to 1/255. The operators work on all four channels, alpha included,
 * and do not clamp, so sums may leave 0..1 until ToByte limits them.
 */
using System.Globalization;

namespace Tideward.Engine.Values;

/// <summary>A colour with straight alpha; channels run from 0 to 1.</summary>
public record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);
    public static readonly Color Grey = new(0.5f, 0.5f, 0.5f);
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Green = new(0, 1, 0);
    public static readonly Color Blue = new(0, 0, 1);
    public static readonly Color Yellow = new(1, 0.92f, 0.016f);

    public static Color FromBytes(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>An opaque colour from 0xRRGGBB.</summary>
    public static Color FromHex(int rgb) => FromBytes(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255);

    /// <summary>
    /// Reads RRGGBB or RRGGBBAA, with or without a leading #, or a name, which may have an alpha of two digits: ink#80.
    /// </summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        if (ColorNames.TryFind(text, out color))
            return true;
        // Only a # after the first character splits off an alpha; a leading one belongs to the
        // digits below. For ink#80 the name is ink and the alpha 128 / 255.
        if (text.LastIndexOf('#') is > 0 and var end)
        {
            // The single & runs both reads even if the first fails, so that alpha is assigned in
            // either case.
            var isWhole = TryParse(text[..end], out color)
                & byte.TryParse(text[(end + 1)..], NumberStyles.AllowHexSpecifier, null, out var alpha);
            color.A = alpha / 255f;
            return isWhole;
        }

        var digits = text.TrimStart('#');
        color = White;
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, null, out var bits))
            return false;
        // Eight digits need an unsigned number. FF5B4580 shifted by 8 leaves FF5B45 for the
        // colour, and its low byte, 128, is the alpha.
        color = digits.Length == 6 ? FromHex((int)bits) : FromHex((int)(bits >> 8)).WithAlpha((bits & 255) / 255f);
        return true;
    }

    public static Color Lerp(Color from, Color to, float t) => from + (to - from) * Maths.Clamp01(t);

    public readonly Color WithAlpha(float alpha) => this with { A = alpha };

    public readonly Vector4 ToVector() => new(R, G, B, A);

    public override readonly string ToString() => $"#{ToByte(R):X2}{ToByte(G):X2}{ToByte(B):X2}{ToByte(A):X2}";

    public static Color operator +(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);

    public static Color operator -(Color a, Color b) => new(a.R - b.R, a.G - b.G, a.B - b.B, a.A - b.A);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color operator *(Color a, float k) => new(a.R * k, a.G * k, a.B * k, a.A * k);

    /// <summary>
    /// Adding a half turns the cast's truncation into rounding: 0.5 becomes 127.5, then 128.
    /// </summary>
    private static uint ToByte(float channel) => (uint)(Maths.Clamp01(channel) * 255 + 0.5f);
}
