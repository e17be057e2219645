namespace Tideward.Engine.Animation;

/// <summary>One animation of a <see cref="Rig"/>: keys for its bones, and the events on the way.</summary>
public sealed class Motion
{
    internal Motion(string name, int boneCount)
    {
        Name = name;
        Bones = new BoneKeys[boneCount];
    }

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; internal set; }

    /// <summary>The ground that one pass of a gait covers, in units; 0 for any other motion.</summary>
    public float Travel { get; internal set; }

    /// <summary>In the order of their times.</summary>
    public IReadOnlyList<MotionEvent> Events => EventList;

    internal List<MotionEvent> EventList { get; set; } = [];

    /// <summary>By the rig's bone index. Keys count shares of the length, so that a motion can be stretched.</summary>
    internal BoneKeys[] Bones { get; }

    /// <summary>Takes on the keys and events of a part of the figure.</summary>
    internal void Join(Motion part)
    {
        for (var bone = 0; bone < Bones.Length; bone++)
        {
            var (own, added) = (Bones[bone], part.Bones[bone]);
            Bones[bone] = new BoneKeys(added.Move ?? own.Move, added.Turn ?? own.Turn, added.Scale ?? own.Scale);
        }

        EventList = [.. EventList.Concat(part.EventList).OrderBy(raised => raised.Time)];
        Travel = Math.Max(Travel, part.Travel);
    }
}

/// <summary>A named moment of a motion, such as a shot or a footfall.</summary>
public sealed record MotionEvent(float Time, string Name, string Text, int Int, float Float);

/// <summary>A bone's keys in one motion. A part without keys keeps the pose of the tracks below.</summary>
internal record struct BoneKeys(Keyframes? Move, Keyframes? Turn, Keyframes? Scale)
{
    public readonly void Apply(float share, ref BonePose pose)
    {
        if (Move is not null)
            pose.Move = Move.At(share).AsVector2();

        if (Turn is not null)
            pose.Turn = Turn.At(share).X;

        if (Scale is not null)
            pose.Scale = Scale.At(share).AsVector2();
    }
}
