namespace Tideward.Engine.Animation;

/// <summary>Motions written by bone name, for every rig that lists the set.</summary>
[AssetKind(".motions")]
public sealed class MotionSet(IReadOnlyList<Outline> lines) : Asset
{
    internal IReadOnlyList<Outline> Lines => lines;

    public static MotionSet Read(AssetSource source) => source.Outline.Children is var lines
        && lines.Find(line => line.Name != "motion") is { } stray
            ? throw stray.Error("A set holds only motion lines.")
            : new MotionSet(lines);
}
