namespace Tideward.Engine.Graphics;

/// <summary>A number that each particle picks between two ends. Content writes <c>2,5</c>, or <c>3</c> for no choice.</summary>
public readonly record struct Spread(float Min, float Max)
{
    public static implicit operator Spread(float value) => new(value, value);

    public static Spread Read(OutlineValue value)
    {
        var ends = value.As<Vector2>();
        return new Spread(ends.X, ends.Y);
    }

    internal float Pick(Random random) => float.Lerp(Min, Max, random.NextSingle());
}
