using System.Xml.Linq;

namespace Tideward.Tools;

/// <summary>
/// Makes the pictures of the story: each character cut into her layers, such as "cast_mio_eyes_joy", and each room at the
/// size of the screen, such as "story_room_bridge". Every one is a bundle of its own, since a scene shows few of them.
/// </summary>
internal sealed class StoryArtStep : ContentStep
{
    public const string CastFolder = "art/cast";

    public override IEnumerable<BundleJob> Plan(SourceTree sources)
    {
        foreach (var file in sources.Below(CastFolder, ".svg"))
            yield return Atlas(file, file.Name, () => Layers(file));
        var rooms = sources.Below("art/rooms", ".svg").Where(file => file.Name.StartsWith("room_", StringComparison.Ordinal));
        foreach (var file in rooms)
            yield return Atlas(file, RoomName(file), () => [new(RoomName(file), file.ReadText(), file.Path, density: 5)]);
    }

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
