using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tideward.Tools;

/// <summary>One texture of an atlas, filled from the top: each picture goes as far up as it can.</summary>
/// <param name="margin">Pixels round each picture that repeat its edge, so that tiles meet without a seam.</param>
internal sealed class AtlasPage(int mostWidth, int mostHeight, int margin)
{
    private readonly List<(Picture Picture, int X, int Y)> placed = [];

    // The lower edge of what is filled, from left to right. Each step reaches to the next.
    private readonly List<(int X, int Y)> edge = [(0, 0)];

    private int width;
    private int height;

    public IReadOnlyList<(Picture Picture, int X, int Y)> Placed => placed;
    public int Pixels => width * height;

    public string Digest => Digests.Of([$"page {margin}", .. placed.Select(p => $"{p.Picture.Digest} {p.X} {p.Y}")]);

    public bool TryPlace(Picture picture)
    {
        var width = picture.Width + 2 * margin;
        var height = picture.Height + 2 * margin;
        var (x, y) = HighestPlace(width);
        if (y > mostHeight - height)
            return false;

        var right = x + width;
        var beyond = edge.FindLast(step => step.X <= right).Y;
        var index = edge.FindIndex(step => step.X == x);
        edge.RemoveAll(step => step.X >= x && step.X <= right);
        edge.InsertRange(index, [(x, y + height), (right, beyond)]);

        placed.Add((picture, x + margin, y + margin));
        this.width = Math.Max(this.width, right);
        this.height = Math.Max(this.height, y + height);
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

    private (int X, int Y) HighestPlace(int span)
    {
        var best = (X: 0, Y: int.MaxValue);
        for (var first = 0; first < edge.Count && edge[first].X + span <= mostWidth; first++)
        {
            var (x, y) = edge[first];
            for (var next = first + 1; next < edge.Count && edge[next].X < x + span; next++)
                y = Math.Max(y, edge[next].Y);
            if (y < best.Y)
                best = (x, y);
        }

        return best;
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
