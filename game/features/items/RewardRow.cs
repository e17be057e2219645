namespace Tideward.Features.Items;

/// <summary>
/// Who fetches one reward after the other clicks on at one spot: the button, the award, the button. After the last one, something else
/// lies there.
/// </summary>
public static class RewardRow
{
    private static Vector2? spot;

    /// <summary>When the click came that was one too many, in <see cref="Clock.RealTime"/>.</summary>
    private static float? strayAt;

    static RewardRow() => World.Resetting += () => (spot, strayAt) = (null, null);

    /// <summary>She has put the award away.</summary>
    internal static void GoOn() => (spot, strayAt) = (Input.Pointer, null);

    /// <summary>
    /// For a button that leads away from rewards: the first click after one, or a double click, does nothing while the pointer hasn't
    /// moved.
    /// </summary>
    public static bool IsOver()
    {
        if (spot is { } last && Vector2.Distance(Input.Pointer, last) <= Pointer.Slack
            && Clock.RealTime - (strayAt ??= Clock.RealTime) < PressTimes.Pause)
            return false;
        spot = null;
        return true;
    }
}
