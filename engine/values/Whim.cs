namespace Tideward.Engine.Values;

/// <summary>
/// Chance for what is only seen or heard. It leaves <see cref="Rng"/> alone, so that no effect or setting changes how a battle
/// goes. Main thread only.
/// </summary>
public static class Whim
{
    private static Random source = new();

    public static void Seed(int seed) => source = new Random(seed);

    public static float Range(float min, float max) => float.Lerp(min, max, source.NextSingle());

    /// <summary>The upper end is left out.</summary>
    public static int Range(int min, int max) => source.Next(min, max);
}
