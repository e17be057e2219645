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

    private float quiet, untilLook;

    protected override void OnStep()
    {
        quiet = Input.IsAnythingHeld ? 0 : quiet + Clock.RealDelta;
        untilLook -= Clock.RealDelta;
        if (untilLook > 0)
            return;
        untilLook = LookSeconds;
        if (!ServerManager.IsPlaying)
            return;

        // One at a time: it may read anew together with others.
        OLUIPage? outdated = null;
        for (var i = 0; i < OLUIPage.allPages.Count; i++)
        {
            var page = OLUIPage.allPages[i];
            page.NoteSituation();
            if (page.IsOutdated)
                outdated ??= page;
        }

        if (outdated is not null && quiet >= QuietSeconds && DayWatch.IsIdle())
            outdated.CatchUp();
    }
}
