/*
 * Builds motions from outline lines and stores them in the rig by name. Read has Make apply the
 * lines of one name in order, each on top of the last; a "like" setting goes through Imitate,
 * which calls Make again for the model. The rig's bones must be complete beforehand, because keys
 * are stored by bone index. Pace is applied in Read alone, so a model is copied at its written
 * length.
 */
namespace Tideward.Engine.Animation;

/// <summary>Makes a rig's motions from all the lines that name each, in their order.</summary>
internal sealed class MotionReader(Rig rig, IEnumerable<Outline> lines, float unitsPerPixel, float pace)
{
    private readonly ILookup<string, Outline> linesByName = lines.ToLookup(line => line.Word(1).Text);
    /// <summary>
    /// Names whose Make is under way. A "like" that leads back to one of them is refused, as the
    /// motions would otherwise build each other without end.
    /// </summary>
    private readonly HashSet<string> unfinished = [];

    public void Read()
    {
        foreach (var name in linesByName.Select(group => group.Key))
        {
            var motion = Make(name).Motion;
            // Pace 2 makes 1 second 0.5. Keys count shares of the length and need no change.
            Stretch(motion, motion.Length / pace);
            if (rig.MotionsByName.TryGetValue(name, out var known))
            {
                known.Join(motion);
            }
            else
            {
                rig.MotionsByName.Add(name, motion);
            }
        }
    }

    private (Motion Motion, bool Cycles) Make(string name)
    {
        var motion = new Motion(name, rig.Bones.Count);
        var cycles = false;
        unfinished.Add(name);
        foreach (var line in linesByName[name])
        {
            // Read before Imitate overwrites the motion's length, so a length from an earlier line
            // outlasts the copying. On a first line without the setting it is 0, and the model's
            // length stands.
            var length = line.Get("length", motion.Length);
            if (line["like"] is { } model)
                cycles = Imitate(motion, model, line.Get("reverse", false));

            cycles = line.Get("cycle", cycles);
            // Without the setting the product is null, and the earlier or copied travel stays.
            motion.Travel = line.Get<float?>("travel", null) * unitsPerPixel ?? motion.Travel;
            Stretch(motion, length > 0 ? length : motion.Length);
            ReadEvents(motion, line);
            foreach (var child in line.Children.Where(child => child.Name != "event"))
                ReadKeys(motion, child, cycles);
        }

        unfinished.Remove(name);
        return (motion, cycles);
    }

    private bool Imitate(Motion motion, OutlineValue name, bool reverse)
    {
        if (!linesByName.Contains(name.Text) || unfinished.Contains(name.Text))
            throw name.Origin.Error($"There is no motion \"{name}\" to start from.");

        var (model, cycles) = Make(name.Text);
        // Reversing swaps the ends: offset 0 and rate 2 become offset 2 and rate -2.
        Keyframes? Copy(Keyframes? keys) =>
            keys is null || !reverse ? keys : keys with { Offset = keys.Offset + keys.Rate, Rate = -keys.Rate };
        for (var bone = 0; bone < model.Bones.Length; bone++)
        {
            var (move, turn, scale) = model.Bones[bone];
            // Replaces what earlier lines gave the bone, even with nulls.
            motion.Bones[bone] = new BoneKeys(Copy(move), Copy(turn), Copy(scale));
        }

        motion.Length = model.Length;
        motion.Travel = model.Travel;
        SetEvents(motion, model.Events.Select(raised => reverse ? raised with { Time = model.Length - raised.Time } : raised));
        return cycles;
    }

    private static void Stretch(Motion motion, float length)
    {
        // An event at 0.5 of 2 seconds moves to 0.75 of 3. A motion still at length 0 has no
        // events, so nothing is divided by it.
        SetEvents(motion, motion.Events.Select(raised => raised with { Time = raised.Time / motion.Length * length }));
        motion.Length = length;
    }

    private static void SetEvents(Motion motion, IEnumerable<MotionEvent> events) =>
        motion.EventList = [.. events.OrderBy(raised => raised.Time)];

    private void ReadEvents(Motion motion, Outline line)
    {
        if (motion.Length <= 0)
            throw line.Error($"\"{motion.Name}\" needs a length.");

        var events = line.Children.FindAll(child => child.Name == "event");
        if (events.Count > 0)
        {
            // A line with events replaces the whole list, copied events included. Those for a bone
            // that this rig lacks are dropped, since one set serves several rigs.
            var own = events.Where(child => child["bone"] is not { } bone || rig.HasBone(bone.Text));
            SetEvents(motion, own.Select(child => ReadEvent(child, motion.Length)));
        }
    }

    private static MotionEvent ReadEvent(Outline line, float length) => new(
        line.Word(1).As<float>() is >= 0 and var time && time <= length ? time : throw line.Error("It lies outside the motion."),
        line.Word(2).Text,
        line.Get("text", line.Get("bone", "")),
        line.Get("int", 0),
        line.Get("float", 0f));

    private void ReadKeys(Motion motion, Outline line, bool cycles)
    {
        Keyframes? keys = null;
        for (var i = 1; i < line.Words.Count; i++)
        {
            // Bones of other rigs are passed over, but still count in the lag below.
            if (rig.Bones.IndexOf(line.Words[i].Text) is not (>= 0 and var index))
                continue;

            keys ??= Keyframes.Read(line, cycles, line.Name == "move" ? unitsPerPixel : 1);
            // Each further word trails by one more lag: at length 2 and lag 0.1 the offsets are 0,
            // -0.2 and -0.4.
            var own = keys with { Rate = motion.Length, Offset = (1 - i) * line.Get("lag", 0f) * motion.Length };
            motion.Bones[index] = line.Name switch
            {
                "move" => motion.Bones[index] with { Move = own },
                "turn" => motion.Bones[index] with { Turn = own },
                "scale" => motion.Bones[index] with { Scale = own },
                _ => throw line.Error($"A motion has no \"{line.Name}\" lines."),
            };
        }
    }
}
