using Tideward.Map;

namespace Tideward.Harness.Tours;

/// <summary>
/// A player on her way through the story, from the chart. She fights whatever comes next with the automatic fight, plans her way
/// over the maps, and when a stage is too strong for her she fights missions and <see cref="TourGrowth">grows</see> first.
/// </summary>
internal sealed class TourTraveller(TourClock clock, TourHand hand)
{
    private const int Team = 1;

    /// <summary>As a share of the power that the readiness page recommends.</summary>
    private const float EnoughPower = 0.95f;

    /// <summary>After this many battles, the next one is on another day.</summary>
    private const int BattlesADay = 10;
    private const float HoursBetween = 23;

    /// <summary>The minutes that a person takes for talk and pages after a fight, which a tour skips.</summary>
    private const float HoursOfTalk = 2 / 60f;

    /// <summary>A real player who was held up for longer would stop playing.</summary>
    private const int MostMissions = 15, MostLosses = 12;

    /// <summary>If one order fails, the next may work.</summary>
    private const int Orders = 3;

    private const float PageSeconds = 60, BattleSeconds = 700;

    private int battles, missions, losses, allMissions, allLosses;

    /// <summary>The stage at which the player lost most often in this area.</summary>
    private (int Losses, string Stage) hardest;

    /// <summary>Plays until this stage is won.</summary>
    public void TravelTo(int goal)
    {
        using var growth = new TourGrowth(new(clock));
        while (!DataTools.JudgeStageComplate(goal))
        {
            growth.Grow();
            var next = DataTools.GetMaxStage(isComplete: false) ?? throw new TourFailure("the story ends before that stage");
            if (NeedsMissions(next) && BestMission() is { } mission)
            {
                missions++;
                Fight(mission);
                continue;
            }

            Fight(next);
            if (DataTools.JudgeStageComplate(next.ID))
                GoOnFrom(next);
            else if (++losses > MostLosses)
                throw new TourFailure($"{next.StoryTitleNum} {next.Name} was lost {losses} times with {Power} power");
        }
    }

    private void GoOnFrom(StageData won)
    {
        if (losses > hardest.Losses)
            hardest = (losses, won.StoryTitleNum);
        (allMissions, allLosses, missions, losses) = (allMissions + missions, allLosses + losses, 0, 0);
        if (DatasManager.TryGet1<StageData>(won.ProcessID)?.AreaID == won.AreaID)
            return;
        Console.WriteLine(
            $"{DatasManager.Get<AreaData>(won.AreaID)?.Name}: {Clock.Time / 3600:0.0} h, level {DataCenter.Data.User.Level}, "
            + $"power {Power}, {allMissions} missions, {allLosses} lost"
            + (hardest.Losses > 0 ? $", {hardest.Losses} of them at {hardest.Stage}" : ""));
        (allMissions, allLosses, hardest) = (0, 0, default);
    }

    private static int Power => DataTools.CombatEffectivenessValue(Team);

    /// <summary>After a loss the player fights one more before she tries again.</summary>
    private bool NeedsMissions(StageData next) =>
        missions < MostMissions && (Power < EnoughPower * next.GetRecommendedPower() || missions < losses);

    /// <summary>A promotion exam comes first: the levels of the mission lines stop until it is won.</summary>
    private static StageData? BestMission() =>
        DataTools.GetPromotionStage() ?? DataTools.GetAreaStages(0, SceneType.None, normalTask: true).LastOrDefault();

    private void Fight(StageData stage)
    {
        if (stage.MapID != 0)
        {
            Enter(stage, nameof(MapInfoPage));
            new TourSquads(clock, hand, 1 + losses % Orders).Play();
            Until(IsOnChart, PageSeconds, "returnBtn", "failedBtn", "skipBtn", "tapHint", TourSquads.Welcome);
        }
        else
        {
            Enter(stage, nameof(ReadinessPage));
            Until(
                () => Game.battle?.levelController.levelStatus == LevelStatus.Running, PageSeconds, "Btn01", "startButton",
                "skipBtn");
            if (!Battle.IsAutoFight && hand.Fighter is null)
                hand.Hold("btn_autoAttack", 0);
            hand.Strike($"Digit{1 + losses % Orders}", 0);
            clock.Await(
                () => TourValues.PageOf(nameof(BattleEndPage)) is not null ? null : $"{stage.Name} does not end: {WhoStands()}",
                BattleSeconds,
                () => hand.TapAny(["skipBtn"]));
            Until(IsOnChart, PageSeconds, "bgButton", "tapHint", "btn_next", "skipBtn", TourSquads.Welcome);
        }

        new Shortcut(clock).SkipHours(++battles % BattlesADay == 0 ? HoursBetween : HoursOfTalk);
    }

    private static string WhoStands() => string.Join(", ", Game.battle?.unitManager.allUnits.Select(
        unit => $"{unit.ID} at {unit.Position.X:0} {unit.Position.Z:0} with {unit.HPData.HpRatio:0%}") ?? []);

    /// <summary>
    /// Chooses it as the task list does, until its page is open. What the chart has to say meanwhile is put away.
    /// </summary>
    private void Enter(StageData stage, string page) => clock.Await(
        () => TourValues.PageOf(page) is { IsIdle: true } ? null : $"the open pages are [{Tour.OpenPages()}]",
        PageSeconds,
        () =>
        {
            if (OLUIPage.GetUIPage<PromotionNoticePage>() is not null)
                hand.Strike(nameof(Key.Escape), 0);
            else if (IsOnChart() && UICommonData.stageId != stage.ID)
                OLUIPage.GetUIPage<ChapterPage>()!.SwitchToStage(stage);
            hand.TapAny(UICommonData.stageId == stage.ID ? ["Btn00", "startBtn", "skipBtn"] : ["Btn00", "skipBtn"]);
        });

    private static bool IsOnChart() => TourValues.PageOf(nameof(ChapterPage)) is { IsIdle: true } && Pointer.Enabled;

    private void Until(Func<bool> reached, float seconds, params string[] taps) => clock.Await(
        () => reached() ? null : $"the open pages are [{Tour.OpenPages()}]", seconds, () => hand.TapAny(taps));
}
