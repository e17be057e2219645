namespace Tideward.Engine.Values;

/// <summary>The one source of chance in what the game decides, so that a seed replays a run. Main thread only.</summary>
public static class Rng
{
    private static Random source = new();

    /// <summary>In [0, 1).</summary>
    public static float Value => source.NextSingle();

    public static Vector2 InDisc => InBall(depth: 0).XY();

    public static Vector3 InSphere => InBall(depth: 1);

    public static void Seed(int seed) => source = new Random(seed);

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>The upper end is left out; an empty range gives <paramref name="min"/>.</summary>
    public static int Range(int min, int max) => max <= min ? min : source.Next(min, max);

    public static T Pick<T>(IReadOnlyList<T> items) => items[source.Next(items.Count)];

    private static Vector3 InBall(float depth)
    {
        while (true)
        {
            var point = new Vector3(Range(-1f, 1f), Range(-1f, 1f), Range(-depth, depth));
            if (point.LengthSquared() <= 1)
                return point;
        }
    }
}
