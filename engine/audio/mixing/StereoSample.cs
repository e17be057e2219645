namespace Tideward.Engine.Audio;

/// <summary>What both speakers do at one moment, in the form in which recordings lie in memory.</summary>
internal readonly record struct StereoSample(short Left, short Right)
{
    public const float Scale = 1f / short.MaxValue;

    public static StereoSample Of(float left, float right) => new((short)(left * short.MaxValue), (short)(right * short.MaxValue));

    /// <summary>Still to be multiplied by the <see cref="Scale"/>.</summary>
    public static Vector2 Between(StereoSample before, StereoSample after, float share) =>
        Vector2.Lerp(new Vector2(before.Left, before.Right), new Vector2(after.Left, after.Right), share);
}
