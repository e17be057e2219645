namespace Tideward.Engine.Animation;

/// <summary>How far a bone is from its rest: a move in units, a turn in degrees (counter-clockwise), and a scale.</summary>
internal record struct BonePose(Vector2 Move, float Turn, Vector2 Scale)
{
    public static readonly BonePose Rest = new(Vector2.Zero, 0, Vector2.One);

    public static BonePose Blend(in BonePose from, in BonePose to, float weight) => new(
        Vector2.Lerp(from.Move, to.Move, weight),
        from.Turn + float.Ieee754Remainder(to.Turn - from.Turn, 360) * weight,
        Vector2.Lerp(from.Scale, to.Scale, weight));
}
