using System.Globalization;
using System.Text;
using System.Xml.Linq;

namespace Tideward.Tools;

/// <summary>
/// Makes the moment of each pilot's great skill: a template and a rig such as "stance_mio_rain", whose slots are the layers of that
/// drawing, and "afar_mio" for what happens far from her. Her outfits share a bundle, and the layers that look the same in them.
/// </summary>
internal sealed class StanceStep : ContentStep
{
    public const string Folder = "art/stances";

    private const float Density = 1.5f;
    private const float FarDensity = 1.1f;

    /// <summary>One colour without detail.</summary>
    private const float RimDensity = 0.6f;

    private const float RimWidth = 3.5f;

    public override IEnumerable<BundleJob> Plan(SourceTree sources) =>
        sources.Below(Folder, ".svg").GroupBy(file => file.Name.Split('_')[1]).Select(pilot => new BundleJob(
            "stances/" + pilot.Key, [.. pilot], bundle => Cut(pilot.Key, pilot, bundle)));

    private static void Cut(string pilot, IEnumerable<SourceFile> files, BundleWriter bundle)
    {
        var (rigs, templates) = (new StringBuilder(), new StringBuilder());
        var pictures = new List<Drawing>();
        foreach (var file in files)
        {
            var svg = XElement.Parse(file.ReadText());
            List<Layer> layers = [.. svg.Elements().Select(group => new Layer(file, svg, group))];
            pictures.AddRange(layers.SelectMany(layer => layer.Pictures));
            var rig = Join(file, layers).Line($"motion strike like={pilot}");
            if (svg.Attribute("data-words") is { } words)
                rig.Bone("words", "root", new Vector2(float.Parse(words.Value, CultureInfo.InvariantCulture), 0));
            rigs.Append(rig.Write(new FigureRow()));
            templates.Append($"{rig.Name}\n  +Skeleton rig={rig.Name} realTime=true\n  +SkeletonDrawer\n");
        }

        bundle.AddAtlas("stance_" + pilot, pictures, familiesApart: true, isFlat: true, fillsWindow: true);
        bundle.Add($"stance_{pilot}.rig", rigs.ToString());
        bundle.Add($"stance_{pilot}.template", templates.ToString());
    }

    private static RigPlan Join(SourceFile file, List<Layer> layers)
    {
        var rig = new RigPlan(file.Name.Split('_')[0], file.Name[(file.Name.IndexOf('_') + 1)..], "stances");
        foreach (var layer in layers.DistinctBy(layer => layer.Bone).Where(layer => layer.Bone != "root")
            .OrderBy(layer => layer.Parent != "root"))
        {
            rig.Bone(layer.Bone, layer.Parent, layer.Pivot);
        }

        // All rims lie below the first layer that has one, so that they stand round her and not round each layer.
        var behind = layers.TakeWhile(layer => !layer.HasRim).ToList();
        behind.ForEach(layer => rig.Line($"slot {layer.Name} {layer.Bone} {layer.Sprite}"));
        foreach (var layer in layers.Where(layer => layer.HasRim))
            rig.Line($"slot {layer.Name}_rim {layer.Bone} {layer.Sprite}_rim");
        foreach (var layer in layers.Except(behind))
            rig.Line($"slot {layer.Name} {layer.Bone} {layer.Sprite}");
        return rig;
    }

    /// <summary>One group of the drawing. It is empty if it names the picture of another outfit.</summary>
    private sealed class Layer(SourceFile file, XElement svg, XElement group)
    {
        public string Name => Data("layer");
        public string Bone => Data("bone");
        public string Parent => Data("parent");
        public string Sprite => (string?)group.Attribute("data-sprite") ?? $"{file.Name}_{Name}";
        public bool HasRim => group.Attribute("data-light") is null;

        public Vector2 Pivot =>
            new([.. Data("pivot").Split(',').Select(number => float.Parse(number, CultureInfo.InvariantCulture))]);

        public IEnumerable<Drawing> Pictures
        {
            get
            {
                if (!group.HasElements)
                    yield break;
                var density = file.Name.StartsWith("afar", StringComparison.Ordinal) ? FarDensity : Density;
                yield return new Drawing(Sprite, Alone(group), file.Path, density) { Trim = true, Family = file.Name };
                if (!HasRim)
                    yield break;
                var solid = new XElement(group);
                solid.Descendants().Where(element => element.Attribute("data-light") is not null).Remove();
                yield return new Drawing(Sprite + "_rim", Alone(solid), file.Path, RimDensity)
                {
                    Trim = true,
                    Rim = RimWidth,
                    Family = file.Name,
                };
            }
        }

        private string Data(string name) =>
            (string?)group.Attribute("data-" + name) ?? throw new ContentException(file.Path, 1, $"a group has no data-{name}");

        private string Alone(XElement content) =>
            new XElement(svg.Name, svg.Attributes(), new XAttribute("data-pivot", Data("pivot")), content)
                .ToString(SaveOptions.DisableFormatting);
    }
}
