namespace Tideward.Engine.Animation;

/// <summary>A trembling that dies away.</summary>
public static class Shake
{
    /// <summary>
    /// Hands out an offset that swings to and fro within <paramref name="strength"/> on each axis and ends at zero.
    /// Each swing leaves the straight way back by up to <paramref name="randomness"/> degrees.
    /// </summary>
    public static Tween Start(float seconds, Vector3 strength, int swingsPerSecond, float randomness, Action<Vector3> set)
    {
        var swings = Math.Max(2, (int)(swingsPerSecond * seconds));
        var points = new Vector3[swings + 1];
        var heading = Whim.Range(0f, 360f);
        for (var i = 1; i < swings; i++)
        {
            heading += 180 + Whim.Range(-randomness, randomness);
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(heading));
            points[i] = new Vector3(cos, sin, sin) * strength * (1 - (float)i / swings);
        }

        return Tween.Over(seconds, progress =>
        {
            var place = Math.Clamp(progress, 0, 1) * swings;
            var swing = Math.Min((int)place, swings - 1);
            set(Vector3.Lerp(points[swing], points[swing + 1], place - swing));
        }).Eased(Ease.Linear);
    }
}
