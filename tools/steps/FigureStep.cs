using System.Text;

namespace Tideward.Tools;

/// <summary>Cuts the drawings that art/figures.list names into sprites, rigs and templates. See art/figures.md.</summary>
internal sealed class FigureStep : ContentStep
{
    private const float Density = 1.5f;

    private static readonly string[] DrawingFolders = ["art/mecha", "art/monsters", "art/pilots"];

    public override IEnumerable<BundleJob> Plan(SourceTree sources)
    {
        if (sources.Find("art/figures.list") is not { } list)
            yield break;

        List<SourceFile> drawings = [.. DrawingFolders.SelectMany(folder => sources.Below(folder, ".svg"))];
        yield return new BundleJob("figures", [list, .. drawings], bundle => Cut(list, drawings, bundle));

        var motions = sources.Below("art", ".motions");
        yield return new BundleJob("motions", motions, bundle => motions.ToList().ForEach(bundle.Add));
    }

    private static void Cut(SourceFile list, List<SourceFile> files, BundleWriter bundle)
    {
        var rigs = new StringBuilder();
        var templates = new StringBuilder();
        var pictures = new List<Drawing>();
        foreach (var line in Outline.Parse(list.ReadText(), list.Path).Children)
        {
            if (line.Name == "mecha")
            {
                templates.Append(FigureTemplates.Mecha(line));
                continue;
            }

            var name = line.Word(1).Text;
            var row = line.Fill(new FigureRow());
            var (plans, template) = Cut(line, row, files);
            templates.Append(template);
            rigs.Append(string.Concat(plans.Select(plan => plan.Write(row))));
            foreach (var piece in plans.SelectMany(plan => plan.Drawings(Density * row.Size)).DistinctBy(piece => piece.Name))
            {
                piece.Family = line.Name switch
                {
                    "machine" => "machines",
                    "legs" or "body" or "weapon" or "bag" => name.Split('_')[^1],
                    _ => name,
                };
                pictures.Add(piece);
            }
        }

        // One page for the hangar's machines, and one for each monster, pilot and series of mecha: a pilot who wears a whole
        // series is drawn at once, and a battle loads only what it shows.
        bundle.AddAtlas("figures", pictures, familiesApart: true);
        bundle.Add("figures.rig", rigs.ToString());
        bundle.Add("figures.template", templates.ToString());
    }

    private static (RigPlan[] Rigs, string Template) Cut(Outline line, FigureRow row, List<SourceFile> files)
    {
        FigureDrawing Open(string drawn) =>
            new(files.Find(file => file.Name == drawn) ?? throw line.Error($"There is no drawing \"{drawn}\"."), row.Hue);

        var name = line.Word(1).Text;
        var drawing = Open(row.Drawing ?? name);
        var rigs = line.Name switch
        {
            "legs" => Anatomy.Legs(name, drawing),
            "body" => Anatomy.Body(name, drawing, row.Armor is null ? null : Open(row.Armor)),
            "weapon" => Anatomy.Weapon(name, drawing),
            "bag" => Anatomy.Bag(name, drawing),
            "pilot" => Anatomy.Pilot(name, drawing),
            "machine" => Anatomy.Machine(name, drawing),
            "monster" => Anatomy.Monster(name, drawing, row),
            "suit" => [.. row.Pilots.Select(pilot => Anatomy.Suit(name, drawing, pilot))],
            _ => throw line.Error("A row is legs, body, weapon, bag, pilot, machine, mecha, monster or suit."),
        };
        return (rigs, line.Name switch
        {
            "monster" => FigureTemplates.Monster(name, rigs[0], drawing.Area("BodyArea"), row.Unit),
            "suit" => FigureTemplates.Suit(name, rigs[0]),
            _ => FigureTemplates.Piece(name, rigs),
        });
    }
}
