/*
 * Fills one list with the tasks of the day, the week or the running event, and lets the player
 * claim a reward or go where the work is done. RefreshData picks a tab, and the toggle's action,
 * SwitchTypeUI, fills the list for it. From then on OnStep lets Look compare the shown entries
 * with the model and refill when they differ. The flag isTearing holds that back while a reward is
 * fetched and shown, until Fill, handed on through closeBack, clears it.
 */
namespace Tideward.Features.Tasks;

/// <summary>The tickets of one list, and beside them the pilot who has written the first open one.</summary>
public sealed class DailyTaskUI : BaseUI
{
    /// <summary>
    /// These are the positions of the toggles and of newPoints as well as the values of
    /// TaskEntry.Tab, so all of them must keep the same order.
    /// </summary>
    public const int DayTab = 0, WeekTab = 1, SeasonTab = 2;

    private const int NewDayText = 10021211, NewWeekText = 10021212, WeekLineText = 10021213, DayLineText = 10021214;
    private const int Mio = 12, Sable = 13;
    private const float CellsPerSecond = 10, LookSeconds = 0.25f;

    [Part] public Button btn_Back = null!, btn_all = null!;
    [Part] private ToggleTools toggleTools = null!;
    [Part] private Node[] newPoints = [];
    [Part("toggleTools/season")] private Node seasonTab = null!;
    [Part("Backs/season")] private Node seasonBack = null!;
    [Part] private LoopList loopList = null!;
    [Part] private Label resetCaption = null!, timeTxt = null!;
    [Part] private PilotAtHome pilot = null!;

    /// <summary>A reward is being fetched and shown. Meanwhile its ticket stays where it is.</summary>
    private bool isTearing;

    private float sinceLook;

    /// <summary>
    /// A negative index from the toggles counts as the day tab.
    /// </summary>
    public int pageType => Math.Max(toggleTools.CurrentIndex, DayTab);

    private static DataCenter_Data Model => DataCenter.Data;

    public override void RefreshData(object? data)
    {
        seasonTab.Active = seasonBack.Active = SeasonTasks().Any();
        // Without a number the current tab stays. The season tab gives way to the day when the
        // event has no tasks, since its toggle is hidden then.
        var tab = data as int? ?? pageType;
        toggleTools.Click(tab == SeasonTab && !seasonTab.Active ? DayTab : tab, force: true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_all.OnClick = _ => Run(TakeAll());
        toggleTools.SetAction(_ => SwitchTypeUI());
        loopList.DataChangeCallback = (cell, task) => cell.Get<TaskTicket>()!.Show((TaskEntry)task, Choose);
    }

    protected override void OnStep()
    {
        base.OnStep();
        sinceLook += Clock.RealDelta;
        if (sinceLook > LookSeconds)
            Look();
    }

    protected override void OnDisable() => isTearing = false;

    /// <summary>The clock brings new tasks, and finishes some.</summary>
    private void Look()
    {
        sinceLook = 0;
        var now = Model.ServerLocalTime;
        // The week ends at the midnight before Monday. Sunday is 0 in DayOfWeek, so adding 6
        // modulo 7 makes Monday 0 and Sunday 6: on a Wednesday (3) that gives 2, and 7 - 2 = 5
        // days lead to Monday. The other tabs count to the next midnight.
        var end = pageType == WeekTab ? now.Date.AddDays(7 - ((int)now.DayOfWeek + 6) % 7) : now.Date.AddDays(1);
        timeTxt.Text = TaskTimes.Left(end - now);
        if (isTearing || loopList.GetAnimPlaying())
            return;
        if (IsOutdated())
            Fill();
        else
            ShowReady();
    }

    /// <summary>Tasks that the player can work on come before those that wait for the clock.</summary>
    private static IOrderedEnumerable<TaskEntry> DayTasks() =>
        Model.protoAreaDailyMission.Values
            .OrderBy(task => task.RewardState == RewardGetState.Uncompleted ? task.MissionNo : -task.MissionNo)
            .Select(TaskEntry.Of).OfType<TaskEntry>()
            .OrderBy(task => task.Rank).ThenBy(task => task.Door is null);

    /// <summary>
    /// Sorting is stable, so within one rank the tasks stay in the order of their days.
    /// </summary>
    private static IOrderedEnumerable<TaskEntry> WeekTasks() =>
        Model.protoWeeklyMission.Values.OrderBy(task => task.Day)
            .Select(TaskEntry.Of)
            .OfType<TaskEntry>()
            .OrderBy(task => task.Rank);

    private static IOrderedEnumerable<TaskEntry> SeasonTasks() => (EventTasks.Present?.Tasks ?? []).OrderBy(task => task.Rank);

    /// <summary>Null when no reward waits, on whichever tab.</summary>
    private static TaskEntry? FirstReady() =>
        DayTasks().Concat(WeekTasks()).Concat(SeasonTasks()).FirstOrDefault(task => task.State == RewardGetState.Completed);

    private List<TaskEntry> Tasks() => [.. pageType switch
    {
        SeasonTab => SeasonTasks(),
        WeekTab => WeekTasks(),
        _ => DayTasks(),
    }];

    /// <summary>
    /// The order counts too, so a task that only changes its place also causes a refill. Before the
    /// first Fill there is no list to compare, and the answer is false.
    /// </summary>
    private bool IsOutdated() => loopList.data is List<TaskEntry> shown
        && !shown.Select(task => (task.Id, task.Done, task.State))
            .SequenceEqual(Tasks().Select(task => (task.Id, task.Done, task.State)));

    private void SwitchTypeUI()
    {
        resetCaption.TextId = pageType == WeekTab ? NewWeekText : NewDayText;
        Fill();
        // Sets the countdown at once instead of up to a quarter of a second later, and before the
        // cells begin to move, as Look stops early during their animation.
        Look();
        loopList.ResetPosition();
        loopList.PlayCellShowAnim(CellsPerSecond);
    }

    private void Fill()
    {
        isTearing = false;
        var tasks = Tasks();
        loopList.data = tasks;
        ShowReady();

        // A pilot who is not aboard yet cannot speak.
        if (tasks.Find(task => task.Wish is { DailyMissionRole: var role } && Model.Girls.ContainsKey(role))?.Wish is { } wish)
            pilot.Show(wish.DailyMissionRole, wish.Room, wish.Line);
        else if (pageType == SeasonTab && EventTasks.Present?.Speaker is var (asking, room, words))
            pilot.Show(asking, room, words);
        else if (pageType == WeekTab)
            pilot.Show(Sable, "room_bridge", DataTools.GetLanguageString(WeekLineText));
        else
            pilot.Show(Mio, "room_radio", DataTools.GetLanguageString(DayLineText));
    }

    /// <summary>What waits on any tab, also on one that is not open.</summary>
    private void ShowReady()
    {
        btn_all.Node.Active = FirstReady() is not null;
        newPoints[DayTab].Active = DataTools.JudgeAreaDailyMission();
        newPoints[WeekTab].Active = DataTools.JudgeWeeklyMissionNew();
        newPoints[SeasonTab].Active = DataTools.JudgeActivityDailyMissionNew();
    }

    private void Choose(TaskTicket ticket, TaskEntry task)
    {
        if (task.State == RewardGetState.Completed)
            Run(Claim(ticket, task));
        else if (task.Door is { } door)
            GoToComplete(door, task.Mission);
    }

    private IEnumerator<Wait> Claim(TaskTicket ticket, TaskEntry task)
    {
        var isTaken = false;
        isTearing = true;
        // The callback runs once the server has agreed, before the stub falls. If the request
        // fails it never runs, and isTaken stays false.
        yield return Wait.For(ticket.Claim(task, loopList, Fill, () =>
        {
            isTaken = true;
            Forget(task);
        }));
        // A refused claim frees the list here. After a successful one the flag stays set until
        // Fill, but if Fill or OnDisable has already cleared it, this must not set it again.
        isTearing &= isTaken;
    }

    private static void GoToComplete(ButtonOpenType door, StageData? mission)
    {
        if (mission is not null)
            SortieDoor.OpenAt(mission);
        else
            Doors.Open(door);
    }

    /// <summary>What is claimed needs no announcement any more.</summary>
    private void Forget(TaskEntry task)
    {
        // Only the list of the open tab is searched, so a task of the other list with the same Id
        // keeps its notice.
        Model.changedDailyMissions.RemoveAll(changed => pageType == DayTab && changed.Id == task.Id);
        Model.changedWeeklyMissions.RemoveAll(changed => pageType == WeekTab && changed.Id == task.Id);
    }

    private IEnumerator<Wait> TakeAll()
    {
        isTearing = true;
        // Each call looks for the first ready task afresh, across all tabs, and gives null when
        // none is left.
        yield return Wait.For(ClaimAll.Run(() => FirstReady()?.Claim()));
        // With nothing to show, no award page will open whose closing could call Fill, so the flag
        // is released at once.
        isTearing = Model.protoView.Count > 0;
        if (!isTearing)
            yield break;
        AwardAlertPage.closeBack = () => TaskTicket.CloseUp(loopList, Fill);
        OLUIPage.ShowPage<AwardAlertPage>();
    }
}
