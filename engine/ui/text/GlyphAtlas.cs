using SkiaSharp;

namespace Tideward.Engine.UI;

/// <summary>
/// The one texture of all texts. A glyph is drawn into it when first shown, at the size it has in the window;
/// when room runs short, or in a new window, the atlas starts over between two frames. Until then a glyph without room is shown
/// from the drawing of another size.
/// </summary>
internal static class GlyphAtlas
{
    private const int Side = 2048;
    private const int Gutter = 1;
    private const int NearlyFull = Side * 7 / 8;
    private const float RestSeconds = 0.25f;
    private const float Largest = 256;

    private static readonly Dictionary<(Glyph Glyph, float Size, float Rim), Slot> Slots = [];
    private static readonly List<Shelf> Shelves = [];
    private static int context = Gpu.Context;
    private static int usedHeight;
    private static float restUntil;

    /// <summary>A large glyph may find no room long before a small one would.</summary>
    private static bool hasRefused;

    /// <summary>A glyph's place in the texture, and its bounds around the pen in ems.</summary>
    public readonly record struct Slot(Rect Uv, Rect Bounds);

    static GlyphAtlas()
    {
        World.Hook(FramePhase.Layout, MakeRoom);

        // The next world loads its fonts again, and a slot would keep the old one alive with all its megabytes.
        World.Resetting += () =>
        {
            StartOver();
            restUntil = 0;
        };
    }

    public static CoverageTexture Texture { get; } = new(Side, Side);

    /// <summary>Changes when the atlas starts over, after which every text must be built again.</summary>
    public static int Version { get; private set; }

    /// <summary>The glyph at a size in pixels, grown by a rim of that many pixels.</summary>
    public static Slot Get(Glyph glyph, float size, float rim)
    {
        var reduction = MathF.Min(1, Largest / size);
        var key = (glyph, Size: MathF.Max(1, MathF.Round(size * reduction * 2) / 2), Rim: MathF.Round(rim * reduction * 2) / 2);
        if (Slots.TryGetValue(key, out var slot))
            return slot;

        // A rim without its glyph would be a dark blob.
        var isLacking = key.Rim > 0 && Get(glyph, size, rim: 0) == default;
        return Slots[key] = isLacking ? default : Draw(glyph, key.Size, key.Rim) ?? AnotherSize(glyph, key.Rim > 0);
    }

    /// <summary>The largest drawing of the glyph. One that has none stays blank until the atlas starts over.</summary>
    private static Slot AnotherSize(Glyph glyph, bool hasRim) => Slots
        .Where(drawn => drawn.Key.Glyph == glyph && drawn.Key.Rim > 0 == hasRim)
        .OrderByDescending(drawn => drawn.Key.Size).FirstOrDefault().Value;

    private static void StartOver()
    {
        context = Gpu.Context;
        Slots.Clear();
        Shelves.Clear();
        usedHeight = 0;
        hasRefused = false;
        Version++;
    }

    private static void MakeRoom()
    {
        var hasRoom = usedHeight < NearlyFull && !hasRefused;

        // One screen of huge texts may fill it by itself; starting over each frame would not help that.
        if (context == Gpu.Context && (hasRoom || Clock.RealTime < restUntil))
            return;
        restUntil = Clock.RealTime + RestSeconds;
        StartOver();
    }

    /// <summary>Null when there is no room left.</summary>
    private static Slot? Draw(Glyph glyph, float size, float rim)
    {
        var scale = size / Font.DesignSize;
        using var path = glyph.Font.OutlineOf(glyph);
        var bounds = SKRectI.Ceiling(SKMatrix.CreateScale(scale, scale).MapRect(path.Bounds), outwards: true);
        bounds.Inflate((int)MathF.Ceiling(rim) + Gutter, (int)MathF.Ceiling(rim) + Gutter);
        if (path.IsEmpty)
            return default(Slot);
        if (!TryReserve(bounds.Width, bounds.Height, out var x, out var y))
            return null;

        using var bitmap = new SKBitmap(bounds.Width, bounds.Height, SKColorType.Alpha8, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        paint.Style = rim > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.StrokeWidth = 2 * rim / scale;
        canvas.Clear();
        canvas.Translate(-bounds.Left, -bounds.Top);
        canvas.Scale(scale);
        canvas.DrawPath(path, paint);
        Texture.Write(x, y, bitmap.Width, bitmap.Height, bitmap.GetPixelSpan(), bitmap.RowBytes);

        // The edge of a tilted letter is filtered. In the middle of the gutter it meets nothing of what lies beside the slot.
        const float middle = Gutter / 2f;
        var (width, height) = (bounds.Width - Gutter, bounds.Height - Gutter);
        return new Slot(
            Texture.UvOf(new Rect(x + middle, y + middle, width, height)),
            new Rect((bounds.Left + middle) / size, (middle - bounds.Bottom) / size, width / size, height / size));
    }

    private static bool TryReserve(int width, int height, out int x, out int y)
    {
        var shelfHeight = (height + 3) / 4 * 4;
        var index = Shelves.FindIndex(shelf => shelf.Height == shelfHeight && shelf.Used + width <= Side);
        if (index < 0 && usedHeight + shelfHeight <= Side)
        {
            index = Shelves.Count;
            Shelves.Add(new Shelf(usedHeight, shelfHeight, 0));
            usedHeight += shelfHeight;
        }

        hasRefused |= index < 0;
        (x, y) = index < 0 ? (0, 0) : (Shelves[index].Used, Shelves[index].Top);
        if (index >= 0)
            Shelves[index] = Shelves[index] with { Used = x + width };
        return index >= 0;
    }

    private record struct Shelf(int Top, int Height, int Used);
}
