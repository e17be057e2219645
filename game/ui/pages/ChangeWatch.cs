namespace Tideward.UI;

/// <summary>
/// What lies open follows what changes by itself, such as an order that ends: each page and window says what that is by its
/// <see cref="OLUIPage.Situation"/>, and is drawn anew once the player has paused. <see cref="DayWatch"/> does so for the day.
/// </summary>
public sealed class ChangeWatch : FeatureManager
{
    /// <summary>Nothing changes under her hand.</summary>
    private const float QuietSeconds = 1;

    private const float LookSeconds = 0.25f;

    private readonly Dictionary<OLUIPage, object> shown = [];
    private float quiet, untilLook;

    protected override void OnStep()
    {
        quiet = Input.IsAnythingHeld ? 0 : quiet + Clock.RealDelta;
        untilLook -= Clock.RealDelta;
        if (untilLook > 0)
            return;
        untilLook = LookSeconds;
        if (ServerManager.IsPlaying)
            Look();
        else
            shown.Clear();
    }

    private void Look()
    {
        OLUIPage? outdated = null;
        foreach (var page in OLUIPage.allPages)
        {
            if (!page.isActived || page.Situation is not { } now)
                shown.Remove(page);
            else if (shown.TryAdd(page, now) || now.Equals(shown[page]))
                continue;
            else
                outdated = page;
        }

        // One at a time: it may read anew together with others.
        if (outdated is null || quiet < QuietSeconds || !DayWatch.IsIdle())
            return;
        shown.Remove(outdated);
        outdated.Follow();
    }
}
