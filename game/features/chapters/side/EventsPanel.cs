/*
 * Lists the events of one of two periods as buttons and shows the chosen one on a poster. A change
 * of tab and each enabling go through SwitchActivity, which rebuilds the buttons from Listed and
 * chooses the first. A click or a new Place goes straight to SelectActivity, the one method that
 * sets Chosen, and it calls choiceChanged when the poster is done. IntoActivity acts on Chosen
 * alone. The owner must fill tabNames before OnCreate, which reads it once.
 */
namespace Tideward.Features.Chapters;

/// <summary>The events that are at hand, or those that are over: their list, and the chosen one at large.</summary>
public sealed class EventsPanel : BaseUI
{
    /// <summary>
    /// Current events beyond this number are listed under the other tab.
    /// </summary>
    private const int MostCurrent = 3;
    private const float Faded = 0.4f;

    public string[] tabNames = [];
    public Action? choiceChanged;

    [Stored] private Template activityBtn = null!;
    [Part] private ToggleGroupHandler periods = null!;
    [Part("List/Viewport/Content")] private Node activityBtns = null!;
    [Part] private Node poster = null!, nothing = null!;
    [Part] private RawImageLoader activityImage = null!;
    [Part("poster/Words/Name")] private Label nameText = null!;
    [Part("poster/Words/Latin")] private Label latinText = null!;
    [Part("poster/Words/Dates")] private Label datesText = null!;
    [Part("poster/Words/CalendarLead")] private Label calendarLead = null!;
    [Part("poster/Words/Description")] private Label descriptionText = null!;

    /// <summary>
    /// Holds the events of the shown period only, and is rebuilt with the list.
    /// </summary>
    private readonly Dictionary<ActivityListData, Button> buttons = [];

    /// <summary>Whether the one that is shown first can be entered now.</summary>
    public static bool HasOpenEvent => Listed(past: false).FirstOrDefault()?.ActivityOpen(out _) == true;

    /// <summary>
    /// Null while the shown period has no event.
    /// </summary>
    public ActivityListData? Chosen { get; private set; }

    /// <summary>The chosen event.</summary>
    public override object? Place
    {
        get => Chosen?.ID;
        set
        {
            // Only the period now listed is searched; an ID that has no button there leaves the
            // choice as it is.
            if (buttons.Keys.FirstOrDefault(row => row.ID == (int)value!) is { } chosen)
                SelectActivity(chosen);
        }
    }

    public void IntoActivity()
    {
        if (Chosen is null)
            return;
        // The door cannot be null for a listed event, because IsInSight drops the rows that have
        // none.
        if (Chosen.ActivityOpen(out var objection))
            Doors.Open(Doors.Of(Chosen.ActivityType)!.Feature);
        else
            UGUITools.Tell(objection);
    }

    protected override void OnCreate()
    {
        periods.RegisterButton(tabNames);
        periods.action = tab => SwitchActivity(past: tab == 1);
    }

    /// <summary>Another season may have begun since the player looked last.</summary>
    protected override void OnEnable() => SwitchActivity(past: periods.CurrentIndex == 1);

    /// <summary>The player can reach its door some day soon.</summary>
    private static bool IsInSight(ActivityListData activity) =>
        Doors.Of(activity.ActivityType) is { } door && DataTools.IsButtonInSight(door.Feature);

    /// <summary>What runs or comes next, and then the rest of the year, of which the last that was over comes first.</summary>
    private static List<ActivityListData> Listed(bool past)
    {
        // ToLookup keeps the order inside each group, so both stay sorted by opening time; of two
        // that open together, the greater Sort comes first.
        var all = DatasManager.Gets<ActivityListData>()
            .Where(row => row.ResourcesName != "" && IsInSight(row))
            .OrderBy(row => Timestamps.WindowNow(row.ActivityOpenTime, row.ActivityCloseTime).Opens)
            .ThenByDescending(row => row.Sort)
            .ToLookup(row => row.ActivityType2);
        var current = all[ActivityListData.Current];
        // With current events A to E by opening time, the current tab gets A, B, C. The past tab
        // gets E, D and then the past group, latest opening first.
        return past
            ? [.. current.Skip(MostCurrent).Reverse(), .. all[ActivityListData.Past].Reverse()]
            : [.. current.Take(MostCurrent)];
    }

    private void SwitchActivity(bool past)
    {
        var listed = Listed(past);
        // Nodes and map are emptied together; otherwise SelectActivity would still mark buttons
        // that are gone.
        activityBtns.DestroyChildren();
        buttons.Clear();
        foreach (var activity in listed)
        {
            var button = buttons[activity] = activityBtn.Spawn<Button>(activityBtns);
            button.Node.Require<RawImageLoader>("Icon").AssetName = activity.ActivityIcon;
            button.Node.Require<Image>("Icon").Alpha = activity.IsRunning ? 1 : Faded;
            button.Node.Require<Label>("Title").Text = activity.ActivityName;
            button.Node.Require<Label>("Detail").Text = activity.Countdown ?? activity.Dates;
            button.Node.Find("huangdian")!.Active = SeasonNews.IsLit(activity);
            button.OnClick = _ => SelectActivity(activity);
        }

        // An empty list passes null, which hides the poster and shows the empty notice.
        SelectActivity(listed.FirstOrDefault());
    }

    private void SelectActivity(ActivityListData? activity)
    {
        Chosen = activity;
        poster.Active = activity is not null;
        nothing.Active = activity is null;
        foreach (var (row, button) in buttons)
            button.Selected = row == activity;
        if (activity is not null)
            ShowPoster(activity);
        // Comes last because the listener reads Chosen. It is called for a null choice too, so
        // that the enter button can be hidden.
        choiceChanged?.Invoke();
    }

    private void ShowPoster(ActivityListData activity)
    {
        activityImage.AssetName = activity.ResourcesName;
        (nameText.Text, latinText.Text) = (activity.ActivityName, activity.ActivityEngName);
        datesText.Text = activity.Dates;
        // The later text needs both conditions; an event whose later text is empty keeps its usual
        // one.
        descriptionText.Text = DataTools.IsStoryOver && activity.LaterDesc != "" ? activity.LaterDesc : activity.ActivityDesc;
        calendarLead.Text = CalendarLead.Text;
    }
}
