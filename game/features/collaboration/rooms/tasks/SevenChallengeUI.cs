/*
 * Runs the seven-day challenge as a tab of the welfare page. RefreshWindow draws from the task
 * data at hand, asks the server, and draws again when the answer comes. Draw fills the day buttons
 * and calls Select, which lists the tasks of the chosen day; selectDayIndex keeps that day through
 * redraws. A finished task is claimed through GuestTask, a missed one can be paid for through
 * Offer, and both end by asking for a fresh drawing.
 */
using Tideward.Features.Tasks;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>The seven days of the guests: a bookmark of the page that greets the player, while they are here.</summary>
public sealed class SevenChallengeTab() : WelfareTab(RechargeActivePageName.SevenDayChallenge, nameof(SevenChallengeUI))
{
    public override bool IsOpen => EventOpening.GetActivityListData(ActivityType.VestaOverall)?.ActivityOpen(out _) == true;

    public override bool IsLit => DataTools.CheckTaskAward();
}

/// <summary>Every day some tasks more. What was missed can be made up for with diamonds, once its time is over.</summary>
public sealed class SevenChallengeUI : RAUI
{
    private const int TipText = 10050754;
    private const float MarkSeconds = 0.25f;

    [Part] private Node dayBtnParent = null!, taskItems = null!;
    [Part] private Box daySelect = null!;
    [Part] private Label lbl_tipsTxt = null!;
    [Part] private Button btn_AwardInfo = null!;

    private SevenDayButton[] dayBtns = [];
    /// <summary>
    /// Counts from 0 and must stay within dayBtns, because Select uses it as an index.
    /// </summary>
    private int selectDayIndex;

    /// <summary>The days that have begun, from 0.</summary>
    private static int Today =>
        (int)(DataCenter.Data.UTCServerTime - GuestTasks.OpeningAt(DataCenter.Data.UTCServerTime)).TotalDays;

    /// <summary>The chosen day.</summary>
    public override object? Place
    {
        get => selectDayIndex;
        set => Select((int)value!);
    }

    public override void RefreshWindow()
    {
        Draw();
        ServerManager.GetTaskInfoByFunctionView(VestaAchievementPage.Guests).successAction = _ =>
        {
            Draw();
            rechargeActiveUI.RefreshNewPoints();
        };
    }

    /// <summary>
    /// Presses the button of the first ready task in the chosen day; other days are not searched.
    /// </summary>
    public override void StepOn() =>
        taskItems.GetAllBelow<SevenTaskItem>().FirstOrDefault(item => item.IsReady)?.btn_Complete.Press();

    protected override void OnCreate()
    {
        base.OnCreate();
        dayBtns = [.. dayBtnParent.GetAllBelow<SevenDayButton>()];
        // Today can lie outside the seven days. With seven buttons, 9 days gone by picks index 6,
        // and a negative count picks 0.
        selectDayIndex = Math.Clamp(Today, 0, dayBtns.Length - 1);
        btn_AwardInfo.OnClick = _ => OLUIPage.ShowPage<SevenChallengeAwardAlertPage>();
    }

    private void Draw()
    {
        // Days to come are marked as not open but can still be chosen, so their tasks can be read
        // beforehand.
        foreach (var (day, button) in dayBtns.Index())
            button.Show(day, isOpen: day <= Today, () => Select(day));
        Select(selectDayIndex);
    }

    private void Select(int day)
    {
        selectDayIndex = day;
        // A mark still on its way to another day is halted first, or two movements would pull at
        // it.
        Tweens.StopAll(daySelect);
        daySelect.MoveTo(dayBtns[day].Node.Get<Box>()!.At, MarkSeconds).InRealTime();
        var tasks = GuestTasks.OfDay(day);
        // Rows hidden for a day with fewer tasks must be found again here, hence the inactive ones
        // are included.
        foreach (var (place, item) in taskItems.GetAllBelow<SevenTaskItem>(includeInactive: true).Index())
        {
            item.Node.Active = place < tasks.Length;
            // The row gets RefreshWindow of the whole tab as its redraw, so a claim brings new
            // data from the server and also updates the day buttons.
            if (item.Node.Active)
                item.RefreshTaskData(new(tasks[place]), isOpen: day <= Today, rechargeActiveUI.RefreshWindow);
            else
                Log.Error($"七日挑战缺少挑战任务{day + 1}-{place + 1}");
        }

        if (tasks.Length > 0)
        {
            // The first task stands for the whole day, so the tip shows its deadline.
            var deadline = GuestTasks.DeadlineOf(tasks[0], DataCenter.Data.UTCServerTime);
            lbl_tipsTxt.Text = GetLanguageString(TipText, GuestTexts.Day(deadline));
        }
    }
}

/// <summary>A day of the seven, and whether something waits there.</summary>
public sealed class SevenDayButton : Component
{
    [Part(".")] private Button button = null!;
    [Part] private Label lbl_day = null!;
    [Part] private Node complete = null!, receive = null!, NotOpen = null!;

    public void Show(int day, bool isOpen, Action choose)
    {
        // Builds the tasks anew from the server's records at each call, so the marks are as recent
        // as those records.
        List<GuestTask> tasks = [.. GuestTasks.OfDay(day).Select(row => new GuestTask(row))];
        Node.Name = $"Day{day + 1}";
        lbl_day.Text = $"{day + 1:00}";
        // TrueForAll also holds for an empty list, so a day without tasks counts as complete.
        complete.Active = tasks.TrueForAll(task => task.IsTaken);
        receive.Active = tasks.Exists(task => task.IsReady);
        NotOpen.Active = !isOpen;
        button.OnClick = _ => choose();
    }
}

/// <summary>One task of a day.</summary>
public sealed class SevenTaskItem : Component
{
    private const int TooEarlyText = 10014128, QuestionText = 10050756, TitleText = 10014127;
    private const int OkText = 10010047, CancelText = 10010174;

    [Part] public Button btn_Complete = null!;
    [Part] private Label lbl_TaskTitle = null!, lbl_condition = null!, lbl_progress = null!, price = null!;
    [Part] private Meter progessSlider = null!;
    [Part] private Node btn_Received = null!, NotComplete = null!;
    [Part] private Button btn_cost = null!;
    [Part] private BackPackCell[] itemIcon = [];

    public bool IsReady { get; private set; }

    /// <summary>
    /// Sets every mark and both handlers anew, because the same row serves another task when
    /// another day is chosen.
    /// </summary>
    public void RefreshTaskData(GuestTask task, bool isOpen, Action redraw)
    {
        Node.Name = $"Task{task.Row.ID}";
        IsReady = task.IsReady;
        (lbl_TaskTitle.Text, lbl_condition.Text) = (task.Row.TaskName, task.Row.TaskDesc);
        lbl_progress.Text = $"{task.Process}/{task.Row.CompleteValue}";
        // The cast comes before the division, or whole numbers would drop the fraction: 3 of 4
        // gives 0.75. Process is capped at CompleteValue, so the bar does not run past its end.
        progessSlider.Value = (float)task.Process / task.Row.CompleteValue;
        GuestAwards.Fill(itemIcon, task.Row.TaskReward, task.IsTaken);
        btn_Received.Active = task.IsTaken;
        btn_Complete.Node.Active = task.IsReady;
        // Stays hidden for a day that has not begun, even though its tasks are listed.
        NotComplete.Active = isOpen && !task.IsReady && !task.IsTaken;
        price.SetNumber(task.Row.Diamond);
        // The award page and the redraw come only after the server has accepted the claim; a
        // refused one leaves the row as it is.
        btn_Complete.OnClick = _ => Run(task.Claim(() =>
        {
            OLUIPage.ShowPage<AwardAlertPage>();
            redraw();
        }));
        btn_cost.OnClick = _ => Offer(task.Row, redraw);
    }

    /// <summary>
    /// Passes three gates in turn: the deadline, the diamonds, and the player's consent. The
    /// request goes out from the ok button alone.
    /// </summary>
    private void Offer(TaskData task, Action redraw)
    {
        var deadline = GuestTasks.DeadlineOf(task, DataCenter.Data.UTCServerTime);
        // At the very moment of the deadline the offer already stands, since the test is a strict
        // less-than.
        if (DataCenter.Data.UTCServerTime < deadline)
        {
            UGUITools.Tell(TooEarlyText, GuestTexts.Day(deadline));
            return;
        }

        if (!CurrencyExchangeAlert.ChecCrystal(task.Diamond))
            return;

        UGUITools.ShowGeneralAlter(
            GetLanguageString(QuestionText, task.Diamond),
            title: GetLanguageString(TitleText),
            ok: GetLanguageString(OkText),
            cancel: GetLanguageString(CancelText),
            okEvent: _ => ServerManager.DiamondCompleteTask(task.TaskGroup, task.ID).successAction = _ => redraw());
    }
}
