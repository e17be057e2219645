using System.Xml.Linq;

namespace Tideward.Tools;

/// <summary>Cuts the mouths out of the pilots' layers, as sprites such as "mouth_a0_2" to lay over a portrait.</summary>
internal sealed class MouthStep : ContentStep
{
    public const string Folder = "art/pilots/parts";

    // A square round the middle of the mouth, in the view box that all layers share.
    private const int Left = -13;
    private const int Top = 44;
    private const int Side = 48;

    public override IEnumerable<BundleJob> Plan(SourceTree sources)
    {
        var mouths = sources.Below(Folder, ".svg").ToList();
        if (mouths.Count > 0)
            yield return new BundleJob("atlas/mouths", mouths, bundle => bundle.AddAtlas("mouths", mouths.Select(Cut)));
    }

    private static Drawing Cut(SourceFile file)
    {
        var svg = XElement.Parse(file.ReadText());
        svg.SetAttributeValue("viewBox", $"{Left} {Top} {Side} {Side}");
        svg.SetAttributeValue("width", Side);
        svg.SetAttributeValue("height", Side);
        return new Drawing(file.Name, svg.ToString(), file.Path);
    }
}
