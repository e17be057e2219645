namespace Tideward.Tools;

/// <summary>Packs drawings into textures and describes each as a sprite of its own name.</summary>
public static class Atlas
{
    private const int PageSide = 2048;
    private const int LargestSide = 4096;
    private const int Margin = 4;
    private const int PixelsPerUnit = 40;

    /// <summary>A picture beyond this gets a texture of its own: it is loaded only when it is shown, and can repeat.</summary>
    private const int LargestSharedSide = 1000;

    /// <summary>Drawings that are always shown mixed want <paramref name="largePages"/>: a change of page costs a draw.</summary>
    public static void AddAtlas(this BundleWriter bundle, string name, IEnumerable<Drawing> drawings, bool largePages = false)
    {
        var pictures = drawings.AsParallel().Select(drawing => new Picture(drawing, bundle.Cache)).ToList();
        Parallel.ForEach(Pack(pictures, largePages ? LargestSide : PageSide), (page, _, number) =>
        {
            var texture = $"atlas_{name}_{number}";
            bundle.Add(texture + ".png", bundle.Cache.Get(page.Digest, page.ToPng));
            foreach (var (picture, x, y) in page.Placed)
                bundle.Add(picture.Drawing.Name + ".sprite", Describe(picture, texture, x, y));
        });
    }

    private static List<AtlasPage> Pack(List<Picture> pictures, int pageSide)
    {
        List<AtlasPage> shared = [];
        List<AtlasPage> single = [];
        foreach (var picture in pictures.OrderByDescending(p => p.Height).ThenBy(p => p.Drawing.Name, StringComparer.Ordinal))
        {
            var isLarge = Math.Max(picture.Width, picture.Height) > LargestSharedSide;
            if (!isLarge && shared.Exists(page => page.TryPlace(picture)))
                continue;

            var fresh = isLarge ? new AtlasPage(LargestSide, 0) : new AtlasPage(pageSide, Margin);
            if (!fresh.TryPlace(picture))
                throw new ContentException(picture.Drawing.File, 1, $"the picture is larger than {LargestSide} texture pixels");
            (isLarge ? single : shared).Add(fresh);
        }
        return [.. shared, .. single];
    }

    private static string Describe(Picture picture, string texture, int x, int y)
    {
        var drawing = picture.Drawing;
        var pivotX = (drawing.Pivot.X * drawing.Density - picture.Area.Left) / picture.Width;
        var pivotY = 1 - (drawing.Pivot.Y * drawing.Density - picture.Area.Top) / picture.Height;
        var line = $"sprite texture={texture} rect={x},{y},{picture.Width},{picture.Height}"
            + $" pivot={pivotX:0.#####},{pivotY:0.#####}";
        if (drawing.Slice is [var left, var top, var right, var bottom])
            line += $" border={left},{bottom},{right},{top}";
        if (drawing.Pad > 0)
            line += $" pad={drawing.Pad}";
        return $"{line} ppu={PixelsPerUnit} density={drawing.Density}\n";
    }
}
