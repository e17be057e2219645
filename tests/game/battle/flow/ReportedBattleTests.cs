/*
 * Fights battles with the logged-in player's own pilots and checks what is reported to the server,
 * what is stored, and which pages follow. The constructor logs in and picks stage 1. Launch then
 * starts a battle on an endless script and returns once the level is running, so a battle ends
 * only when a test gives up, fells the pilots or sets the status itself. One test compares the
 * requests that the different sorties build from an Outcome, without sending them.
 */
using Tideward.Features.AbilityTest;
using Tideward.Features.Collaboration;
using Tideward.Features.SpringFestival;
using Tideward.Features.TalentTower;

namespace Tideward.Tests.Battles;

/// <summary>Battles of the player's own pilots, which the server knows of.</summary>
public sealed class ReportedBattleTests : OnlineTest
{
    private readonly StageData stage;

    public ReportedBattleTests()
    {
        LogIn();
        stage = DatasManager.Get<StageData>(1)!;
    }

    private static LevelController Level => Battle.instance.levelController;

    /// <summary>
    /// The answers are the alert's two buttons, retry and leave. Null stands for closing the alert
    /// by stepping back, which must count as a retry.
    /// </summary>
    [Theory]
    [InlineData("再試一次")]
    [InlineData("離開")]
    [InlineData(null)]
    public void A_refused_report_asks_and_only_who_wants_to_leave_loses_it(string? answer)
    {
        Launch();
        // Ends the battle on the server ahead of time, so that the report sent by GiveUp is
        // refused and the alert comes up.
        Do(ServerManager.BattleEnd(false, 0, [], 0, 0, 0, 0, 0));
        Battle.instance.battleUI.GiveUp(isFallBack: false);
        Until(() => OLUIPage.allPages.OfType<GeneralAlertPage>().Any(), seconds: 20);
        TakeErrors();

        var retries = answer != "離開";
        // Opens the battle on the server again, so that the repeated report has something to end
        // and the result page can follow.
        if (retries)
            Do(Battle.instance.sortie.Begin()!);
        if (answer is null)
            OLUIPage.GetLastPage()!.StepBack();
        else
            AnswerAlert(answer);
        Until(() => !Battle.HasInstance);
        Seconds(5);
        Assert.Equal(retries, OLUIPage.allPages.OfType<BattleEndPage>().Any());
        Assert.Equal(!retries, OLUIPage.allPages.OfType<ChapterPage>().Any());
        Assert.False(OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)));
    }

    [Fact]
    public void Each_way_of_fighting_has_its_own_report_and_only_ranked_ones_tell_the_figures_of_a_loss()
    {
        Launch();
        Seconds(5);
        // Stops the clock, so that the time read into seconds stays the time of the battle.
        Battle.instance.battleStatistic.Stop();
        var lost = Outcome.Of(Battle.instance, isWon: false);
        var seconds = (int)lost.Statistic!.Time;
        // Made-up figures with known results: the highest single damage is 50 and the total is 100
        // + 200 = 300. They are what the last assertion in the loop looks for.
        lost = lost with { Statistic = new() { Time = seconds, MaximumDamages = [30, 50], TotalDamagesByGirl = [100, 200] } };
        var won = lost with { IsWon = true };
        Assert.True(seconds > 0);

        var team = Squads.Of(1);
        var line = new DailyStageData { OpenTime = 3 };
        var test = new AbilityTestSortie(stage, team, group: 1, mode: 0);
        var help = new AssistanceSortie(stage, team, new ATBossView { Id = 7 });
        var tower = new TalentSortie(stage, team, tower: 1, difficulty: 1, tier: 1);
        (Sortie Sortie, Outcome Outcome, OperationCode Code, int Seconds, bool HasPilots, int Event)[] cases =
        [
            (new StageSortie(stage, team), won, OperationCode.BattleEnd, seconds, true, 0),
            (new WeekdaySortie(stage, team, line), lost, OperationCode.BattleEnd, 0, true, 3),
            (new FestivalSortie(stage, team, tier: 1), lost, OperationCode.TowerBattleEnd, 0, true, 0),
            (tower, lost, OperationCode.TalentTowerBattleEnd, seconds, true, 0),
            (tower, lost with { IsRetreat = true }, OperationCode.TalentTowerBattleEnd, seconds, false, 0),
            (new VestaSortie(new(), stage, team), lost, OperationCode.VestaBattleEnd, seconds, false, 0),
            (new VestaBossSortie(stage, team, 1, 1), won, OperationCode.VestaBossBattleEnd, seconds, false, 0),
            (test, won, OperationCode.ATChallengeBattleEnd, 0, false, 0),
            (help, won, OperationCode.ATAssistBattleEnd, 0, false, 0),
        ];
        // Each case names the sortie, its outcome, and then the expected code, time, presence of
        // pilots and event number. The weekday sortie's 3 is the OpenTime of its line. The tower
        // appears twice, because a retreat must leave the pilots out.
        foreach (var (sortie, outcome, code, time, hasPilots, @event) in cases)
        {
            var sent = sortie.Report(outcome)!.request;
            // An assist battle never sets the win flag, even for a win. A missing I32_6 is read as
            // 0.
            Assert.Equal(
                (code, code != OperationCode.ATAssistBattleEnd && outcome.IsWon, time, hasPilots, @event),
                (sent.OpCode, sent.Bool_1, sent.I32_5, sent.GirlsStatus?.Count > 0, sent.I32_6 ?? 0));
            // Figures go along with a win or with a report that carries a time. The lost weekday
            // battle has neither and must send 0 and 0, while the lost tower battle carries its
            // time and sends 50 and 300.
            Assert.Equal(outcome.IsWon || time > 0 ? (50, 300) : (0, 0), (sent.I32_2, sent.I32_3));
        }

        // The player's own ability test is won only when the server has no boss left; help for others counts as it was fought.
        DataCenter.Data.protoATPlayer.PreBossUuid = 7;
        Assert.Equal((false, true), (test.Settle(won), help.Settle(won)));
    }

    [Fact]
    public void In_a_relay_the_next_group_takes_over_and_only_the_last_ones_fall_loses()
    {
        var pilots = DataCenter.Data.Girls.Keys.Take(2).ToList();
        // Index counts from 0 and the groups from 1, so two pilots become groups 1 and 2 with one
        // pilot each.
        Launch(Squads.InTurn(
            pilots.Index().ToDictionary(pilot => pilot.Index + 1, pilot => new ProtoRoleBattleGroup { Girls = [pilot.Item] })));

        foreach (var id in pilots)
        {
            // Waits until the newcomer is no longer invincible, since the blow at the end of the
            // loop has to kill.
            Until(() => Battle.CurrentPlayer is { isDead: false, isInvincible: false } pilot && pilot.GirlID == id);
            // Moves the pilot away from where the last one fell and gives the camera two seconds
            // to bring the new one into view.
            Battle.CurrentPlayer!.moveManager.Position += Vector3.UnitX * 10;
            Seconds(2);
            Assert.InRange(Battle.SceneCamera.WorldToViewport(Battle.CurrentPlayerPosition).X, 0.1f, 0.9f);
            Assert.True(Battle.instance.battleUI.isUIControle);
            Assert.False(Level.IsOver);

            // The great moments of those who may never enter take no room.
            Assert.Equal(pilots.IndexOf(id) + 1, pilots.Count(each => Game.instance.resourcePool.GetPrefabPool(
                DataTools.GetGirlSkinDataByGrilId(each)!.Stance) is not null));
            // Comes last in the loop: the first fall calls in the next group, and the second
            // leaves nobody and loses the battle.
            Battle.CurrentPlayer.Die(null, true);
        }

        Until(() => OLUIPage.allPages.OfType<BattleEndPage>().Any() && !Battle.HasInstance, seconds: 20);
        Assert.False(OLUIPage.GetUIPage<BattleEndPage>()!.Outcome.IsWon);
    }

    [Fact]
    public void A_lost_battle_is_fought_again_with_one_press_and_no_scene_is_told_twice_until_the_win()
    {
        const int Scene = 12;
        LocalUserStorage.Init(Model.User.UserId);
        var talk = new StagePartData.Plots { PlotDatas = [new PlotData.PlotDialog { ID = Scene }] };
        var sortie = new StageSortie(stage, Squads.Of(1)) { Script = Endless(talk) };
        Game.instance.Run(Battle.StartBattle(sortie));
        // At most 40 rounds of half a second, so a scene that is never marked as heard fails the
        // assertion below instead of looping for good.
        for (var skips = 0; skips < 40 && !HeardScenes.IsKnown(stage, Scene); skips++)
        {
            Seconds(0.5f);
            OLUIPage.GetUIPage<DialogPage>()?.ui.SkipClick();
        }

        Assert.True(HeardScenes.IsKnown(stage, Scene));
        Seconds(1);
        Battle.instance.battleUI.GiveUp(isFallBack: true);
        // The button must exist and have nothing lying over it, or the tap would land on something
        // else.
        Until(
            () => ScreenQuery.Find("btn_retry").SingleOrDefault() is { } retry && ScreenQuery.Obstacle(retry) is null,
            seconds: 20);
        // After the retreat no stage counts as being fought. The retry must set the index again
        // and reuse the same sortie object.
        Assert.Equal(0, DataTools.GetFightingStageIndex());
        Hand.Tap(ScreenQuery.Find("btn_retry").Single().Node);
        Until(() => Battle.HasInstance && Level.GameTime > 1, seconds: 20);
        Assert.Equal((sortie, stage.ID), (Battle.instance.sortie, DataTools.GetFightingStageIndex()));

        // Once the stage has been completed, its heard scenes are forgotten and can be told again.
        Model.Stages[stage.ID] = new() { CompleteCount = 1 };
        Assert.False(HeardScenes.IsKnown(stage, Scene));
    }

    [Fact]
    public void A_win_is_kept_though_the_player_closes_the_game_in_its_last_scene()
    {
        Launch();
        // An open dialog holds the win back: a frame passes and the stage is still not complete.
        // Only closing the game below may settle it.
        Level.IsDialog = true;
        Level.levelStatus = LevelStatus.Won;
        Frames();
        Assert.False(DataTools.JudgeStageComplate(stage.ID));

        using var host = Host.Headless(Screen.Width, Screen.Height);
        host.Finish();
        Assert.True(DataTools.JudgeStageComplate(stage.ID));
    }

    /// <summary>
    /// Runs the given steps and then waits for float.MaxValue seconds. With no win condition
    /// either, the script can neither run out nor win by itself.
    /// </summary>
    private static StagePartData Endless(params StagePartData.Node[] steps)
    {
        var script = new StagePartData { scene = "FieldWasteland", winCond = StagePartData.WinCond.None };
        script.Nodes.AddRange([.. steps, new StagePartData.Delay { Sec = float.MaxValue }]);
        return script;
    }

    private void Launch(Squads? squads = null)
    {
        LocalUserStorage.skipStoryBossStageID = stage.ID;
        var launch = Game.instance.Run(Battle.StartBattle(new StageSortie(stage, squads ?? Squads.Of(1)) { Script = Endless() }));
        // The end of the launch routine is not enough. Tests act on the level at once, so it must
        // also have reached Running.
        Until(() => launch.IsDone && Level.levelStatus == LevelStatus.Running, seconds: 20);
    }
}
