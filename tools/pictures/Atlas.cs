namespace Tideward.Tools;

/// <summary>Packs drawings into textures and describes each as a sprite of its own name.</summary>
public static class Atlas
{
    /// <summary>
    /// Loading one picture loads the others of its texture too, and making room for a large one holds up a frame.
    /// </summary>
    private const int PageSide = 1024;

    private const int LargestSide = 4096;
    private const int Margin = 4;

    /// <summary>Pictures that were cut out have an empty edge already.</summary>
    private const int MarginOfCuttings = 2;

    private const int PixelsPerUnit = 40;

    /// <summary>A picture beyond this gets a texture of its own: it is loaded only when it is shown, and can repeat.</summary>
    private const int LargestSharedSide = 1000;

    /// <summary>
    /// The same goes for a family with more pixels than this, which would otherwise burden every scene that never shows it.
    /// </summary>
    private const int LargestSharedFamily = 200_000;

    /// <summary>Pages are tried in widths that are multiples of this.</summary>
    private const int WidthStep = 128;

    /// <param name="familiesApart">Gives every family one page of its own, so that it is drawn and loaded as a whole.</param>
    /// <param name="mixes">Its pictures lie between each other in depth, where each change of the texture costs a draw.</param>
    /// <param name="fillsWindow">Its pictures are never shown much smaller than they are, and do without halves.</param>
    /// <param name="isFlat">Its pages need no more than <see cref="PalettePng"/> keeps.</param>
    public static void AddAtlas(
        this BundleWriter bundle, string name, IEnumerable<Drawing> drawings, bool familiesApart = false, bool mixes = false,
        bool isFlat = false, bool fillsWindow = false)
    {
        var pictures = drawings.AsParallel().AsOrdered().Select(drawing => new Picture(drawing, bundle.Cache))
            .ToLookup(picture => (picture.Drawing.Family, picture.Look));
        Parallel.ForEach(Pack([.. pictures.Select(alike => alike.First())], familiesApart, mixes), (page, _, number) =>
        {
            var texture = $"atlas_{name}_{number}";
            bundle.Add(texture + ".png", isFlat
                ? bundle.Cache.Get(page.Digest + ".flat", page.ToFlatPng)
                : bundle.Cache.Get(page.Digest, page.ToPng));
            foreach (var (placed, x, y) in page.Placed)
            {
                foreach (var picture in pictures[(placed.Drawing.Family, placed.Look)])
                {
                    var line = Describe(picture, texture, x, y);
                    bundle.Add(picture.Drawing.Name + ".sprite", fillsWindow ? $"{line} halves=false\n" : $"{line}\n");
                }
            }
        });
    }

    private static List<AtlasPage> Pack(List<Picture> pictures, bool familiesApart, bool mixes)
    {
        var pageSide = familiesApart || mixes ? LargestSide : PageSide;
        var largestShared = familiesApart ? 0 : LargestSharedFamily;
        var tallestFirst = pictures.OrderByDescending(p => p.Height).ThenBy(p => p.Drawing.Name, StringComparer.Ordinal);
        var byLarge = tallestFirst.ToLookup(picture => Math.Max(picture.Width, picture.Height) > LargestSharedSide);
        var apart = byLarge[false].GroupBy(picture => picture.Drawing.Family)
            .Where(family => family.Sum(picture => picture.Width * picture.Height) > largestShared)
            .Select(family => family.Key)
            .ToHashSet();
        var groups = byLarge[false].GroupBy(picture => apart.Contains(picture.Drawing.Family) ? picture.Drawing.Family : null);
        return
        [
            .. groups.AsParallel().AsOrdered().SelectMany(group => Tightest([.. group], pageSide)),
            .. byLarge[true].Select(PageOfItsOwn),
        ];
    }

    private static List<AtlasPage> Tightest(List<Picture> pictures, int pageSide)
    {
        var margin = pictures.TrueForAll(picture => picture.Drawing.Trim) ? MarginOfCuttings : Margin;
        var narrowest = pictures.Max(picture => picture.Width) + 2 * margin;
        return Enumerable.Range(1, pageSide / WidthStep)
            .Where(steps => steps * WidthStep >= narrowest)
            .Select(steps => Fill(pictures, steps * WidthStep, pageSide, margin))
            .MinBy(pages => (pages.Count, pages.Sum(page => page.Pixels)))!;
    }

    private static List<AtlasPage> Fill(List<Picture> pictures, int width, int height, int margin)
    {
        List<AtlasPage> pages = [];
        foreach (var picture in pictures)
        {
            if (pages.Exists(page => page.TryPlace(picture)))
                continue;
            pages.Add(new AtlasPage(width, height, margin));
            pages[^1].TryPlace(picture);
        }

        return pages;
    }

    private static AtlasPage PageOfItsOwn(Picture picture)
    {
        var page = new AtlasPage(LargestSide, LargestSide, margin: 0);
        return page.TryPlace(picture)
            ? page
            : throw new ContentException(picture.Drawing.File, 1, $"the picture is larger than {LargestSide} texture pixels");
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
        return $"{line} ppu={PixelsPerUnit} density={drawing.Density}";
    }
}
