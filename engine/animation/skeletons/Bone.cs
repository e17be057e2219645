namespace Tideward.Engine.Animation;

/// <summary>
/// A joint of a <see cref="Skeleton"/>. It is posed only when its place is read, and then only along its own chain, so that a
/// battle that is not drawn pays for a few muzzles and nothing else.
/// </summary>
public sealed class Bone
{
    private readonly RigBone setup;
    private Vector2 rest;
    private Matrix3x2 matrix;
    private int posedVersion = -1;

    /// <summary>The turn that the reach of the bone above has worked out for this one, in radians.</summary>
    private float? bend;

    internal Bone(Skeleton skeleton, RigBone setup, int index, Bone? parent)
    {
        Skeleton = skeleton;
        Parent = parent;
        this.setup = setup;
        Index = index;
        rest = setup.Position;
    }

    public Skeleton Skeleton { get; }

    public Bone? Parent { get; }

    public string Name => setup.Name;

    internal int Index { get; }

    /// <summary>Where the bone rests, seen from its parent. It stays as written; the motions' moves come on top.</summary>
    public Vector2 LocalPosition
    {
        get => rest;
        set
        {
            rest = value;
            Skeleton.Invalidate();
        }
    }

    /// <summary>From the bone's space to the skeleton's.</summary>
    public ref readonly Matrix3x2 Matrix
    {
        get
        {
            if (posedVersion != Skeleton.Version)
                Pose();

            return ref matrix;
        }
    }

    /// <summary>In the skeleton's space, like <see cref="Rotation"/> and <see cref="Scale"/>.</summary>
    public Vector2 Position => Matrix.Translation;

    /// <summary>In degrees, counter-clockwise.</summary>
    public float Rotation => float.RadiansToDegrees(MathF.Atan2(Matrix.M12, Matrix.M11));

    public Vector2 Scale => new(float.Hypot(Matrix.M11, Matrix.M12), float.Hypot(Matrix.M21, Matrix.M22));

    public Vector3 WorldPosition => Skeleton.Node.ToWorld(new Vector3(Position, 0));

    private static float Heading(Vector2 way) => MathF.Atan2(way.Y, way.X);

    private void Pose()
    {
        var pose = Skeleton.Tracks.PoseOf(Index);
        var above = Parent?.Matrix ?? Skeleton.Mirror;
        var place = rest + pose.Move;
        var turn = (bend ?? 0) + float.DegreesToRadians(pose.Turn);
        if (setup.Aim is { } aim)
        {
            turn += Heading(WayTo(Skeleton.Bones[aim], place, above));
        }
        else if (setup.Reach is { } reach)
        {
            turn += ReachFor(reach, place, above);
        }

        var (sin, cos) = turn == 0 ? (0, 1) : MathF.SinCos(turn);
        var (width, height) = (pose.Scale.X, pose.Scale.Y);
        matrix = new Matrix3x2(cos * width, sin * width, -sin * height, cos * height, place.X, place.Y) * above;
        if (setup.TurnsWith is { } leader)
            matrix = Skeleton.Bones[leader].Matrix with { Translation = matrix.Translation };

        posedVersion = Skeleton.Version;
    }

    private static Vector2 WayTo(Bone target, Vector2 place, in Matrix3x2 above) =>
        Matrix3x2.Invert(above, out var inverse) ? Vector2.Transform(target.Position, inverse) - place : Vector2.UnitX;

    /// <summary>
    /// Bends this bone and the next so that the end of the limb meets its target, the knee on the side it rests on.
    /// </summary>
    private float ReachFor(Reach reach, Vector2 place, in Matrix3x2 above)
    {
        var knee = Skeleton.Bones[reach.Knee];
        var upper = knee.rest;
        var lower = Skeleton.Bones[reach.End].rest;
        var way = WayTo(Skeleton.Bones[reach.Target], place, above);
        var cosine = (way.LengthSquared() - upper.LengthSquared() - lower.LengthSquared())
            / (2 * upper.Length() * lower.Length());
        var restAngle = float.Ieee754Remainder(Heading(lower) - Heading(upper), MathF.Tau);
        var kneeTurn = MathF.CopySign(MathF.Acos(Math.Clamp(cosine, -1, 1)), restAngle) - restAngle;
        knee.bend = kneeTurn;
        return Heading(way) - Heading(upper + Vector2.Transform(lower, Matrix3x2.CreateRotation(kneeTurn)));
    }
}
