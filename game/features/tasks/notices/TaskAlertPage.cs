namespace Tideward.Features.Tasks;

/// <summary>
/// Small notices of tasks that have progressed, one after another. They lie over the page without being in its way.
/// </summary>
public sealed class TaskAlertPage : OLUIPage<TaskAlertPageUI>
{
    public TaskAlertPage()
        : base(UIType.Fixed, UIMode.DoNothing, UICollider.None)
    {
        uiPath = "Prefabs/UI/TaskAlertPageUI/TaskAlertPageUI";
        isFake = true;
    }
}

/// <summary>The notice that is shown, and those that wait.</summary>
public sealed class TaskAlertPageUI : BaseUI
{
    private const int DoneSound = 100330000;
    private const string ShowState = "taskInfo";

    /// <summary>A notice that was in sight for so long has been read.</summary>
    private const float ReadSeconds = 1;

    private readonly Queue<TaskEntry> items = [];

    [Part] private Node taskInfoItem = null!, completed = null!;
    [Part] private BackPackCell awardItem = null!;
    [Part] private Label lbl_NameTxt = null!, progressTxt = null!;
    [Part] private Meter slider = null!;
    [Part] private Button m_button = null!;

    private Routine? showing;
    private TaskEntry? unread;
    private float shownAt;

    public override void RefreshData(object? data)
    {
        foreach (var task in data as List<TaskEntry> ?? [])
            items.Enqueue(task);
        if (showing is null or { IsDone: true })
            showing = Run(ShowAll());
    }

    /// <summary>At a bad moment, such as on another page, the notices make way. What she hasn't read comes again.</summary>
    protected override void OnStep()
    {
        base.OnStep();
        if (TaskNotices.IsGoodMoment() || !taskInfoItem.Active)
            return;
        if (unread is not null && Clock.RealTime - shownAt < ReadSeconds)
            TaskNotices.TellAgain([unread]);
        TaskNotices.TellAgain(items);
        items.Clear();
        showing?.Stop();
        taskInfoItem.Active = false;
        OLUIPage.ClosePage(page);
    }

    private IEnumerator<Wait> ShowAll()
    {
        while (items.TryDequeue(out var task))
        {
            Display(task);
            (unread, shownAt) = (task, Clock.RealTime);
            taskInfoItem.Active = true;
            yield return Wait.For(ViewMotion.Play(ShowState, taskInfoItem));
            taskInfoItem.Active = false;
        }

        OLUIPage.ClosePage(page);
    }

    private void Display(TaskEntry task)
    {
        var isDone = task.State == RewardGetState.Completed;
        if (isDone)
            Game.Play(DoneSound);
        awardItem.ShowDropItem(task.Reward[0].Id, task.Reward[0].Count, showTips: false);
        lbl_NameTxt.Text = task.Title;
        progressTxt.Text = $"{task.Done} / {task.Target}";
        slider.Value = (float)(task.Done - 1) / task.Target;
        slider.GlideTo((float)task.Done / task.Target);
        completed.Active = isDone;
        m_button.OnClick = _ =>
        {
            unread = null;
            OLUIPage.ShowPage<DailyTaskPage>(task.Tab);
        };
    }
}
