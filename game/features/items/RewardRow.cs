namespace Tideward.Features.Items;

/// <summary>
/// Who fetches one reward after the other clicks on at one spot: the button, the award, the button. After the last one, something else
/// lies there.
/// </summary>
public static class RewardRow
{
    /// <summary>
    /// When she has put the last award away, and when the click came that was one too many, in <see cref="Clock.RealTime"/>.
    /// </summary>
    private static float? putAwayAt, strayAt;

    static RewardRow() => World.Resetting += () => putAwayAt = strayAt = null;

    /// <summary>She has put the award away.</summary>
    internal static void GoOn() => (putAwayAt, strayAt) = (Clock.RealTime, null);

    /// <summary>
    /// Takes a click on a button that leads away from rewards: the first one after a reward, or a double click, does nothing while the
    /// pointer hasn't moved. Who has looked at the list for a while before that click means the button.
    /// </summary>
    /// <returns>Whether the click leads away.</returns>
    public static bool TryLeave()
    {
        strayAt ??= Clock.RealTime;
        if (putAwayAt >= Pointer.RestsSince && strayAt - putAwayAt < PressTimes.LongSight && Clock.RealTime - strayAt < PressTimes.Pause)
            return false;
        putAwayAt = null;
        return true;
    }
}
