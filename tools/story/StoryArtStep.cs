using System.Xml.Linq;

namespace Tideward.Tools;

/// <summary>
/// Makes the large pictures: each character of the story cut into layers, such as "cast_mio_eyes_joy", and each room at the size of
/// the screen, such as "story_room_bridge_close". Every one is a bundle of its own, since a scene shows few of them.
/// </summary>
internal sealed class StoryArtStep : ContentStep
{
    public const string CastFolder = "art/cast";

    private const string RoomFolder = "art/rooms";

    public override IEnumerable<BundleJob> Plan(SourceTree sources)
    {
        foreach (var file in sources.Below(CastFolder, ".svg"))
            yield return Atlas(file, file.Name, () => Layers(file));
        var rooms = sources.Below(RoomFolder, ".svg")
            .Where(file => IsCloseUp(file) || file.Name.StartsWith("room_", StringComparison.Ordinal));
        foreach (var file in rooms)
            yield return Atlas(file, RoomName(file), () => [new(RoomName(file), file.ReadText(), file.Path, density: 5)]);
    }

    /// <summary>Whether it shows a room from near by, which nothing needs at a small size.</summary>
    public static bool IsCloseUp(SourceFile file) =>
        file.Folder == RoomFolder && file.Name.EndsWith("_close", StringComparison.Ordinal);

    private static string RoomName(SourceFile file) => "story_" + file.Name;

    private static BundleJob Atlas(SourceFile file, string name, Func<IEnumerable<Drawing>> drawings) =>
        new("atlas/" + name, [file], bundle => bundle.AddAtlas(name, drawings()));

    private static IEnumerable<Drawing> Layers(SourceFile file)
    {
        var svg = XElement.Parse(file.ReadText());
        return
            from layer in svg.Elements()
            let alone = new XElement(svg.Name, svg.Attributes(), layer).ToString(SaveOptions.DisableFormatting)
            let name = $"{file.Name}_{(string?)layer.Attribute("data-layer")}"
            select new Drawing(name, alone, file.Path, density: 1.6f) { Trim = true };
    }
}
