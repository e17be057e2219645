namespace Tideward.Engine.Values;

/// <summary>
/// Chance in what is only seen or heard. It leaves <see cref="Rng"/> alone, so no look or setting changes a run.
/// </summary>
public static class Whim
{
    public static float Range(float min, float max) => float.Lerp(min, max, Random.Shared.NextSingle());

    /// <summary>The upper end is left out.</summary>
    public static int Range(int min, int max) => Random.Shared.Next(min, max);
}
