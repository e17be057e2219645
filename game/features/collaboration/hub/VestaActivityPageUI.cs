/*
 * Draws the map of areas, the badges on the doors and the award panel from data held locally,
 * while asking the server for newer data. RefreshWindow draws what is at hand and then calls
 * Fetch, whose answers each redraw the part they concern. The chosen area is kept in chapterIndex,
 * counted from 0, whereas the stage page, the chapter requests and the data rows count areas from
 * 1, hence the + 1 wherever the two meet. Select changes the index, and OnStep lets the marker
 * follow it. VestaDoor reads the static counts too, so a change to them also changes when that
 * door is lit.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>
/// What the hub tells without a step further: how much energy there is, what the parcels still hold, who is today's boss, and in
/// which rooms something waits.
/// </summary>
public sealed class VestaActivityPageUI : BaseUI
{
    private const int HelpText = 18265, AreaText = 10014111, PoolText = 10013807;
    private const int StillInsideText = 10014114, GoneText = 10014115;
    private const int ClaimText = 10011183, FinishedText = 10011086, TeachableText = 10014113;
    private const int BumpSound = 100080500;
    private const float BumpDelay = 0.3f;
    private const int EventTasks = 1, TaskDone = 1;

    /// <summary>
    /// Plate colours of the areas that are open and of those that are not yet.
    /// </summary>
    private static readonly Color Ashore = Color.FromHex(0x33416B), AtSea = Color.FromHex(0x222C4C);
    private static readonly Color SeaText = Color.FromHex(0x6F7DA6);

    /// <summary>How fast the marker comes nearer to its area, as a share of the way a second.</summary>
    private const float MarkerRate = 10;

    /// <summary>
    /// Public because the page presses it in StepOn.
    /// </summary>
    [Part] public Button Battle = null!;
    [Part] private Button btn_Back1 = null!, btn_tips = null!, PreArea = null!, NextArea = null!, EODL = null!, bossfenxi = null!;
    [Part] private Button Mission = null!, Shop = null!, Technology = null!, Research = null!;
    [Part] private Button Supplies = null!, Repair = null!, Ready = null!, Bridge = null!;
    [Part] private Button[] chapterBtns = [];
    /// <summary>
    /// Matched to chapterBtns by position, so there must be at least one plate for each button.
    /// </summary>
    [Part] private Image[] plates = [];
    [Part] private Node chapterSelect = null!, chapterMaps = null!;
    [Part("Battle/new")] private Node battleDot = null!;
    [Part] private Label lbl_battleTimes = null!, lbl_currenthaveCount = null!, lbl_currentawardpool = null!;
    [Part] private Label lbl_currentAwardName = null!, lbl_awardProgress = null!, lbl_awardCountTxt = null!, lbl_awardState = null!;
    [Part] private ItemFrame award = null!;
    [Part] private Meter awardLeft = null!;
    [Part("Visitors")] private VisitorsInTurn visitors = null!;

    /// <summary>
    /// Counted from 0. RefreshWindow does not reset it, so a refresh keeps the player's area, and
    /// Select never lets it go past the last open one.
    /// </summary>
    private int chapterIndex;

    /// <summary>How many of the guests' tasks wait to be claimed.</summary>
    public static int TasksDone => Model.protoTaskDic.Values.Count(task => task.Status == TaskDone
        && GuestTasks.All.Any(row => row.ID == task.TaskId && row.TaskFunction != GuestTasks.Challenge));

    /// <summary>How many orders in the waiting room are done.</summary>
    public static int OrdersDone => Model.protoVestaTechRoom?.ResearchInfo.Values.Count(order =>
        order.OrderID != TechRoom.NoOrder && TechRoom.GetOrderRemainingTime(order, Model.UTCServerTime) <= TimeSpan.Zero) ?? 0;

    /// <summary>The areas that are repaired, and whose award the player has not taken.</summary>
    public static IEnumerable<VestaAreaRepairData> RepairsDone => AreaRepairs.Unclaimed(
        Model.protoVestaBase, area => Model.protoVestaAreaRepair?.AreaRepairInfo.GetValueOrDefault(area.ID) ?? 0);

    /// <summary>The prizes for stars that wait for her, in all areas.</summary>
    public static IEnumerable<VestaAreaStarsData> StarPrizes =>
        VestaVisit.StarPrizes(area => Model.protoVestaChapterDic.GetValueOrDefault(area));

    /// <summary>How many gifts for her donations wait in the shop.</summary>
    public static int DonationsThanked => DatasManager.Gets<VestaDonationLevelData>().Count(step =>
        step.Point <= AreaRepairs.Donated(Model.protoVestaBase) && Model.protoVestaBase?.ShopAwardFlag.Contains(step.ID) == false);

    /// <summary>How many gifts the visitors have for her.</summary>
    public static int PresentsOfVisitors =>
        DatasManager.Gets<VestaPilotFriendshipData>().Count(stage => GuestPilots.StateOf(stage) == GuestPilots.StageState.Reached);

    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>From 0. The last areas come ashore with the second half of the visit.</summary>
    public static int GetMaxChapterIndex() =>
        EventOpening.GetActivityListData(ActivityType.VestaPhase2)?.ActivityOpen(out _) == true
            ? VestaVisit.Areas - 1
            : VestaVisit.AreasOfFirstHalf - 1;

    /// <summary>The marker glides to the chosen area, and slows down as it comes near.</summary>
    public static void Follow(Node marker, Button area) =>
        marker.Position += (area.Node.Position - marker.Position) * MathF.Min(1, MarkerRate * Clock.Delta);

    /// <summary>The guests come to a stop at our side, as they did when they arrived.</summary>
    public void Bump() => CallDelayEvent(BumpDelay, () => InterfaceSound.Play(BumpSound));

    /// <summary>
    /// Everything that can be drawn from local data comes first and Fetch last, so the page is
    /// filled while the answers are still under way. Each refresh also brings on the next visitor.
    /// </summary>
    public void RefreshWindow()
    {
        RefreshSelectChapter();
        // Puts the marker right on its area. Left to Follow alone, it would have to glide there
        // from wherever it was.
        chapterSelect.Position = chapterBtns[chapterIndex].Node.Position;
        RefreshViewInfo();
        ShowStarPrizes();
        visitors.Next();
        Fetch();
    }

    protected override void OnCreate()
    {
        btn_Back1.OnClick = _ => page!.StepBack();
        btn_tips.OnClick = _ => GuestTexts.Explain(HelpText);
        // The arrows go round within the open areas: if the highest open index is 3, going back
        // from 0 leads to 3, and going on from 3 leads to 0.
        PreArea.OnClick = _ => Select(chapterIndex > 0 ? chapterIndex - 1 : GetMaxChapterIndex());
        NextArea.OnClick = _ => Select(chapterIndex < GetMaxChapterIndex() ? chapterIndex + 1 : 0);
        // Each turn of the loop has its own index, so each handler keeps the number of its own
        // button.
        foreach (var (index, area) in chapterBtns.Index())
            area.OnClick = _ => Select(index);
        Battle.OnClick = _ => OLUIPage.ShowPage<VestaStagePage>(new VestaStagePage.Place(chapterIndex + 1));
        bossfenxi.OnClick = Bridge.OnClick = _ =>
            OLUIPage.ShowPage<VestaStagePage>(new VestaStagePage.Place(chapterIndex + 1, AtBoss: true));
        Supplies.OnClick = EODL.OnClick = _ => OLUIPage.ShowPage<VestaJackpotPage>();
        Research.OnClick = _ => OLUIPage.ShowPage<VestaTechTaskPage>();
        Technology.OnClick = _ => OLUIPage.ShowPage<VestaTalentPage>();
        Ready.OnClick = _ => OLUIPage.ShowPage<VestaBattleRoomPage>();
        Repair.OnClick = _ => OLUIPage.ShowPage<VestaAreaRepairPage>();
        Shop.OnClick = _ => OLUIPage.ShowPage<VestaShopPage>();
        Mission.OnClick = _ => OLUIPage.ShowPage<VestaAchievementPage>();
    }

    protected override void OnStep()
    {
        base.OnStep();
        // Covers a share of the remaining way on each step. At 0.02 seconds a step the share is 10
        // * 0.02 = 0.2, so a distance of 100 shrinks to 80 and then to 64. From 0.1 seconds on the
        // share is capped at 1, and the marker lands on the area instead of shooting past it.
        Follow(chapterSelect, chapterBtns[chapterIndex]);
    }

    /// <summary>
    /// Expects a child "new" under the door, with the labels "Count" and "lbl_hintTxt" in it. The
    /// count decides whether the badge is seen even if isCounted is false, which only leaves the
    /// number blank.
    /// </summary>
    private static void ShowNews(Button door, int count, int hintText, bool isCounted = true)
    {
        var news = door.Node.Find("new")!;
        news.Active = count > 0;
        news.Require<Label>("Count").Text = isCounted ? $"{count}" : "";
        news.Require<Label>("lbl_hintTxt").Text = GetLanguageString(hintText);
    }

    /// <summary>Each panel is filled by its own answer. What is refused leaves its panel as it was.</summary>
    private void Fetch()
    {
        ServerManager.GetProtoVestaBaseInfo().successAction = _ => RefreshViewInfo();
        ServerManager.GetAreaRepairInfo().successAction = _ => ShowNews(Repair, RepairsDone.Count(), ClaimText);
        // One request for each open area, numbered from 1: a highest index of 3 asks for areas 1
        // to 4. Any of the answers redraws all star dots, as StarPrizes spans all areas.
        foreach (var area in Enumerable.Range(1, GetMaxChapterIndex() + 1))
            ServerManager.GetProtoVestaChapterInfo(area).successAction = _ => ShowStarPrizes();
        ServerManager.GetVestaGirlsInfo().successAction = _ => ShowNews(Ready, PresentsOfVisitors, ClaimText);
        // The pool is asked for only if it is not held yet. RefreshAwardInfo reads its entry
        // without a check, so it must not run before the entry is there.
        if (Model.protoGacyaDic.ContainsKey(BikiniGacyaType.VestaLimitedPool))
            RefreshAwardInfo();
        else
            ServerManager.GetCurGacyaInfo(BikiniGacyaType.VestaLimitedPool).successAction = _ => RefreshAwardInfo();
        ServerManager.GetTaskInfoByFunctionView(EventTasks).successAction = _ => RefreshTaskInfo();
        ServerManager.GetProtoVestaTechRoomInfo().successAction = _ => RefreshTechRoomInfo();
        // The count needs both the tech tree and the level of the tech room, and is 0 while either
        // is missing.
        ServerManager.GetTechTreeInfo().successAction = _ =>
            ShowNews(Technology, VestaTalentUI.GetUnlockTalentNum(), TeachableText);
    }

    /// <summary>
    /// The dot on the battle button stands for all areas together, the one on an area button for
    /// that area alone. Prizes count chapters from 1, so button 0 looks for chapter 1.
    /// </summary>
    private void ShowStarPrizes()
    {
        battleDot.Active = StarPrizes.Any();
        foreach (var (index, area) in chapterBtns.Index())
            area.Node.Find("new")!.Active = StarPrizes.Any(prize => prize.Chapter == index + 1);
    }

    /// <summary>
    /// Takes an index from 0. The arrows stay among the open areas by themselves, so the check
    /// matters for a tap on an area that is still closed, which does nothing. The marker needs no
    /// call here, as OnStep picks up the new index.
    /// </summary>
    private void Select(int area)
    {
        if (area > GetMaxChapterIndex())
            return;
        chapterIndex = area;
        RefreshSelectChapter();
    }

    private void RefreshSelectChapter()
    {
        foreach (var (index, area) in chapterBtns.Index())
        {
            // Worked out anew on each redraw, so areas that open with the second half lose their
            // padlock at the next one.
            var isAshore = index <= GetMaxChapterIndex();
            var (number, title) = (area.Node.Require<Label>("lbl_ChapterName"), area.Node.Require<Label>("lbl_ChapterTitle"));
            number.Text = GetLanguageString(AreaText, DataTools.GetChinaeseNummber(index + 1));
            title.Text = VestaStageUI.NameOf(index + 1);
            // Being chosen comes before being open: the chosen area gets the text colour, other
            // open ones white, and closed ones the dim colour.
            number.Color = title.Color = index == chapterIndex ? Palette.Text : isAshore ? Color.White : SeaText;
            plates[index].Color = isAshore ? Ashore : AtSea;
            area.Node.Find("padlock")!.Active = !isAshore;
        }

        // Maps belong to areas by their order among the children, the first to index 0, so
        // reordering them in the prefab would show the wrong map.
        foreach (var (index, map) in chapterMaps.Children.Index())
            map.Active = index == chapterIndex;
    }

    /// <summary>
    /// Runs once with local data and again when the base info arrives, since the donation count is
    /// taken from that info.
    /// </summary>
    private void RefreshViewInfo()
    {
        lbl_battleTimes.Text = $"× {DataTools.GetItemNum(DataTools.GetSystemId("VestaBossTicket"))}";
        ShowNews(Shop, DonationsThanked, ClaimText);
    }

    /// <summary>The finest thing that the parcels on the beach still hold, or did.</summary>
    private void RefreshAwardInfo()
    {
        // Throws if the pool is not in the dictionary, so callers make sure of the entry or wait
        // for the answer first.
        var pool = Model.protoGacyaDic[BikiniGacyaType.VestaLimitedPool];
        var row = DatasManager.Get<GacyaData>(pool.GacyaId)!;
        // ShowItem lists item ids separated by semicolons, and the first one is the prize shown
        // here: "5;7;9" gives 5.
        var finest = int.Parse(row.ShowItem.Split(';')[0]);
        var (left, total) = (VestaJackpotUI.Left(pool, row, finest), DataTools.GetTotalGachaNum(row));
        lbl_currenthaveCount.Text = $"{DataTools.GetItemNum(row.OnceNeed[0])}";
        lbl_currentawardpool.Text = GetLanguageString(PoolText, row.Number);
        lbl_currentAwardName.Text = DatasManager.Get<ItemData>(finest)?.Name ?? "";
        award.ShowGoods(finest);
        lbl_awardState.Text = GetLanguageString(left > 0 ? StillInsideText : GoneText);
        lbl_awardCountTxt.Text = $"{left}";
        // Hides the parent along with the number, so that no empty frame is left once the prize is
        // gone.
        lbl_awardCountTxt.Node.Parent!.Active = left > 0;
        lbl_awardProgress.Text = $"{pool.LeftNum}/{total}";
        // The cast keeps the fraction: 30 parcels of 120 fill the meter to 0.25, where a division
        // of whole numbers would give 0.
        awardLeft.Value = pool.LeftNum / (float)total;
    }

    private void RefreshTaskInfo() => ShowNews(Mission, TasksDone, ClaimText);

    /// <summary>
    /// Whether an order is done depends on the server time at this moment. One that finishes while
    /// the hub is open therefore shows up only with the next answer about the room.
    /// </summary>
    private void RefreshTechRoomInfo() => ShowNews(Research, OrdersDone, FinishedText, isCounted: false);
}
