namespace Tideward.Features.Items;

/// <summary>
/// Who fetches one reward after the other clicks on at one spot: the button, the award, the button. After the last one, something else
/// lies there.
/// </summary>
public static class RewardRow
{
    private static Vector2? spot;

    static RewardRow() => World.Resetting += () => spot = null;

    /// <summary>She has put the award away.</summary>
    internal static void GoOn() => spot = Input.Pointer;

    /// <summary>
    /// For a button that leads away from rewards: the first click after one does nothing while the pointer hasn't moved.
    /// </summary>
    public static bool IsOver()
    {
        var isOver = spot is not { } last || Vector2.Distance(Input.Pointer, last) > Pointer.SpotReach;
        spot = null;
        return isOver;
    }
}
