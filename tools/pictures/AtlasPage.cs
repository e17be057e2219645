using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tideward.Tools;

/// <summary>One texture of an atlas, filled shelf by shelf with pictures that arrive tallest first.</summary>
/// <param name="margin">Pixels round each picture that repeat its edge, so that tiles meet without a seam.</param>
internal sealed class AtlasPage(int side, int margin)
{
    private readonly List<(Picture Picture, int X, int Y)> placed = [];
    private readonly List<(int Top, int Height, int Used)> shelves = [];
    private int width;
    private int height;

    public IReadOnlyList<(Picture Picture, int X, int Y)> Placed => placed;

    public string Digest => Digests.Of([$"page {margin}", .. placed.Select(p => $"{p.Picture.Digest} {p.X} {p.Y}")]);

    public bool TryPlace(Picture picture)
    {
        var width = picture.Width + 2 * margin;
        var height = picture.Height + 2 * margin;
        var index = shelves.FindIndex(shelf => height <= shelf.Height && shelf.Used + width <= side);
        if (index < 0)
        {
            if (this.height + height > side || width > side)
                return false;
            index = shelves.Count;
            shelves.Add((this.height, height, 0));
            this.height += height;
        }

        var (top, shelfHeight, used) = shelves[index];
        placed.Add((picture, used + margin, top + margin));
        shelves[index] = (top, shelfHeight, used + width);
        this.width = Math.Max(this.width, used + width);
        return true;
    }

    public byte[] ToPng()
    {
        var pixels = new uint[width * height];
        foreach (var (picture, x, y) in placed)
            Copy(picture, pixels, x, y);

        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var image = SKImage.FromPixelCopy(info, MemoryMarshal.AsBytes(pixels.AsSpan()));
        using var pixmap = image.PeekPixels();
        using var png = pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 3))!;
        return png.ToArray();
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
