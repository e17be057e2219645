/*
 * Compares the rigs that each template uses with lists of required names. The kind of a figure is
 * the part of its name before the first underscore, and it selects the bones to look for;
 * templates of other kinds, or without a rig, are passed over.
 */
namespace Tideward.Tools;

/// <summary>Every figure has the bones and motions that the battle asks of its kind by name.</summary>
internal sealed class FigureCheck : ContentCheck
{
    private static readonly string[] Motions = ["idle", "move", "hit", "dead"];
    private static readonly string[] MonsterBones = ["root", "head", "addon", "fire_1", "BodyArea"];

    private static readonly Dictionary<string, string[]> BonesByKind = new()
    {
        ["monster"] = MonsterBones,
        ["boss"] = MonsterBones,
        ["body"] = ["addon", "head", "BodyArea", "arm_out", "arm_in", "bag", "player"],
        ["legs"] = ["root", "body", "foot_in2", "foot_out2"],
        ["weapon"] = ["armA", "armB", "aimTarget", "fire_1"],
        ["bag"] = ["bag_fire"],
    };

    public override IEnumerable<string> Find(BuiltContent content)
    {
        foreach (var asset in content.Templates)
        {
            // The name "boss_3" gives "boss". Case matters, and a name without an underscore is
            // taken whole.
            if (!BonesByKind.TryGetValue(asset.Name.Split('_')[0], out var bones))
                continue;
            if (RigsIn(asset.Outline).ToList() is not [_, ..] rigs)
                continue;

            // One rig with the bone is enough, but a motion must be in every rig of the figure.
            foreach (var bone in bones.Where(bone => !rigs.Exists(rig => rig.HasBone(bone))))
                yield return $"{asset.Origin}: \"{asset.Name}\" has no bone \"{bone}\".";
            foreach (var motion in Motions.Where(motion => rigs.Exists(rig => rig.FindMotion(motion) is null)))
                yield return $"{asset.Origin}: \"{asset.Name}\" has no motion \"{motion}\".";
        }
    }

    /// <summary>
    /// The search goes no deeper below a line whose rig loads.
    /// </summary>
    private static IEnumerable<Rig> RigsIn(Outline line) =>
        line["rig"] is { } name && Assets.Load<Rig>(name.Text) is { } rig ? [rig] : line.Children.SelectMany(RigsIn);
}
