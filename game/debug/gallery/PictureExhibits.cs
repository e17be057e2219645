/*
 * Builds the gallery's samples of frames, gauges, images and drawn shapes. Setups fill the sample
 * with fixed values, and buttons then change one property at a time. Where the layout of a texture
 * matters, Chequer supplies one of two by two colours, and the image's Uv rectangle is read back
 * through Watch. The Panels entry needs no setup, and Tile is shared by the two tiling widgets.
 */
namespace Tideward.Debugging;

/// <summary>The panels, gauges and images of the gallery.</summary>
internal static class PictureExhibits
{
    public static Exhibit[] All =>
    [
        new("Panels", "The panels, the title bar, the currency and the dialogue box of the kit."),
        Exhibit.Of<ItemFrame>("Each quality and the empty slot, plain and selected.", (_, show) =>
        {
            // The null at the end stands for the empty slot, which gets neither icon nor amount
            // below.
            string?[] grades = ["N", "R", "SR", "SSR", null];
            foreach (var (index, frame) in show.Node.GetAllBelow<ItemFrame>().Index())
            {
                // The grades repeat after five frames, and from the sixth on the frames are
                // selected. Index 2 is a plain SR with ×11, and index 7 a selected SR with ×31.
                var grade = grades[index % grades.Length];
                frame.Grade = grade;
                frame.Icon = grade is null ? null : Game.Load<Sprite>("icon_jet-pack");
                frame.Amount = grade is null ? "" : $"×{3 + 4 * index}";
                frame.Node.Get<Button>()!.Selected = index >= grades.Length;
            }
        }),
        Exhibit.Of<Meter>("Bars and rings glide; after a loss a ghost shows how much it was.", (_, show) =>
        {
            var meters = show.Node.GetAllBelow<Meter>();
            // Setting Value gives the starting level, while the buttons use GlideTo. Lose goes
            // from 0.8 to 0.3, which leaves 0.5 for the ghost to show.
            Array.ForEach(meters, meter => meter.Value = 0.8f);
            show.Offer("Lose", () => Array.ForEach(meters, meter => meter.GlideTo(0.3f)));
            show.Offer("Fill", () => Array.ForEach(meters, meter => meter.GlideTo(1)));
        }),
        Exhibit.Of<AdvancedImage>("Hit by its outline; mirrored one way and both; hollow, plain and sliced.", (image, show) =>
        {
            image.Node.Get<Button>()!.OnClick = _ => show.Report("hit");
            // The parent listens for clicks that the image does not take, so a click beside the
            // outline can be told from a hit. The image must therefore have a parent.
            EventTriggerListener.Get(image.Node.Parent!).onClick = _ => show.Report("missed");
        }),
        Exhibit.Of<RoundImage>("A round cut from a bust.", (face, show) => show.Offer("Zoom", () => face.Zoom = 1.5f)),
        Exhibit.Of<RawImageLoader>("Loads its picture by name, and glitches when it arrives.", (loader, show) =>
        {
            show.Offer("Load", () => loader.AssetName = "mio_bust");
            show.Offer("Swap", () => loader.SetAsset("wren_bust"));
            show.Offer("Nothing", () => loader.AssetName = "0");
            // A name is shown only if there is an image, it is not hidden and it has a sprite. If
            // any of these fails, a null image included, the text is "hidden".
            show.Watch(() => loader.GetRawImage() is Image { Hidden: false, Sprite: { } sprite } ? sprite.Name : "hidden");
        }),
        Exhibit.Of<RawImageTiler>("Repeats a texture at a fixed scale, whatever the size of the box.", Tile),
        Exhibit.Of<TileRawImage>("The same in every frame, turned by half a turn.", Tile),
        Exhibit.Of<UITextureSheetAnimation>("Plays a grid of frames: here four colours, half a second each.", (book, show) =>
        {
            var image = book.Node.Get<RawImage>()!;
            // With two by two colours, each frame of a two by two sheet is one colour, and the
            // tile's corner reads 0.0 or 0.5 on either axis.
            show.Chequer(image);
            show.Watch(() => $"tile at {image.Uv.X:0.0}, {image.Uv.Y:0.0}");
        }),
        Exhibit.Of<ImageMaterialOffestChanger>("Slides a picture within its box.", (slide, show) =>
        {
            show.Chequer(slide.Node.Get<RawImage>()!);
            // The steps add up: four presses make 1, a whole width in texture coordinates, and the
            // texture repeats.
            show.Offer("Slide", () => slide.offest += new Vector2(0.25f, 0));
        }),
        Exhibit.Of<UIPolygon>("A shade with a hole for the pointer, or the shape of the hole alone.", (shade, show) =>
        {
            var target = show.Part<Button>("Target");
            // The target reports when a click gets to it, which shows whether the shade let the
            // pointer through.
            target.OnClick = _ => show.Report("reached");
            show.Offer("Aim", () => shade.SetCornersByRectTransform(target.Box));
            // Flips between the shade with a hole and the shape of the hole alone, so a second
            // press restores the first state.
            show.Offer("Invert", () => shade.isHole = !shade.isHole);
        }),
        Exhibit.Of<UILine>("A straight band between two points.", (line, show) =>
            show.Offer("Turn", () => (line.Target, line.Thickness) = (new Vector2(200, -100), 16))),
        new(nameof(UIBreakRect), "Shatters the place of a pilot's icon or of a boss's bar.", show => show.Offer("Break", () =>
            UIBreakRect.CreateInstance(
                show.Part<Box>("Plate"), null, 0.5f, 4, 4, speed: 6, startSpeed: 10, bombSpeed: 5, gravity: 15)
                .Color = Palette.Coral)),
        Exhibit.Of<SpriteSaver>("Keeps sprites to be found by name.", (saver, show) =>
            show.Offer("Light", () => saver.Node.Get<Image>()!.Sprite = saver.GetSprite("ui_star_on"))),
    ];

    /// <summary>
    /// Serves RawImageTiler and TileRawImage alike, which works because the second can be passed as
    /// the first.
    /// </summary>
    private static void Tile(RawImageTiler tiler, Showcase show)
    {
        var image = tiler.Node.Get<RawImage>()!;
        show.Chequer(image);
        // As the scale of the texture is fixed, doubling the width should double the repeats: 3
        // become 6.
        show.Offer("Widen", () => tiler.Box.Width *= 2);
        show.Watch(() => $"repeats: {image.Uv.Width:0.#}");
    }
}
