/*
 * Shows one subject and one of its grades, and starts the exam for them. Each change of the two
 * ends in Choose, which redraws the sheet and works out whether the exam may be sat. OnStep keeps
 * the countdown and the item count current in between, and Fight checks again before it hands over
 * to the page and StageStart. A subject has to be chosen, through Begin, RefreshDay or Chosen,
 * before the first step, as the field is null until then. ExamSubject, ExamGrade and ExamDay draw
 * only what they are told.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.AbilityTest;

/// <summary>The sheet of one subject: its boss is the question. Beside it the grades, and the way into the exam.</summary>
public sealed class AbilityTestDayUI : Component
{
    private const int ClosedText = 15000, StillOpenText = 10060304, LeftText = 15001, NoItemText = 15029, OtherText = 10060310;
    private const float SlideSeconds = 0.25f, SlideWay = 60;
    private const float StampSeconds = 0.16f, StampHeight = 0.8f;
    private const int SheetSound = 309000100;

    private static readonly Color Open = Palette.Buoy, Closed = Color.FromHex(0x7C879F);
    private static readonly Color Grey = Color.FromHex(0xBCC2C6);
    private static readonly Color Missing = Palette.Text;

    [Part] private Box sheet = null!;
    [Part] public Button btn_fight = null!, btn_support = null!;
    [Part("btn_fight")] private GreyButton fight = null!;
    [Part] private Button btn_awardPreview = null!, btn_sos = null!;
    [Part] private ExamSubject[] btn_days = [];
    [Part] private ExamGrade[] toggleTools = [];
    [Part] private ExamDay[] dayTrans = [];
    [Part] private Label timeText = null!, timeCaption = null!, stageNameTxt = null!, english = null!, stageDescTxt = null!;
    [Part] private Label levelText = null!, bossName = null!, fightCountTxt = null!, costNumTxt = null!;
    [Part("sheet")] private Image paper = null!;
    [Part] private Image timeIcon = null!, costImg = null!;
    [Part] private Node cost = null!, stamp = null!, calls = null!;
    [Part("calls/Count")] private Label callsCount = null!;
    [Part] private Node[] notes = [];
    [Part] private EnemyPreviewUI boss = null!;

    private AptitudeTestData subject = null!;
    /// <summary>
    /// Whether the exam raised no objection at the last Choose; it does not say whether the subject
    /// is held today.
    /// </summary>
    private bool isHeld;
    private int grade;
    /// <summary>
    /// Resting place of the sheet, taken once in OnCreate. Slides are measured from it, so one cut
    /// short by another does not shift the sheet for good.
    /// </summary>
    private float sheetPlace;

    public AbilityTestUI Page { get; set; } = null!;

    /// <summary>The tab of what is held today. Null while that is on top.</summary>
    public Node? WayToToday => subject.IsHeldOn(DataTools.GetToday())
        ? null
        : btn_days[Array.FindIndex(DatasManager.Gets<AptitudeTestData>(), each => each.IsHeldOn(DataTools.GetToday()))].Node;

    /// <summary>The row of the subject that the day has put on top.</summary>
    public int Today { get; private set; }

    /// <summary>The row of the subject on top, and the place of the grade.</summary>
    public (int Subject, int Grade) Chosen
    {
        get => (subject.ID, grade);
        // An unknown row keeps the present subject. The grade is taken as given and must be a
        // place in the subject's Bosses.
        set => Choose(DatasManager.Get<AptitudeTestData>(value.Subject) ?? subject, value.Grade);
    }

    private AptitudeTestDescData Boss => BossOf(grade);

    /// <summary>
    /// Built anew on each reading, so it follows the present choice and room.
    /// </summary>
    private ExamReadiness Exam => new(subject, Boss, Page.MakeRoom(Boss));

    /// <summary>The highest that the player can sit, ticket and all.</summary>
    private int BestGrade => Math.Max(0, Array.FindLastIndex(subject.Bosses, boss =>
        DatasManager.Get<AptitudeTestDescData>(boss) is { IsOpen: true } exam && exam.IsWithinReach(ExamReadiness.HasPassed)
        && HasTicket(exam)));

    /// <summary>A new visit begins with an exam that the player can sit, if there is one.</summary>
    public void Begin()
    {
        var held = Array.FindAll(DatasManager.Gets<AptitudeTestData>(), each => each.IsHeldOn(DataTools.GetToday()));
        // Takes the first held subject that passes HasTry, or else the first held at all. At least
        // one has to be held each day, or held[0] throws.
        subject = Array.Find(held, ExamReadiness.HasTry) ?? held[0];
        // BestGrade reads subject, so this comes second. It searches from the highest grade down
        // and gives 0 when none can be sat.
        grade = BestGrade;
        RefreshDay();
    }

    /// <summary>Puts today's subject on top.</summary>
    public void RefreshDay()
    {
        var today = DataTools.GetToday();
        // DayOfWeek counts from Sunday as 0, while the row starts on Monday: place 0 gives 1,
        // Monday, and place 6 gives 7 % 7 = 0, Sunday.
        foreach (var (index, day) in dayTrans.Index())
            day.IsToday = (index + 1) % 7 == (int)today.DayOfWeek;
        var subjects = DatasManager.Gets<AptitudeTestData>();
        // Keeps the subject if it is still held, so a refresh does not throw the player's choice
        // away; otherwise takes the first one held today. The grade stays either way.
        Choose(subject is not null && subject.IsHeldOn(today) ? subject : subjects.First(each => each.IsHeldOn(today)), grade);
        Today = subject!.ID;
    }

    /// <summary>How many are in trouble just now.</summary>
    public void RefreshCalls()
    {
        var waiting = AssistRoomsUI.Calls.Count;
        calls.Active = waiting > 0;
        callsCount.Text = $"{waiting}";
    }

    protected override void OnCreate()
    {
        sheetPlace = sheet.At.X;
        foreach (var (index, tab) in btn_days.Index())
            tab.button.OnClick = _ => SwitchDay(DatasManager.Gets<AptitudeTestData>()[index]);
        foreach (var (index, row) in toggleTools.Index())
            row.button.OnClick = _ => SwitchStage(index);
        btn_support.OnClick = _ => Game.instance.Run(Listen());
        btn_sos.OnClick = _ => Page.Appeal();
        btn_awardPreview.OnClick = _ => OLUIPage.ShowPage<AbilityTestAwardPreviewPage>(
            new AbilityTestAwardPreviewDataStruct(subject, Boss.ID));
    }

    protected override void OnStep()
    {
        var today = DataTools.GetToday();
        var isOpen = subject.IsHeldOn(today);
        var left = today.Date.AddDays(1) - today;
        timeText.Text = isOpen ? GetLanguageString(LeftText, $"{left.Hours:00}", $"{left.Minutes:00}") : "";
        timeCaption.Text = GetLanguageString(isOpen ? StillOpenText : ClosedText);
        timeIcon.Color = isOpen ? Open : Closed;
        // Items can change while the sheet is open, so they are counted on each step. CountCost
        // stands first because && would otherwise skip it, and with it the text, whenever isHeld
        // is false.
        if (cost.Active)
            btn_fight.Interactable = CountCost() && isHeld;
    }

    private AptitudeTestDescData BossOf(int level) => DatasManager.Get<AptitudeTestDescData>(subject.Bosses[level])!;

    /// <summary>
    /// LimitConditionNum holds the item and the amount needed; exams of other condition types need
    /// no ticket.
    /// </summary>
    private static bool HasTicket(AptitudeTestDescData exam) => exam.LimitConditionType != LimitConditionType.ItemTriggered
        || DataTools.GetItemNum(exam.LimitConditionNum[0]) >= exam.LimitConditionNum[1];

    private IEnumerator<Wait> Listen()
    {
        var request = ServerManager.ATGetAssistRecord(false);
        yield return request;
        // The sheet may be gone by the time the answer arrives.
        if (request.IsSuccess() && !IsGone)
            Page.ShowRooms(true);
    }

    private void SwitchDay(AptitudeTestData chosen)
    {
        if (chosen == subject)
            return;
        Choose(chosen, grade);
        Game.Play(SheetSound);
        Tween.To(sheetPlace - SlideWay, sheetPlace, SlideSeconds, x => sheet.At = sheet.At with { X = x })
            .On(this).Eased(Ease.OutCubic).InRealTime();
    }

    private void SwitchStage(int chosen)
    {
        if (chosen == grade)
            return;
        Choose(subject, chosen);
        Game.Play("SE_Story", "Story_Stamp");
        Tween.To(1 + StampHeight, 1, StampSeconds, size => stamp.LocalScale = new(size, size, 1)).On(this).Eased(Ease.InCubic).InRealTime();
    }

    /// <summary>
    /// Subject and grade are stored first, because Boss, BossOf and Exam read them for all that
    /// follows. The level has to be a place in both the subject's Bosses and toggleTools.
    /// </summary>
    private void Choose(AptitudeTestData chosen, int level)
    {
        (subject, grade) = (chosen, level);
        var isOpen = subject.IsHeldOn(DataTools.GetToday());
        // Ids are compared with place + 1, so the table's ids have to run 1, 2, 3 in row order for
        // the right tab and note to be marked.
        foreach (var (index, tab) in btn_days.Index())
            tab.Show(DatasManager.Gets<AptitudeTestData>()[index], isChosen: index + 1 == subject.ID);
        foreach (var (index, row) in toggleTools.Index())
            row.Show(isChosen: index == grade, BossOf(index).IsWithinReach(ExamReadiness.HasPassed));
        foreach (var (index, note) in notes.Index())
            note.Active = index + 1 == subject.ID;

        (stageNameTxt.Text, english.Text, stageDescTxt.Text) = (subject.StageName, subject.Name, subject.StageDesc2);
        (levelText.Text, bossName.Text) = (toggleTools[grade].Title, Boss.BossDesc);
        boss.Fill(DatasManager.Get<MonsterData>(Boss.BossHP[0]));
        paper.Color = isOpen ? Color.White : Grey;

        // A subject with no entry yet counts as 0, and the count shown is capped: 4 of 3 reads 3 /
        // 3.
        var done = DataCenter.Data.protoATPlayer.ATBattleCountDic.GetValueOrDefault(subject.ID);
        fightCountTxt.Text = $"{Math.Min(done, subject.DailyChallenge)} / {subject.DailyChallenge}";
        cost.Active = Boss.LimitConditionType == LimitConditionType.ItemTriggered;
        if (cost.Active)
            costImg.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(Boss.LimitConditionNum[0]) ?? "");
        btn_fight.Price = cost.Active ? Payment.Goods : Payment.None;
        btn_sos.Node.Active = DataCenter.Data.protoATPlayer.PreBossUuid > 0;
        isHeld = Exam.Objection is null;
        fight.Offer(Fight, isHeld);
    }

    /// <summary>Shows what the player has of the item that the boss asks for. Answers whether that is enough.</summary>
    private bool CountCost()
    {
        var (held, needed) = (DataTools.GetItemNum(Boss.LimitConditionNum[0]), Boss.LimitConditionNum[1]);
        var isEnough = HasTicket(Boss);
        costNumTxt.Text = $"{held}/{needed}";
        costNumTxt.Color = isEnough ? Color.White : Missing;
        return isEnough;
    }

    private void Fight()
    {
        // Exam is worked out afresh, as isHeld dates from the last Choose, and an objection is
        // told to the player instead of starting.
        if (Exam.Objection is { } objection)
        {
            UGUITools.Tell(objection);
            return;
        }

        if (cost.Active && !CountCost())
        {
            // Taken before the question is shown, so that the button switches to the grade it
            // names even if the items change meanwhile.
            var (free, name) = (BestGrade, toggleTools[BestGrade].Title);
            UGUITools.ShowGeneralAlter(
                GetLanguageString(NoItemText, DataTools.GetItemName(Boss.LimitConditionNum[0]), name),
                ok: GetLanguageString(OtherText, name), cancel: "", okEvent: _ => SwitchStage(free), refusal: InterfaceSound.Error);
            return;
        }

        // Exam is read inside the innermost callback, so it is built for the choice and room at
        // that moment, after the earlier steps, and not at the click.
        Page.AskBefore(() => StageStart.OfferRoom(() => StageStart.Prepare(Exam)));
    }
}

/// <summary>The tab of a subject, which lies under the sheets.</summary>
public sealed class ExamSubject : Component
{
    private const float Pulled = 10;

    [Part(".")] public Button button = null!;
    [Part(".")] private Image plate = null!;
    [Part(".")] private Box box = null!;
    [Part] private Label number = null!, title = null!, days = null!;

    /// <summary>
    /// Resting place taken in OnCreate. Show works from it, so repeated calls do not push the tab
    /// further each time.
    /// </summary>
    private float place;

    public void Show(AptitudeTestData subject, bool isChosen)
    {
        plate.Sprite = Game.Load<Sprite>($"exam_tab_{subject.ID}{(isChosen ? "_on" : "")}");
        box.At = box.At with { X = isChosen ? place - Pulled : place };
        // The part before the first '・' is the number and the last part the title; a name without
        // the mark shows whole in both.
        var name = subject.StageName.Split('・');
        (number.Text, title.Text, days.Text) = (name[0], name[^1], subject.StageDesc);
        number.Alpha = title.Alpha = days.Alpha = isChosen ? 1 : 0.75f;
    }

    protected override void OnCreate() => place = box.At.X;
}

/// <summary>The row of a grade.</summary>
public sealed class ExamGrade : Component
{
    private const float Pulled = 10;

    private static readonly Color Chosen = Color.White, Other = Color.FromHex(0xF2F5F8), Closed = Color.FromHex(0xBCC2C6);

    [Part(".")] public Button button = null!;
    [Part(".")] private Image plate = null!;
    [Part(".")] private Box box = null!;
    [Part] private Label title = null!;
    [Part] private Node remark = null!, padlock = null!;

    public string Title => title.Text;

    public void Show(bool isChosen, bool isOpen)
    {
        button.Selected = isChosen;
        // Being chosen wins over being closed, so a closed grade that is chosen turns white while
        // its padlock still shows.
        plate.Color = isChosen ? Chosen : isOpen ? Other : Closed;
        remark.Active = isOpen;
        padlock.Active = !isOpen;
        // Measured from the width at creation, so showing a chosen row twice does not widen it
        // twice.
        box.Width = width + (isChosen ? Pulled : 0);
    }

    private float width;

    protected override void OnCreate() => width = box.Width;
}

/// <summary>A day of the week.</summary>
public sealed class ExamDay : Component
{
    private static readonly Color Today = Palette.Buoy, Other = Color.FromHex(0x2A3760);
    private static readonly Color Pale = Color.FromHex(0xC9D3E8);

    [Part(".")] private Image disc = null!;
    [Part] private Label day = null!;

    public bool IsToday
    {
        set => (disc.Color, day.Color) = value ? (Today, Palette.Text) : (Other, Pale);
    }
}
