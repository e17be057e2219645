using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tideward.Tools;

/// <summary>One texture of an atlas, filled shelf by shelf with pictures that arrive tallest first.</summary>
/// <param name="margin">Pixels round each picture that repeat its edge, so that tiles meet without a seam.</param>
internal sealed class AtlasPage(int side, int margin)
{
    private readonly List<(Picture Picture, int X, int Y)> _placed = [];
    private readonly List<(int Top, int Height, int Used)> _shelves = [];
    private int _width;
    private int _height;

    public IReadOnlyList<(Picture Picture, int X, int Y)> Placed => _placed;

    public string Digest => Digests.Of([$"page {margin}", .. _placed.Select(p => $"{p.Picture.Digest} {p.X} {p.Y}")]);

    public bool TryPlace(Picture picture)
    {
        var width = picture.Width + 2 * margin;
        var height = picture.Height + 2 * margin;
        var index = _shelves.FindIndex(shelf => height <= shelf.Height && shelf.Used + width <= side);
        if (index < 0)
        {
            if (_height + height > side || width > side)
                return false;
            index = _shelves.Count;
            _shelves.Add((_height, height, 0));
            _height += height;
        }

        var (top, shelfHeight, used) = _shelves[index];
        _placed.Add((picture, used + margin, top + margin));
        _shelves[index] = (top, shelfHeight, used + width);
        _width = Math.Max(_width, used + width);
        return true;
    }

    public byte[] ToPng()
    {
        var pixels = new uint[_width * _height];
        foreach (var (picture, x, y) in _placed)
            Copy(picture, pixels, x, y);

        var info = new SKImageInfo(_width, _height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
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
            var target = page.AsSpan((y + row) * _width + x - margin, picture.Width + 2 * margin);
            target[..margin].Fill(source[0]);
            source.CopyTo(target[margin..]);
            target[^margin..].Fill(source[^1]);
        }
    }
}
