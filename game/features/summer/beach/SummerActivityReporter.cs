/*
 * Shows the reporter's ten days on two sheets of five, with the tasks and prize of the current
 * day. Everything is worked out from Records, sorted by id, whose first entry stands for the state
 * of the whole day. Show accepts waiting tasks, opens the sheet of the current day and fills the
 * panel; Accept and Claim call it again once the server has agreed. ShowPage changes only the
 * sheet and its photos, and OnLateStep moves the reporter towards the box that RefreList left in
 * today.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>
/// The reporter on her round: ten days, ten photos on a line. The tasks of a new day are accepted as soon as she is visited, and
/// each day that is done hangs up its photo.
/// </summary>
public sealed class SummerActivityReporter : BaseUI
{
    private const int WaitingText = 10010870, UnderWayText = 10010871, TakenText = 10010566, ClaimText = 10010597;
    private const int DaysOnPage = 5, Days = 10;
    private const float WalkSpeed = 160;
    private const int PhotoSound = 309002200;

    [Part] public Button ReturnButton = null!;
    [Part] private Button nextPage = null!, upPage = null!, GetAwardBtn = null!;
    [Part] private Label awardText = null!, lbl_SumProgress = null!, speech = null!;
    [Part] private BackPackCell award1 = null!, award2 = null!;
    [Part] private Node points = null!, taskItems = null!, extras = null!;
    [Part] private Box pilot = null!;

    private SummerActivityUI summerActivityUI = null!;
    /// <summary>
    /// The box of the current day, null until a sheet with that day has been laid out. It is kept
    /// when the other sheet is opened, where the reporter herself is hidden.
    /// </summary>
    private Box? today;
    private int pageage;

    /// <summary>The sheet that lies open, from 0.</summary>
    public override object? Place
    {
        // Null while this part is hidden, which tells it apart from sheet 0. Setting it goes
        // through ShowPage, so the records and summerActivityUI must be there already.
        get => Node.Active ? pageage : null;
        set => ShowPage((int)value!);
    }

    /// <summary>Whether a day's photo waits to be fetched.</summary>
    public static bool IsPhotoReady => Records is [{ FirstState: RookieTaskState.Completed }, ..];

    /// <summary>
    /// The dictionary promises no order, so the records are sorted at each read to make the first
    /// one the same everywhere.
    /// </summary>
    private static List<ProtoBikiniBackground> Records =>
        [.. DataCenter.Data.protoBikiniBackgrounds.Values.OrderBy(record => record.Id)];

    private static int CurrentDay => RowOf(Records[0]).BikiniTaskID;

    public void Show(SummerActivityUI summerActivityUI)
    {
        // Has to be stored before the other Show runs, because ShowPage turns the background
        // through it.
        this.summerActivityUI = summerActivityUI;
        Show();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ReturnButton.OnClick = _ =>
        {
            Node.Active = false;
            summerActivityUI.ShowPlay();
        };
        nextPage.OnClick = _ => ShowPage(1);
        upPage.OnClick = _ => ShowPage(0);
        GetAwardBtn.OnClick = _ => Run(Claim());
    }

    /// <summary>The reporter walks to the photo of the day.</summary>
    protected override void OnLateStep()
    {
        if (today is null)
            return;
        // The target is brought into the space of the reporter's parent, where her own position is
        // measured. With 100 to go and a frame of 0.02 seconds she moves 3.2; once less than that
        // is left she moves just the rest, and so does not overshoot.
        var way = pilot.Node.Parent!.Get<Box>()!.ScreenToLocal(today.ScreenRect.Center).X - pilot.At.X;
        pilot.At += new Vector2(Math.Clamp(way, -WalkSpeed * Clock.RealDelta, WalkSpeed * Clock.RealDelta), 0);
    }

    private static BikiniBackgroundData RowOf(ProtoBikiniBackground record) => DatasManager.Get<BikiniBackgroundData>(record.Id)!;

    /// <summary>The row that has the day's prize.</summary>
    private static BikiniBackgroundData? RewardOf(int day) =>
        Array.Find(DatasManager.Gets<BikiniBackgroundData>(), row => row.BikiniTaskID == day && row.BikiniTaskTarget.Length > 0);

    private void Show()
    {
        Node.Active = true;
        // Accept runs beside this call, so the sheet appears at once with the old state and is
        // filled again when the tasks are accepted.
        if (Records[0].FirstState == RookieTaskState.WaitAccept)
            Run(Accept());
        // Day 5 still opens the first sheet, day 6 the second.
        ShowPage(CurrentDay > DaysOnPage ? 1 : 0);
        RefreInfoPanel();
    }

    private IEnumerator<Wait> Accept()
    {
        var accept = ServerManager.AcceptBikiniBackGroundTask();
        yield return accept;
        if (accept.IsSuccess())
            Show();
    }

    private IEnumerator<Wait> Claim()
    {
        var claim = ServerManager.GetBikiniBackGroundTaskIDReward();
        yield return claim;
        if (!claim.IsSuccess())
            yield break;
        Game.Play(PhotoSound);
        // The photo is put in front of the awards on the client, so that the award page shows it
        // first.
        DataCenter.Data.protoView.Insert(0, new ProtoViewItem { Id = SummerLine.Photo, Num = 1 });
        OLUIPage.ShowPage<AwardAlertPage>();
        // The claim has changed the state of the day, so photo, progress, speech and button are
        // all worked out again.
        Show();
    }

    private void ShowPage(int page)
    {
        pageage = page;
        summerActivityUI.summerActivityBackground.LookAt(SummerActivityBackground.Type.Reporter, page);
        nextPage.Node.Active = page == 0;
        upPage.Node.Active = page == 1;
        RefreList();
    }

    private void RefreList()
    {
        // A day whose prize was taken is over, as are those before the current one.
        var done = Records[0].FirstState == RookieTaskState.Received ? CurrentDay : CurrentDay - 1;
        foreach (var (place, point) in points.GetAllBelow<ReportDay>(includeInactive: true).Index())
        {
            // The same five places serve both sheets: place 2 is day 3 on sheet 0 and day 8 on
            // sheet 1.
            var day = pageage * DaysOnPage + place + 1;
            point.Show(day, RewardOf(day), isDone: day <= done, isToday: day == CurrentDay);
            if (day == CurrentDay)
                today = point.Node.Get<Box>()!;
        }

        // She stands only on the sheet with the current day: days 1 to 5 on sheet 0, 6 to 10 on
        // sheet 1.
        pilot.Node.Active = CurrentDay > pageage * DaysOnPage && CurrentDay <= (pageage + 1) * DaysOnPage;
    }

    private void RefreInfoPanel()
    {
        var (state, reward) = (Records[0].FirstState, RewardOf(CurrentDay));
        lbl_SumProgress.Text = $"{(state == RookieTaskState.Received ? CurrentDay : CurrentDay - 1)}/{Days}";
        // Once the prize was taken she reports on the day; until then she talks about what is to
        // be done. Both texts come from the row with the prize.
        speech.Text = state == RookieTaskState.Received ? reward?.Report ?? "" : reward?.Talk ?? "";
        GetAwardBtn.Interactable = state == RookieTaskState.Completed;
        awardText.Text = GetLanguageString(state switch
        {
            RookieTaskState.WaitAccept => WaitingText,
            RookieTaskState.Progress => UnderWayText,
            RookieTaskState.Received => TakenText,
            _ => ClaimText,
        });
        award1.ShowDropItem(SummerLine.Photo);
        if (reward is not null)
        {
            // The list starts with the id and number of the first prize. Any further ones go to
            // extras, where Skip(1) keeps the first from being shown twice.
            award2.ShowDropItem(reward.BikiniTaskTarget[0], reward.BikiniTaskTarget[1]);
            BackPackCell.Fill(extras, award2, [.. Goods.In(reward.BikiniTaskTarget).Skip(1)]);
        }

        foreach (var (place, item) in taskItems.GetAllBelow<ReportTask>(includeInactive: true).Index())
            item.Show(Records.ElementAtOrDefault(place));
    }
}

/// <summary>A day on the reporter's line: its photo, or the prize that waits there.</summary>
public sealed class ReportDay : Component
{
    [Part] private Node photo = null!, award = null!, today = null!;
    [Part] private RawImageLoader icon = null!;
    [Part] private Label number = null!, caption = null!;

    public void Show(int day, BikiniBackgroundData? reward, bool isDone, bool isToday)
    {
        number.Text = $"{day}";
        caption.Text = reward?.Name ?? "";
        photo.Active = isDone;
        // Photo and prize never show together, and a day without a prize row shows no prize at
        // all.
        award.Active = !isDone && reward is not null;
        today.Active = isToday;
        if (reward is not null)
            icon.AssetName = DatasManager.GetIcon(reward.BikiniTaskTarget[0]) ?? "";
    }
}

/// <summary>One thing that the day asks for.</summary>
public sealed class ReportTask : Component
{
    private const int DoneText = 10011086, UnderWayText = 10010871;

    private static readonly Color Done = Palette.Enough, UnderWay = Palette.TextSoft;

    [Part] private Label lbl_TaskNameTxt = null!, lbl_progressTxt = null!, state = null!;
    [Part] private Meter Slider = null!;

    public void Show(ProtoBikiniBackground? record)
    {
        Node.Active = record is not null;
        if (record is null || DatasManager.Get<BikiniBackgroundData>(record.Id) is not { } row)
            return;
        lbl_TaskNameTxt.Text = row.BikiniTaskDesc;
        lbl_progressTxt.Text = $"{record.Process}/{row.BikiniTaskPara}";
        // Without the cast the division would be one of whole numbers: 3 of 4 would give 0 and not
        // 0.75.
        Slider.Value = (float)record.Process / row.BikiniTaskPara;
        // Any state but Uncompleted counts as done, whether or not a reward was fetched.
        var isDone = record.SecondState != RewardGetState.Uncompleted;
        state.Text = GetLanguageString(isDone ? DoneText : UnderWayText);
        state.Color = isDone ? Done : UnderWay;
    }
}
