namespace Tideward.Engine.Values;

/// <summary>
/// Chance for what is only seen or heard. It leaves <see cref="Rng"/> alone, so that no effect or setting changes how a battle
/// goes.
/// </summary>
public static class Whim
{
    public static float Range(float min, float max) => float.Lerp(min, max, Random.Shared.NextSingle());

    /// <summary>The upper end is left out.</summary>
    public static int Range(int min, int max) => Random.Shared.Next(min, max);
}
