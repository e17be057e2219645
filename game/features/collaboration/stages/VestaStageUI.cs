/*
 * Shows one area of the harbour at one difficulty and moves between areas and difficulties. The
 * chosen pair is the state that all the drawing starts from; stars, wins and taken prizes are read
 * each time from the chapter records in the data model. So a change sets the pair first and then
 * redraws, and an area without a record is asked of the server before it is shown. The static
 * questions about stars and prizes serve the icons and the prize list as well. Pages that change
 * the records call for a refresh here.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>The wheels of one area at one difficulty, what their stars bring, and the way to the boss of the day.</summary>
public sealed class VestaStageUI : BaseUI
{
    private const int AreaText = 10014111, LockedText = 10014124;
    private const int NameText = 10050421, StoryText = 10050431, LaterAreasText = 18546;

    private const float GlideSeconds = 0.25f;

    private static readonly Color Ashore = Color.FromHex(0x7F8FBC), AtSea = Color.FromHex(0x39456E);
    private static readonly Color AllTaken = Color.FromHex(0x8E8B86);

    [Part] private Button btn_back = null!, btn_nextChapter = null!, btn_backChapter = null!, btn_showAward = null!;
    [Part] private Button limitBossBtn = null!;
    [Part] private Button[] btn_difficultyList = [], chapterBtns = [];
    [Part] private VestaStageIcon[] stageIcons = [];
    [Part] private Vista backgroundParent = null!;
    [Part("Picture")] private Box picture = null!;
    [Part("Controls")] private Group controls = null!;
    [Part("TitleBar/Words/Title")] private Label areaName = null!;
    [Part("TitleBar/Words/Ornament")] private Label areaStages = null!;
    [Part] private Label areaStory = null!, countdownTiemTx = null!;
    [Part] private Label challengeNumText = null!, progressText = null!;
    [Part] private Meter progressImg = null!;
    [Part] private Image leftBottomAwardIcon = null!;
    [Part] private Node chapterSelect = null!, activityTip = null!, awardReady = null!;
    [Part("activityTip/Second")] private Label laterAreas = null!;

    private int chapterID = 1, difficultType = 1;
    /// <summary>
    /// The second that the countdown was last written for, so that the text is not built on each
    /// step.
    /// </summary>
    private int shownSecond;

    /// <summary>The area and its difficulty. A win on a wheel says for itself where it was.</summary>
    public override object? Place
    {
        get => new VestaStagePage.Place(chapterID, difficultType);
        set
        {
            // A page that was opened with a place of its own keeps it; the remembered one is only
            // for a page without.
            if (page!.data is not null)
                return;
            Show((VestaStagePage.Place)value!);
            // The page is drawn at once from the records at hand, and again when the answer for
            // this chapter has come.
            ServerManager.GetProtoVestaChapterInfo(chapterID).successAction = _ => Refresh();
        }
    }

    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>
    /// The index counts from 0, so one more gives both the number of open areas and the highest
    /// chapter that can be shown.
    /// </summary>
    private static int Areas => VestaActivityPageUI.GetMaxChapterIndex() + 1;

    /// <summary>
    /// Null while the model holds no record of the chapter.
    /// </summary>
    private static ProtoVestaChapter? Record(int chapter) => Model.protoVestaChapterDic.GetValueOrDefault(chapter);

    /// <summary>
    /// The names have consecutive text ids: chapter 3 reads 10050421 + 3 - 1 = 10050423.
    /// </summary>
    public static string NameOf(int chapter) => GetLanguageString(NameText + chapter - 1);

    public static int GetStageStarNum(int chapter, int difficulty, int order) =>
        VestaVisit.StarsOf(Record(chapter).MarkOf(difficulty, order));

    public static int GetChapterStarNum(int chapter, int difficulty) => Record(chapter).StarsIn(difficulty);

    public static int GetStageBattleNum(int chapter, int difficulty, int order) => Record(chapter).BattlesToday(difficulty, order);

    /// <summary>
    /// The stage gets the lookup itself and not one record, so it can ask for whichever chapter it
    /// needs.
    /// </summary>
    public static bool CheckBattle(VestaStageData stage) => stage.IsOpen(Record);

    public static IEnumerable<VestaAreaStarsData> AwardsOf(int chapter, int difficulty) =>
        DatasManager.Gets<VestaAreaStarsData>().Where(award => (award.Chapter, award.Class) == (chapter, difficulty));

    /// <summary>
    /// Without a record, or without an entry for the difficulty, the comparison with true fails and
    /// the prize counts as not taken.
    /// </summary>
    public static bool IsTaken(VestaAreaStarsData award) =>
        Record(award.Chapter).At(award.Class)?.RecieveAreaStarAward.Contains(award.ID) == true;

    /// <summary>The name of a difficulty, which is gold while it is chosen.</summary>
    public static void Choose(Button difficulty, bool isChosen)
    {
        difficulty.Selected = isChosen;
        difficulty.Node.Require<Label>("Text").Color = isChosen ? Palette.Text : Color.White;
    }

    /// <summary>Makes room for the readiness page, and brings the wheel into the part that it leaves free.</summary>
    /// <param name="isOpen">Whether that page is.</param>
    /// <param name="stage">None for the boss, who has no wheel.</param>
    public void Frame(bool isOpen, VestaStageData? stage)
    {
        // The readiness page may call back when this one no longer exists.
        if (IsGone)
            return;
        controls.Hittable = !isOpen;
        controls.FadeTo(isOpen ? 0 : 1, GlideSeconds).InRealTime();
        // The page before the battle says it, too.
        areaStory.Node.Active = !isOpen;
        var (from, width) = (picture.At.X, picture.Rect.Width);
        // The middle of a wheel lies at (order - 0.5) / stages of the picture's width: the third
        // of eight at 2.5 / 8 = 0.3125. The picture moves by the distance from there to leftRatio,
        // and back to 0 when the readiness page closes or there is no wheel.
        var to = !isOpen || stage is null ? 0 : width * (ReadinessPage.leftRatio - (stage.Order - 0.5f) / VestaVisit.StagesOfAnArea);
        Tween.To(from, to, GlideSeconds, x => picture.At = picture.At with { X = x }).Eased(Ease.OutCubic).On(picture).InRealTime();
    }

    public void Show(VestaStagePage.Place place)
    {
        (chapterID, difficultType) = (Math.Clamp(place.Chapter, 1, Areas), place.Difficulty);
        activityTip.Active = Areas < VestaVisit.Areas;
        laterAreas.Text = GetLanguageString(LaterAreasText, EventOpening.GetActivityListData(ActivityType.VestaPhase2)?.Dates);
        limitBossBtn.Interactable = BossOfTheDay.Row is not null;
        Refresh();
        // The marker is put straight on its area here; later changes are followed step by step in
        // OnStep.
        chapterSelect.Position = chapterBtns[chapterID - 1].Node.Position;
        // This comes after Refresh, because the roll takes its stars from the freshly drawn icon.
        // Order 3 is the icon at index 2.
        if (place.Won > 0)
            Run(stageIcons[place.Won - 1].Roll());
        if (place.AtBoss)
            ShowLimitBoss();
    }

    private void CountTickets() =>
        challengeNumText.Text = $"× {DataTools.GetItemNum(DataTools.GetSystemId("VestaBossTicket"))}";

    /// <summary>After a battle, a sweep or a prize.</summary>
    public void Refresh()
    {
        RefreshChapter();
        RefreshStage();
        RefreshProgress();
        CountTickets();
    }

    /// <summary>
    /// The ticket count follows each change of items only while the page is enabled; OnDisable
    /// takes the same listener away again.
    /// </summary>
    protected override void OnEnable() => MessageCenter.AddListener(MsgType.ProtoItemChanged, CountTickets);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.ProtoItemChanged, CountTickets);

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => page!.StepBack();
        btn_showAward.OnClick = _ =>
            OLUIPage.ShowPage<VestaStageAwardAlertPage>(new VestaStageAwardAlertPage.Place(chapterID, difficultType));
        limitBossBtn.OnClick = _ => ShowLimitBoss();
        btn_nextChapter.OnClick = _ => Run(ChangeChapter(chapterID + 1));
        btn_backChapter.OnClick = _ => Run(ChangeChapter(chapterID - 1));
        // Buttons count from 0, but chapters and difficulties from 1.
        foreach (var (index, area) in chapterBtns.Index())
            area.OnClick = _ => Run(ChangeChapter(index + 1));
        foreach (var (index, difficulty) in btn_difficultyList.Index())
            difficulty.OnClick = _ => SelectDifficulty(index + 1);
    }

    protected override void OnStep()
    {
        base.OnStep();
        VestaActivityPageUI.Follow(chapterSelect, chapterBtns[chapterID - 1]);
        var now = Model.ServerLocalTime;
        if (now.Second == shownSecond)
            return;
        shownSecond = now.Second;
        // What is left until midnight by the server's clock: at 21:30:15 sharp it reads 02.29.45.
        countdownTiemTx.Text = $"{TimeSpan.FromDays(1) - now.TimeOfDay:hh\\.mm\\.ss}";
    }

    private static void ShowLimitBoss() => OLUIPage.ShowPage<LimiTimeBossPage>();

    /// <summary>
    /// The area stays, so its names and arrows need no redraw.
    /// </summary>
    private void SelectDifficulty(int difficulty)
    {
        difficultType = difficulty;
        RefreshStage();
        RefreshProgress();
    }

    private IEnumerator<Wait> ChangeChapter(int chapter)
    {
        // The arrows ask for the neighbouring number without checking it, so the limits are kept
        // here.
        if (chapter < 1 || chapter > Areas)
            yield break;
        if (Record(chapter) is null)
        {
            // Input stays locked until the request is over, so no other area can be chosen
            // meanwhile; the lock ends with this block.
            using var inputLock = OLUIRoot.LockInput();
            yield return ServerManager.GetProtoVestaChapterInfo(chapter);
        }

        // The chapter changes only after the wait, so until then the page goes on showing the old
        // area with its own record.
        chapterID = chapter;
        Refresh();
    }

    private void RefreshChapter()
    {
        areaName.Text = $"{GetLanguageString(AreaText, DataTools.GetChinaeseNummber(chapterID))}　{NameOf(chapterID)}";
        areaStory.Text = GetLanguageString(StoryText + chapterID - 1);
        btn_nextChapter.Interactable = chapterID < Areas;
        btn_backChapter.Interactable = chapterID > 1;
        foreach (var (index, area) in chapterBtns.Index())
        {
            area.Interactable = index < Areas;
            area.Node.Require<Image>("Dot").Color = index < Areas ? Ashore : AtSea;
        }

        chapterSelect.Require<Label>("Text").Text = $"{chapterID}";
    }

    private void RefreshStage()
    {
        var stages = Array.FindAll(
            DatasManager.Gets<VestaStageData>(), stage => (stage.Chapter, stage.Level) == (chapterID, difficultType));
        // The first stage gives the scenery for the whole area, so each area and difficulty needs
        // at least one row in the table.
        backgroundParent.Biome = DatasManager.Get<StageData>(stages[0].StageID)!.Image;
        // Icons and stages are paired by position, so the order of the table decides which wheel a
        // stage gets.
        foreach (var (icon, stage) in stageIcons.Zip(stages))
        {
            var isOpen = CheckBattle(stage);
            // An entry for the order makes a stage won, however many stars it holds.
            var isWon = Record(chapterID).At(difficultType)?.StarInfo.ContainsKey(stage.Order) == true;
            icon.Show(stage, GetStageStarNum(chapterID, difficultType, stage.Order), isOpen, isWon);
            // The handler is set at each refresh, since the same wheel stands for another stage
            // after a change of area or difficulty.
            icon.button.OnClick = isOpen
                ? _ => OLUIPage.ShowPage<VestaBattleInfoAlertPage>(stage)
                : _ => GuestTexts.Tell(LockedText);
        }

        // The last open stage of the area, such as 2 - 5, or 1 when none is open.
        areaStages.Text = $"{chapterID} - {stages.LastOrDefault(CheckBattle)?.Order ?? 1}";
        foreach (var (index, difficulty) in btn_difficultyList.Index())
            Choose(difficulty, index + 1 == difficultType);
    }

    private void RefreshProgress()
    {
        var (awards, stars) = (AwardsOf(chapterID, difficultType).ToList(), GetChapterStarNum(chapterID, difficultType));
        // The last prize in the list is the goal, so the list must not be empty. 18 stars of 24
        // give 0.75, and more than 24 stay at 1.
        var share = Math.Clamp(stars / (float)awards[^1].Star, 0, 1);
        progressImg.GlideTo(share);
        // The cast cuts the fraction off: 17 of 24 is 0.708 and reads 70%, so 100% appears only
        // when the goal is reached.
        progressText.Text = $"{(int)(share * 100)}%";
        leftBottomAwardIcon.Color = awards.All(IsTaken) ? AllTaken : Palette.Text;
        var waiting = VestaActivityPageUI.StarPrizes.ToList();
        awardReady.Active = waiting.Intersect(awards).Any();
        // An area is marked for a waiting prize at whichever difficulty, a difficulty button only
        // for one in the area shown.
        foreach (var (index, area) in chapterBtns.Index())
            area.Node.Find("new")!.Active = waiting.Exists(prize => prize.Chapter == index + 1);
        foreach (var (index, difficulty) in btn_difficultyList.Index())
            difficulty.Node.Find("new")!.Active = waiting.Exists(prize => (prize.Chapter, prize.Class) == (chapterID, index + 1));
    }
}
