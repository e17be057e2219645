namespace Tideward.Engine.Animation;

/// <summary>
/// The bones, slots and motions that all skeletons of one figure share, as written in a ".rig" file (see README.md in
/// engine/animation).
/// </summary>
[AssetKind(".rig", ManyPerFile = true)]
public sealed class Rig : Asset, IPictured
{
    private Rig()
    {
    }

    public IReadOnlyList<Motion> Motions => MotionsByName.Values;

    public IEnumerable<Texture> Pictures =>
        Slots.SelectMany(slot => slot.Attachments).Select(attachment => attachment.Sprite?.Texture).OfType<Texture>().Distinct();

    internal OrderedDictionary<string, Motion> MotionsByName { get; } = [];

    /// <summary>Parents come before their children.</summary>
    internal OrderedDictionary<string, RigBone> Bones { get; } = [];

    internal List<RigSlot> Slots { get; } = [];

    /// <summary>For a track that moves a part of the figure alone, which bones those are.</summary>
    internal Dictionary<int, bool[]> BonesOfTracks { get; } = [];

    public static Rig Read(AssetSource source)
    {
        var rig = new Rig();
        new RigReader(rig, source.Outline).Read();
        return rig;
    }

    public Motion? FindMotion(string? name) =>
        name is not null && MotionsByName.TryGetValue(name, out var motion) ? motion : null;

    public bool HasBone(string name) => Bones.ContainsKey(name);
}

/// <summary>A bone at rest: unturned, at a position from its parent. Other bones are named by their index.</summary>
internal sealed record RigBone(string Name, int? Parent, Vector2 Position)
{
    /// <summary>The bone that this one points its x axis at, before its own keys turn it further.</summary>
    public int? Aim { get; set; }

    public Reach? Reach { get; set; }

    /// <summary>The bone whose turn this one takes in place of its parent's: a foot stays flat whatever the shin does.</summary>
    public int? TurnsWith { get; set; }
}

/// <summary>A limb of two bones whose end is held on a target.</summary>
internal sealed record Reach(int Knee, int End, int Target);

internal sealed record RigSlot(string Name, int Bone, Attachment[] Attachments);
