/*
 * Builds a rig in stages that rely on each other: bones, then their constraints, then reaches,
 * slots, boxes and tracks, and last the motions through MotionReader. Names become bone indexes on
 * the way, and an unknown one stops the reading with an error. Lengths written in pixels are
 * divided by the rig's unit, so that bones, pictures and motions share one scale.
 */
namespace Tideward.Engine.Animation;

/// <summary>Fills a <see cref="Rig"/> from its lines and its motion sets.</summary>
internal sealed class RigReader(Rig rig, Outline entry)
{
    private readonly float unit = entry.Get("unit", 40f);

    public void Read()
    {
        var bones = entry.Children.FindAll(line => line.Name == "bone");
        bones.ForEach(ReadBone);
        // A second pass, because a constraint may name a bone that is written further down.
        bones.ForEach(ReadConstraints);
        foreach (var line in entry.Children.Where(line => line.Name is not ("bone" or "motion")))
            ReadFitting(line);

        var sets = entry.Get<MotionSet[]>("motions", []);
        // The rig's own lines come last, so that they can override what a set says of the same
        // motion.
        List<Outline> lines = [.. sets.SelectMany(set => set.Lines), .. entry.Children.Where(line => line.Name == "motion")];
        ReadMotions(lines);
        // The shared lines go in front of a part's, so that the part can take a length from them
        // or name their motions in "like".
        foreach (var part in entry.Get<MotionSet[]>("parts", []))
            ReadMotions([.. lines, .. part.Lines]);
    }

    /// <summary>
    /// With unit 40 and stride 1, a move or travel of 80 pixels becomes 2 units.
    /// </summary>
    private void ReadMotions(IEnumerable<Outline> lines) =>
        new MotionReader(rig, lines, entry.Get("stride", 1f) / unit, entry.Get("pace", 1f)).Read();

    private void ReadBone(Outline line)
    {
        var name = line.Word(1).Text;
        // A parent is looked up among the bones read so far, which is what keeps parents ahead of
        // children. A bone with a name alone is a root at the origin.
        var bone = line.Words.Count > 2
            ? new RigBone(name, BoneOf(line.Word(2)), line.Word(3).As<Vector2>() / unit)
            : new RigBone(name, null, Vector2.Zero);
        if (!rig.Bones.TryAdd(name, bone))
            throw line.Error($"There are two bones \"{name}\".");
    }

    private void ReadConstraints(Outline line)
    {
        var index = BoneOf(line.Word(1));
        var bone = rig.Bones.GetAt(index).Value;
        bone.Aim = line["aim"] is { } aim ? TargetOf(aim, index) : null;
        bone.TurnsWith = line["turnsWith"] is { } leader ? TargetOf(leader, index) : null;
    }

    private void ReadFitting(Outline line)
    {
        var name = line.Word(1).Text;
        switch (line.Name)
        {
            case "reach":
                var upper = BoneOf(line.Word(1));
                rig.Bones[name].Reach = new Reach(BoneOf(line.Word(2)), BoneOf(line.Word(3)), TargetOf(line.Word(4), upper));
                break;
            case "slot":
                // A bare word names both the attachment and its sprite; a setting such as
                // rifle=gun_2 gives the sprite gun_2 the name rifle.
                var pictures = line.Words.Skip(3).Select(word => new Setting(word.Text, word)).Concat(line.Settings);
                rig.Slots.Add(new RigSlot(name, BoneOf(line.Word(2)), [.. pictures.Select(ReadPicture)]));
                break;
            case "box":
                var area = Scaled(line.Word(3).As<Rect>(), 1 / unit);
                rig.Slots.Add(new RigSlot(name, BoneOf(line.Word(2)), [new Attachment(name, area, null)]));
                break;
            case "track":
                rig.BonesOfTracks.Add(line.Word(1).As<int>(), Below([.. line.Words.Skip(2).Select(BoneOf)]));
                break;
            default:
                throw line.Error($"A rig has no \"{line.Name}\" lines.");
        }
    }

    private bool[] Below(int[] stems)
    {
        var bones = new bool[rig.Bones.Count];
        // One pass is enough, as a parent's entry is settled before its children's. For hip,
        // spine, arm on spine and leg on hip, the stem spine yields false, true, true, false.
        for (var i = 0; i < bones.Length; i++)
            bones[i] = stems.Contains(i) || (rig.Bones.GetAt(i).Value.Parent is { } parent && bones[parent]);
        return bones;
    }

    private Attachment ReadPicture(Setting picture)
    {
        var sprite = picture.Value.As<Sprite>();
        // Goes from the sprite's scale to the rig's: at 100 pixels per unit and unit 40, a width
        // of 1 becomes 2.5.
        return new Attachment(picture.Key, Scaled(sprite.Area, sprite.PixelsPerUnit / unit), sprite);
    }

    private static Rect Scaled(Rect area, float factor) => Rect.Between(area.Min * factor, area.Max * factor);

    private int BoneOf(OutlineValue name) => rig.Bones.IndexOf(name.Text) is >= 0 and var index
        ? index
        : throw name.Origin.Error($"There is no bone \"{name}\" (a parent comes before its children).");

    // A bone is posed by asking its target first, which would never end if the target hung on the bone.
    private int TargetOf(OutlineValue name, int follower)
    {
        // Starts at the target itself, so a bone cannot follow itself either.
        for (int? bone = BoneOf(name); bone is { } index; bone = rig.Bones.GetAt(index).Value.Parent)
        {
            if (index == follower)
                throw name.Origin.Error($"\"{name}\" hangs on the bone that is to follow it.");
        }

        return BoneOf(name);
    }
}
