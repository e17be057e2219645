using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tideward.Tools;

/// <summary>One texture of an atlas, filled from the top: each picture goes as far up as it can, also into gaps.</summary>
/// <param name="margin">Pixels round each picture that repeat its edge, so that tiles meet without a seam.</param>
internal sealed class AtlasPage(int mostWidth, int mostHeight, int margin)
{
    private readonly List<(Picture Picture, int X, int Y)> placed = [];

    // The largest areas that are still free. They overlap.
    private readonly List<SKRectI> free = [new(0, 0, mostWidth, mostHeight)];

    private int width;
    private int height;

    public IReadOnlyList<(Picture Picture, int X, int Y)> Placed => placed;
    public int Pixels => width * height;

    public string Digest => Digests.Of([$"page {margin}", .. placed.Select(p => $"{p.Picture.Digest} {p.X} {p.Y}")]);

    public bool TryPlace(Picture picture)
    {
        var size = new SKSizeI(picture.Width + 2 * margin, picture.Height + 2 * margin);
        var place = new SKPointI(0, int.MaxValue);
        foreach (var area in free)
        {
            if (area.Width >= size.Width && area.Height >= size.Height && (area.Top, area.Left).CompareTo((place.Y, place.X)) < 0)
                place = area.Location;
        }

        if (place.Y == int.MaxValue)
            return false;

        Take(SKRectI.Create(place, size));
        placed.Add((picture, place.X + margin, place.Y + margin));
        width = Math.Max(width, place.X + size.Width);
        height = Math.Max(height, place.Y + size.Height);
        return true;
    }

    public byte[] ToFlatPng() => PalettePng.Write(Paint(), width, height);

    public byte[] ToPng()
    {
        var pixels = Paint();
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var image = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(pixels.AsSpan()));
        using var pixmap = image.PeekPixels();
        using var png = pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 3))!;
        return png.ToArray();
    }

    private uint[] Paint()
    {
        var pixels = new uint[width * height];
        foreach (var (picture, x, y) in placed)
            Copy(picture, pixels, x, y);
        return pixels;
    }

    /// <summary>Each free area that it touches leaves what lies above, below, left and right of it.</summary>
    private void Take(SKRectI taken)
    {
        var touched = free.FindAll(area => area.IntersectsWith(taken));
        free.RemoveAll(area => area.IntersectsWith(taken));
        foreach (var area in touched)
        {
            Free(area with { Bottom = taken.Top });
            Free(area with { Top = taken.Bottom });
            Free(area with { Right = taken.Left });
            Free(area with { Left = taken.Right });
        }
    }

    private void Free(SKRectI area)
    {
        if (area.Width <= 0 || area.Height <= 0 || free.Exists(other => other.Contains(area)))
            return;

        free.RemoveAll(area.Contains);
        free.Add(area);
    }

    private void Copy(Picture picture, uint[] page, int x, int y)
    {
        var pixels = picture.ReadPixels();
        for (var row = -margin; row < picture.Height + margin; row++)
        {
            var source = pixels.AsSpan(Math.Clamp(row, 0, picture.Height - 1) * picture.Width, picture.Width);
            var target = page.AsSpan((y + row) * width + x - margin, picture.Width + 2 * margin);
            target[..margin].Fill(source[0]);
            source.CopyTo(target[margin..]);
            target[^margin..].Fill(source[^1]);
        }
    }
}
