using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tideward.Engine.UI;

/// <summary>A typeface. It measures in ems, so a text breaks at the same places in every window and without one.</summary>
[AssetKind(".ttf")]
public sealed class Font : Asset
{
    /// <summary>The size at which outlines are kept; they are scaled from there.</summary>
    internal const float DesignSize = 256;

    private const string StandardName = "NotoSansTC";

    /// <summary>Shows boxes for as long as the content has no font.</summary>
    private static readonly Font StandIn = new(null);

    /// <summary>By their files, which are the largest of all. The game's next start needs them again.</summary>
    private static readonly ConditionalWeakTable<AssetSource, SKTypeface> Typefaces = [];

    private static Font? standard;

    private readonly Dictionary<int, Glyph> glyphs = [];
    private readonly SKFont? face;

    static Font() => World.Resetting += Forget;

    private Font(SKTypeface? typeface) =>
        face = typeface is null
            ? null
            : new SKFont(typeface, DesignSize) { LinearMetrics = true, Subpixel = true, Hinting = SKFontHinting.None };

    /// <summary>The font of labels that name none, and of characters that another font lacks.</summary>
    public static Font Standard => (standard ??= Assets.Load<Font>(StandardName)) ?? StandIn;

    /// <summary>Whether it shows more than boxes.</summary>
    public bool HasLetters => face is not null;

    public static Font Read(AssetSource source) => new(Typefaces.GetValue(
        source, static source => SKTypeface.FromData(Pin(source.ReadBytes())) ?? throw source.Origin.Error("This is not a font.")));

    internal Glyph GlyphOf(int codePoint)
    {
        if (!glyphs.TryGetValue(codePoint, out var glyph))
            glyphs[codePoint] = glyph = Measure(codePoint);
        return glyph;
    }

    internal SKPath OutlineOf(Glyph glyph)
    {
        if (face is not null)
            return face.GetGlyphPath(glyph.Index) ?? new SKPath();
        using var standIn = new SKPathBuilder();
        standIn.AddRect(new SKRect(0.1f * DesignSize, -0.7f * DesignSize, (glyph.Advance - 0.1f) * DesignSize, 0));
        return standIn.Detach();
    }

    // The library reads from the file for as long as it draws. It is the largest of all, and a copy would be one too many.
    private static SKData Pin(byte[] file)
    {
        var pin = GCHandle.Alloc(file, GCHandleType.Pinned);
        return SKData.Create(pin.AddrOfPinnedObject(), file.Length, (_, _) => pin.Free());
    }

    // The library's cache of outlines holds on to the whole file of every typeface that it has drawn from.
    private static void Forget()
    {
        standard = null;
        SKGraphics.PurgeFontCache();
    }

    private Glyph Measure(int codePoint)
    {
        if (face is null)
            return new Glyph(this, 0, LineBreaks.IsWide(codePoint) ? 1 : 0.5f);

        var index = face.GetGlyph(codePoint);
        if (index == 0 && this != Standard)
            return Standard.GlyphOf(codePoint);

        Span<float> width = stackalloc float[1];
        face.GetGlyphWidths([index], width, []);
        return new Glyph(this, index, width[0] / DesignSize);
    }
}

/// <summary>One shape of a font, and how many ems the pen moves after it.</summary>
internal readonly record struct Glyph(Font Font, ushort Index, float Advance);
