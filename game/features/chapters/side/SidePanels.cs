/*
 * Opens at most one of two side panels over the campaign and keeps the shared enter button in step
 * with what is chosen there. The tabs go through Switch to Open, which shows and hides the nodes
 * and then calls RefreshChoice; a choice inside a panel calls RefreshChoice directly.
 * OnSceneTypeChange is therefore raised for a new choice as well as for a new panel. SceneType is
 * static, so it outlasts the component until UICommonData is cleared.
 */
namespace Tideward.Features.Chapters;

/// <summary>What lies over the overview.</summary>
public enum SidePanel
{
    None,
    Events = 2,
    PersonalStories,
}

/// <summary>
/// The two panels beside the campaign, with their tabs. An open panel is open again when the player comes back.
/// </summary>
public sealed class SidePanels : Component
{
    public Action? OnSceneTypeChange;

    private const int GoText = 10060150, OpensText = 10060151;

    [Part] private Node areaCard = null!, shortcuts = null!, veil = null!;
    [Part("events/news")] private Node seasonNews = null!;
    [Part("enterStageBtn/Text")] private Label enterText = null!;
    [Part] private EventsPanel eventsPanel = null!;
    [Part] private PersonalStoryPanel storyPanel = null!;

    static SidePanels() => UICommonData.Cleared += () => SceneType = SidePanel.None;

    public static SidePanel SceneType { get; private set; }

    [Part("events")] public Button eventsTab { get; private set; } = null!;
    [Part("stories")] public Button storiesTab { get; private set; } = null!;
    [Part] public Button enterStageBtn { get; private set; } = null!;

    /// <summary>The music that the open panel asks for; null leaves the page's own.</summary>
    public int? Music => SceneType == SidePanel.PersonalStories ? storyPanel.Music : null;

    public void Open(SidePanel panel)
    {
        // Set first, because enabling the events panel makes a choice and so runs RefreshChoice,
        // which reads it.
        SceneType = panel;
        areaCard.Active = shortcuts.Active = panel == SidePanel.None;
        veil.Active = !areaCard.Active;
        eventsPanel.Node.Active = eventsTab.Selected = panel == SidePanel.Events;
        storyPanel.Node.Active = storiesTab.Selected = panel == SidePanel.PersonalStories;
        foreach (var tab in (Button[])[eventsTab, storiesTab])
            tab.Node.Find("padlock")!.Active = !tab.Node.Get<ButtonLock>()!.CheckOpen();
        seasonNews.Active = eventsTab.Node.Get<ButtonLock>()!.CheckOpen() && SeasonNews.IsAny;
        RefreshChoice();
    }

    /// <summary>Enters the event or the story that is chosen on the open panel.</summary>
    public void Enter()
    {
        // None takes the story branch as well.
        if (SceneType == SidePanel.Events)
            eventsPanel.IntoActivity();
        else
            storyPanel.IntoRoleStroy();
    }

    protected override void OnCreate()
    {
        eventsPanel.choiceChanged = storyPanel.choiceChanged = RefreshChoice;
        // For an event that is not open, IntoActivity tells the objection, so the greyed button
        // can use it as its explanation.
        enterStageBtn.Node.Get<GreyButton>()!.Explain = eventsPanel.IntoActivity;
        eventsTab.OnSwitch = _ => Switch(SidePanel.Events);
        storiesTab.OnSwitch = _ =>
        {
            new FunnelStep("118_Tutorial_Enter_Character_Story_First", Guide: 22, Step: 3).Report();
            Switch(SidePanel.PersonalStories);
        };
    }

    /// <summary>
    /// A press on the tab of the open panel closes it.
    /// </summary>
    private void Switch(SidePanel panel) => Open(SceneType == panel ? SidePanel.None : panel);

    private void RefreshChoice()
    {
        // Stays null outside the events panel, and the lines below rely on that.
        var season = SceneType == SidePanel.Events ? eventsPanel.Chosen : null;
        // Hidden only when the events panel is open and has nothing to choose.
        enterStageBtn.Node.Active = SceneType != SidePanel.Events || season is not null;
        // Without a season the left side is null, which differs from false, so the button stays
        // usable; only a shut event disables it.
        enterStageBtn.Interactable = season?.ActivityOpen(out _) != false;
        // An event that is not running names its opening day instead of the usual invitation.
        enterText.Text = season?.IsRunning == false
            ? DataTools.GetLanguageString(OpensText, SeasonDates.DayOf(TimeConvert.LocalToUtc(season.Window.Opens)))
            : DataTools.GetLanguageString(GoText);
        OnSceneTypeChange?.Invoke();
    }
}
