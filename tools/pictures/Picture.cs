using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Text;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Tideward.Tools;

/// <summary>A drawing as pixels: RGBA with straight alpha, kept in the cache and unpacked only when a page needs them.</summary>
internal sealed class Picture
{
    // Raise it when the pixels of the same drawing come out differently.
    private const string Revision = "picture 1";
    private const int HeaderSize = 16;
    private const int RimSides = 16;

    /// <summary>So much of a drawing may touch the edge, in its own pixels: a round outline loses nothing by it.</summary>
    private const float MostTouch = 8;

    private static readonly SKColor RimColour = SKColor.Parse("#FFF6E0");

    private readonly DigestCache cache;

    public Picture(Drawing drawing, DigestCache cache)
    {
        this.cache = cache;
        Drawing = drawing;
        var rim = drawing.Rim > 0 ? $" {drawing.Rim}" : "";
        Digest = Digests.Of([Revision, $"{drawing.Density} {drawing.Trim} {drawing.KeepsWidth}{rim}", drawing.Svg]);

        // Of a folder's pictures, most lie on pages that are finished. Packing needs their measures, and nothing needs their
        // pixels.
        var measures = cache.Get(Digest + ".measures", Measure);
        Area = MemoryMarshal.Read<SKRectI>(measures);
        Look = $"{Width}x{Height} {Encoding.ASCII.GetString(measures.AsSpan(HeaderSize))}";
    }

    public Drawing Drawing { get; }
    public string Digest { get; }

    /// <summary>The same for two drawings that came out alike, which share their place in an atlas.</summary>
    public string Look { get; }

    /// <summary>The part of the whole drawing that was kept, in texture pixels.</summary>
    public SKRectI Area { get; }

    public int Width => Area.Width;
    public int Height => Area.Height;

    public uint[] ReadPixels()
    {
        var stored = Load();
        var pixels = new uint[Width * Height];
        var packed = new MemoryStream(stored, HeaderSize, stored.Length - HeaderSize);
        using var stream = new DeflateStream(packed, CompressionMode.Decompress);
        stream.ReadExactly(MemoryMarshal.AsBytes(pixels.AsSpan()));
        return pixels;
    }

    private byte[] Load() => cache.Get(Digest, () => Rasterise(Drawing));

    private byte[] Measure()
    {
        var stored = Load();
        return [.. stored[..HeaderSize], .. Encoding.ASCII.GetBytes(Digests.Of(stored.AsSpan(HeaderSize)))];
    }

    private static byte[] Rasterise(Drawing drawing)
    {
        var width = Math.Max(1, (int)MathF.Round(drawing.Size.X * drawing.Density));
        var height = Math.Max(1, (int)MathF.Round(drawing.Size.Y * drawing.Density));
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Paint(drawing, bitmap);
        if (drawing.IsWhole && FindCut(bitmap, MostTouch * drawing.Density) is { } side)
            throw new ContentException(drawing.File, 1, $"the drawing is cut off at its {side}: make it smaller, or its view box larger");
        if (drawing.Rim > 0)
            Spread(bitmap, drawing.Rim * drawing.Density);

        var area = drawing.Trim ? VisibleArea(bitmap) : new SKRectI(0, 0, width, height);
        if (drawing.KeepsWidth)
            area = new SKRectI(0, area.Top, width, area.Bottom);
        var pixels = new uint[area.Width * area.Height];
        var pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        var straight = new SKImageInfo(area.Width, area.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using (var source = bitmap.PeekPixels())
            source.ReadPixels(straight, pin.AddrOfPinnedObject(), straight.RowBytes, area.Left, area.Top);
        pin.Free();

        using var stored = new MemoryStream();
        stored.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<SKRectI>(in area)));
        using (var stream = new DeflateStream(stored, CompressionLevel.Fastest))
            stream.Write(MemoryMarshal.AsBytes(pixels.AsSpan()));
        return stored.ToArray();
    }

    private static void Paint(Drawing drawing, SKBitmap bitmap)
    {
        using var svg = new SKSvg();
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        try
        {
            var picture = svg.FromSvg(drawing.Svg) ?? throw new ContentException(drawing.File, 1, "this is no SVG picture");
            canvas.Scale(bitmap.Width / picture.CullRect.Width, bitmap.Height / picture.CullRect.Height);
            canvas.DrawPicture(picture);
        }
        catch (XmlException fault)
        {
            throw new ContentException(drawing.File, fault.LineNumber, fault.Message);
        }
    }

    /// <summary>The side at which more than so many pixels of ink touch the edge.</summary>
    private static string? FindCut(SKBitmap bitmap, float most)
    {
        var (right, bottom) = (bitmap.Width - 1, bitmap.Height - 1);
        return Touches(0, 0, 0, 1) ? "left"
            : Touches(right, 0, 0, 1) ? "right"
            : Touches(0, 0, 1, 0) ? "top"
            : Touches(0, bottom, 1, 0) ? "bottom"
            : null;

        bool Touches(int x, int y, int stepX, int stepY)
        {
            var inked = 0;
            for (; x <= right && y <= bottom; x += stepX, y += stepY)
                inked += bitmap.GetPixel(x, y).Alpha > 128 ? 1 : 0;
            return inked > most;
        }
    }

    /// <summary>Turns the picture into its shape, which grows by so many pixels.</summary>
    private static void Spread(SKBitmap bitmap, float reach)
    {
        using var shape = bitmap.Copy();
        using var canvas = new SKCanvas(bitmap);

        // Most of a layer is empty, and each side would go over all of it.
        var margin = (int)MathF.Ceiling(reach);
        canvas.ClipRect(SKRect.Inflate(VisibleArea(bitmap), margin, margin));
        using var paint = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(RimColour, SKBlendMode.SrcIn) };
        for (var side = 0; side < RimSides; side++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / RimSides);
            canvas.DrawBitmap(shape, reach * cos, reach * sin, SKSamplingOptions.Default, paint);
        }
    }

    /// <summary>Keeps one empty pixel all round, so that a turned sprite has a smooth edge.</summary>
    private static SKRectI VisibleArea(SKBitmap bitmap)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var whole = new SKRectI(0, 0, bitmap.Width, bitmap.Height);
        var area = SKRectI.Empty;
        for (var y = 0; y < whole.Height; y++)
        {
            var row = pixels.Slice(y * whole.Width, whole.Width);
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0)
                continue;
            var line = new SKRectI(first - 1, y - 1, row.LastIndexOfAnyExcept(0u) + 2, y + 2);
            area = area.IsEmpty ? line : SKRectI.Union(area, line);
        }

        return area.IsEmpty ? new SKRectI(0, 0, 1, 1) : SKRectI.Intersect(area, whole);
    }
}
