using System.Text;

namespace Tideward.Tools;

/// <summary>One skeleton of a figure, on its way from a drawing's points (absolute, y down) to the lines of a rig.</summary>
internal sealed class RigPlan(string figure, string layer, string motions, string parts = "")
{
    private readonly Dictionary<string, Vector2> places = new() { ["root"] = Vector2.Zero };
    private readonly StringBuilder lines = new("  bone root\n");
    private readonly List<FigurePart> pictures = [];

    /// <summary>The name of the template's child that carries it.</summary>
    public string Layer => layer;

    public string Name => $"{figure}_{layer}";

    public bool Has(string bone) => places.ContainsKey(bone);

    public RigPlan Bone(string name, string parent, Vector2 place, string options = "")
    {
        var offset = place - places[parent];
        places[name] = place;
        return Line($"bone {name} {parent} {offset.X},{0 - offset.Y} {options}");
    }

    /// <summary>
    /// Shows parts in their order, with the bones that are still missing. A part whose parent is elsewhere hangs on the stem.
    /// </summary>
    public RigPlan Show(IEnumerable<FigurePart> parts, string stem = "root")
    {
        var all = parts.ToList();
        void AddBone(FigurePart part)
        {
            if (Has(part.Bone))
                return;
            if (all.Find(other => other.Bone == part.Parent) is { } parent)
                AddBone(parent);
            Bone(part.Bone, part.Parent != "root" && Has(part.Parent) ? part.Parent : stem, part.Pivot);
        }

        all.ForEach(AddBone);
        all.ForEach(part => Line($"slot {part.Bone} {part.Bone} {SpriteOf(part)}"));
        pictures.AddRange(all);
        return this;
    }

    public RigPlan Box(string name, string parent, Rect area) =>
        Bone(name, parent, area.Center)
            .Line($"box {name} {name} {-area.Width / 2},{-area.Height / 2},{area.Width},{area.Height}");

    public RigPlan Line(string line)
    {
        lines.Append("  ").Append(line.TrimEnd()).Append('\n');
        return this;
    }

    public IEnumerable<Drawing> Drawings(float density) =>
        pictures.Select(part => new Drawing(SpriteOf(part), part.Svg, part.File, density) { Trim = true });

    public string Write(FigureRow row) =>
        (parts == ""
            ? $"{Name} motions=[{motions} {string.Join(' ', row.Motions)}]"
            : $"{Name} motions={motions} parts=[{parts} {string.Join(' ', row.Motions)}]")
        + $" unit={row.Unit} stride={row.Stride} pace={row.Pace}\n{lines}";

    private string SpriteOf(FigurePart part) => $"{figure}_{part.Bone}";
}
