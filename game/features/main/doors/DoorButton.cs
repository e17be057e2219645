namespace Tideward.Features.Main;

/// <summary>
/// Makes the button beside it a door to a feature: with a padlock and what opens it while that is closed, and a red dot for what
/// waits. A feature that is still far off keeps its button back, and so does an event that is over.
/// </summary>
public sealed class DoorButton : Component
{
    public ButtonOpenType feature;

    /// <summary>Whether it is an ornament of its page, and stays visible while its feature is closed.</summary>
    public bool alwaysShown;

    [Part(".")] private Button button = null!;
    [Part] private Node huangdian = null!, padlock = null!, running = null!;
    [Part("huangdian/Count")] private Label count = null!;
    [Part("running/Jobs")] private Label jobs = null!;
    [Part("running/Cog")] private UGUIRotation cog = null!;
    [Part(Optional = true)] private Label? until = null;
    [Part("Ornament", Optional = true)] private Node? ornament = null;

    public bool IsLit => huangdian.Active;

    public void RefreshMark()
    {
        var isOpen = DataTools.CheckButtonOpen(feature);
        var door = isOpen ? Doors.Of(feature) : null;
        var isInSight = DataTools.IsButtonInSight(feature) && Doors.Of(feature)?.IsInSeason(out _) != false;
        Node.Active = isInSight || alwaysShown;
        button.Interactable = isInSight;
        padlock.Active = isInSight && !isOpen;
        huangdian.Active = door?.IsLit == true;
        running.Active = door is { IsRunning: true } or { Jobs: > 0 };
        cog.Enabled = door?.IsRunning == true;
        jobs.Text = door?.Jobs is > 0 and var inHand ? $"{inHand}" : "";
        count.Text = door?.Count is > 0 and var number ? $"{number}" : "";
        until?.Text = isOpen ? "" : DataTools.GetButtonLockHint(feature);
        ornament?.Active = isOpen || until is null;
    }

    /// <summary>The selected door is that of the page that is shown.</summary>
    protected override void OnCreate() => button.OnClick = _ =>
    {
        if (button.Selected)
            return;
        if (Node.GetAbove<MenuBarView>() is null)
            Doors.Open(feature);
        else
            Game.instance.Run(StartFromHome());
    };

    /// <summary>
    /// The doors of the rail begin a new way, unless one stays closed and the player goes on where she is. A story may come first,
    /// whose lines she presses away, or the server's answer, for which she can only wait.
    /// </summary>
    private IEnumerator<Wait> StartFromHome()
    {
        OLUIPage.StartsAtHome = true;
        Doors.Open(feature);
        yield return Wait.Frame;
        yield return Wait.Until(() => !OLUIPage.StartsAtHome
            || (Input.AnyWentDown && !DialogPage.dialogEnable && !ServerManager.requestManager.IsAwaited));
        OLUIPage.StartsAtHome = false;
    }
}
