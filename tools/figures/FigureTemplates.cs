using System.Text;

namespace Tideward.Tools;

/// <summary>
/// Writes the templates of figures: a child for each skeleton, and for a whole mecha the followers that join its pieces.
/// </summary>
internal static class FigureTemplates
{
    /// <summary>How deep a monster's hit box is, in units; the drawing has no depth.</summary>
    private const float HitDepth = 2;

    /// <summary>
    /// Each layer's piece, drawing order and what it hangs on. The orders span less than ten, the step between two units.
    /// </summary>
    private static readonly Joint[] Joints =
    [
        new("InArm", "weapon", -4, "Body", "arm_in"),
        new("InLeg", "legs", -3),
        new("Bag", "bag", -2, "Body", "bag"),
        new("BodyBack", "body", -1, "Body", "body"),
        new("Pilot", "pilot", 0, "Body", "player"),
        new("Body", "body", 1, "OutLeg", "body"),
        new("OutLeg", "legs", 2),
        new("OutArm", "weapon", 3, "Body", "arm_out"),
    ];

    public static string Piece(string name, RigPlan[] rigs) =>
        $"{name}\n{string.Concat(rigs.Select(rig => Child(rig, JointOf(rig.Layer).Order)))}";

    public static string Monster(string name, RigPlan rig, Rect area, float unit) =>
        $"{name}\n  +BoxShape center={area.Center.X / unit},{-area.Center.Y / unit},0"
        + $" size={area.Width / unit},{area.Height / unit},{HitDepth}\n{Child(rig, 0)}";

    /// <summary>The first pilot sits in it.</summary>
    public static string Suit(string name, RigPlan rig) => $"{name}\n  Figure\n{Skeleton(rig, 0)}";

    public static string Mecha(Outline line)
    {
        var text = new StringBuilder($"{line.Word(1)}\n");
        foreach (var joints in Joints.GroupBy(joint => joint.Piece))
        {
            var piece = line.Get<string>(joints.Key);
            text.Append($"  {piece} : {piece}\n");
            foreach (var joint in joints.Where(joint => joint.Carrier is not null))
            {
                var carrier = $"{line.Get<string>(JointOf(joint.Carrier!).Piece)}/{joint.Carrier}";
                text.Append($"    {joint.Layer}\n      +BoneFollower skeleton=@{carrier} boneName={joint.Bone}\n");
            }
        }

        return text.ToString();
    }

    private static Joint JointOf(string layer) => Joints.First(joint => joint.Layer == layer);

    private static string Child(RigPlan rig, int order) =>
        $"  {rig.Layer}\n{Skeleton(rig, order)}";

    private static string Skeleton(RigPlan rig, int order) =>
        $"    +Skeleton rig={rig.Name} motion=idle defaultMix=0.1\n    +SkeletonDrawer order={order}\n";

    private sealed record Joint(string Layer, string Piece, int Order, string? Carrier = null, string? Bone = null);
}
