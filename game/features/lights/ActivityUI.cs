using Tideward.Features.Lottery;
using Tideward.Features.Shop;
using Tideward.Features.Tasks;

namespace Tideward.Features.Lights;

/// <summary>
/// Twelve lamps along a street, which the player lights one after the other, the strings of bulbs with their prizes, and the gifts
/// for the oil. When all bulbs are drawn, some lamps flicker again, and she looks after a few of them a day.
/// </summary>
public sealed class ActivityUI() : LotteryUI(SeasonMissions.Lights, TicketKey, PointsKey)
{
    public const string TicketKey = "雷沃祖之影活动道具", PointsKey = "雷沃祖之影活动点数";

    private const string FreeKey = "九条每日挑战次数";
    private const int FreeText = 10010830;
    private const int ListText = 10010829, FlickerListText = 10010546, AllDrawnText = 10010828;
    private const int EventTab = 2;
    private const float FadeSeconds = 0.2f;

    /// <summary>It takes what the flickering lamps pay.</summary>
    private static readonly SeasonShelf.Stall Stall =
        new(Shop: 21, WelcomeText: 10023704, SoldText: 10023705, TooFewText: 10023706, Keeper: "penny_bust");

    private static readonly ExtraFight Extra = new("九条改版购买挑战次数", AskText: 10011571, AgreeText: 10060106);

    [Part("Content")] private Group content = null!;
    [Part] private Street street = null!;
    [Part] private Node centerPanel = null!, tiaozhancishu = null!;
    [Part] private Label LevelTitleTxt = null!, lbl_battlesurplusTxt = null!, tip = null!;
    [Part] private Button btn_task = null!, btn_shop = null!, btn_Achievement = null!;
    [Part("btn_task/newPoint")] private Node taskPoint = null!;
    [Part("btn_task/newPoint/Count")] private Label taskCount = null!;
    [Part("btn_Achievement/newPoint")] private Node achievementPoint = null!;

    /// <summary>All bulbs of the year are drawn.</summary>
    private bool IsDrawnOut => protoActivity?.IsDrawnOut == true;

    private int ChallengesLeft =>
        Math.Max(0, DataTools.GetSystemId(FreeKey) - (protoActivity?.ActivityMissionDailyCompleteCount ?? 0));

    public override void RefreshData(object? data)
    {
        base.RefreshData(data);
        if (data is int stage)
            street.LightUp(stage);
    }

    /// <summary>Enter lights the lamp at which the player stands.</summary>
    public void LightNext()
    {
        if (pageType == 0)
            street.PressNext();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        street.Chosen = Choose;
        btn_task.OnClick = _ => OLUIPage.ShowPage<DailyTaskPage>(EventTab);
        btn_shop.OnClick = _ => OLUIPage.ShowPage<SeasonStallPage>(Stall);
        btn_Achievement.OnClick = _ => OLUIPage.ShowPage<AchievementPage>(EventTab);
    }

    protected override void RefreshMissions()
    {
        LevelTitleTxt.TextId = IsDrawnOut ? FlickerListText : ListText;
        lbl_battlesurplusTxt.Text = $"{ChallengesLeft}/{DataTools.GetSystemId(FreeKey)}";
        if (protoActivity is { } season)
            street.Show(season, ChallengesLeft > 0 ? DataTools.GetLanguageString(FreeText) : Extra.Price);
    }

    protected override void RefreshCenterPanel()
    {
        base.RefreshCenterPanel();
        var counts = IsDrawnOut && pageType == 0;
        centerPanel.Active = !counts;
        tiaozhancishu.Active = counts;
        var tasks = LotteryNews.TasksDone(protoActivity);
        btn_task.Node.Active = !IsDrawnOut || tasks > 0;
        btn_shop.Node.Active = IsDrawnOut;
        tip.Text = IsDrawnOut ? DataTools.GetLanguageString(AllDrawnText) : "";
        taskPoint.Active = tasks > 0;
        taskCount.Text = $"{tasks}";
        achievementPoint.Active = LotteryNews.AchievementsDone(protoActivity) > 0;
    }

    private void Prepare(ActivityRevozudData mission, StageData stage) => StageStart.Prepare(
        stage, squads => new LightsSortie(stage, squads), isShown => ShowReadyPanel(isShown ? mission : null));

    /// <summary>Beside the readiness page, only the street is left of this one, with the lamp that it is about.</summary>
    private void ShowReadyPanel(ActivityRevozudData? mission)
    {
        if (IsGone)
            return;
        content.Hittable = LevelTitleTxt.Node.Active = mission is null;
        content.FadeTo(mission is null ? 1 : 0, FadeSeconds).InRealTime();
        street.LookAt(mission);
    }

    /// <summary>The fights of a day that cost nothing are followed by some that do, which the player has to agree to.</summary>
    private void Choose(ActivityRevozudData mission)
    {
        if (protoActivity is not { } season || DatasManager.Get<StageData>(season.StageOf(mission)) is not { } stage)
            return;
        if (!season.IsRepeated(mission) || ChallengesLeft > 0)
            Prepare(mission, stage);
        else
            Extra.Offer(() => Prepare(mission, stage));
    }
}
