namespace Tideward.Tests.Battles;

/// <summary>Battles of the player's own pilots, which the server knows of.</summary>
public sealed class ReportedBattleTests : OnlineTest
{
    private const int Team = 1;

    private readonly StageData stage;

    public ReportedBattleTests()
    {
        LogIn();
        stage = DatasManager.Get<StageData>(1)!;
        DataCenter.Data.ClientData.InitBattleData(stage);
        DataCenter.Data.ClientData.FightingGroupID = Team;
        TellServerOfTheStart();
    }

    private static LevelController Level => Battle.instance.levelController;

    [Theory]
    [InlineData("再試一次")]
    [InlineData("離開")]
    public void A_refused_report_asks_and_either_answer_leads_out_of_the_battle(string answer)
    {
        Launch();
        Do(ServerManager.BattleEnd(false, 0, [], 0, 0, 0, 0, 0));
        Battle.instance.battleUI.GiveUp(isFallBack: false);
        Until(() => OLUIPage.allPages.OfType<GeneralAlertPage>().Any(), seconds: 20);
        TakeErrors();

        var retries = answer == "再試一次";
        if (retries)
            TellServerOfTheStart();
        AnswerAlert(answer);
        Until(() => !Battle.HasInstance);
        Seconds(5);
        Assert.Equal(retries, OLUIPage.allPages.OfType<BattleEndPage>().Any());
        Assert.Equal(!retries, OLUIPage.allPages.OfType<ChapterPage>().Any());
        Assert.False(OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)));
    }

    [Fact]
    public void The_report_names_the_event_that_the_stage_was_fought_for_and_the_next_stage_forgets_it()
    {
        var client = DataCenter.Data.ClientData;
        client.activityId = 3;
        Launch();
        var report = new BattleReport(Battle.instance, stage.SceneType, isWin: false, isFallBack: false, stars: 0).Send();
        Until(() => report.finish);
        client.InitBattleData(stage);
        Assert.Equal((3, 0), (report.request.I32_6, client.activityId));
    }

    [Fact]
    public void Each_kind_of_stage_is_reported_by_its_own_request_and_only_ranked_ones_tell_the_figures_of_a_loss()
    {
        Launch();
        Seconds(5);
        var figures = DataCenter.Data.ClientData.battleStatistic = Battle.instance.battleStatistic.Summary();
        var seconds = (int)figures.Time;
        Assert.True(seconds > 0);
        (SceneType Kind, bool Won, bool FellBack, OperationCode Code, int Seconds, bool HasPilots)[] cases =
        [
            (SceneType.StoryMission, true, false, OperationCode.BattleEnd, seconds, true),
            (SceneType.StoryMission, false, true, OperationCode.BattleEnd, 0, true),
            (SceneType.SpringFestival2019, false, false, OperationCode.TowerBattleEnd, 0, true),
            (SceneType.TalentTower, false, false, OperationCode.TalentTowerBattleEnd, seconds, true),
            (SceneType.TalentTower, false, true, OperationCode.TalentTowerBattleEnd, seconds, false),
            (SceneType.VestaStage, false, false, OperationCode.VestaBattleEnd, seconds, false),
            (SceneType.VestaTimedBoss, true, false, OperationCode.VestaBossBattleEnd, seconds, false),
            (SceneType.AbilityTest, true, false, OperationCode.ATChallengeBattleEnd, 0, false),
        ];
        foreach (var (kind, won, fellBack, code, time, hasPilots) in cases)
        {
            var sent = new BattleReport(Battle.instance, kind, won, fellBack, stars: 0).Send().request;
            Assert.Equal((code, won, time, hasPilots), (sent.OpCode, sent.Bool_1, sent.I32_5, sent.GirlsStatus?.Count > 0));
        }

        // One's own ability test is won only when the server has no boss left; help counts as it was fought.
        var test = new BattleReport(Battle.instance, SceneType.AbilityTest, isWin: true, isFallBack: false, stars: 0);
        DataCenter.Data.protoATPlayer.PreBossUuid = 7;
        Assert.False(test.Settle());
        UICommonData.ATBossView = new() { Id = 7 };
        Assert.Equal((OperationCode.ATAssistBattleEnd, true), (test.Send().request.OpCode, test.Settle()));
    }

    [Fact]
    public void In_a_relay_the_next_group_takes_over_and_only_the_last_ones_fall_loses()
    {
        var pilots = DataCenter.Data.Girls.Keys.Take(2).ToList();
        DataCenter.Data.ClientData.battleGroup =
            pilots.Index().ToDictionary(pilot => pilot.Index + 1, pilot => new ProtoRoleBattleGroup { Girls = [pilot.Item] });
        Launch();

        foreach (var id in pilots)
        {
            Until(() => Battle.CurrentPlayer is { isDead: false, isInvincible: false } pilot && pilot.GirlID == id);
            Battle.CurrentPlayer!.moveManager.Position += Vector3.UnitX * 10;
            Seconds(2);
            Assert.InRange(Battle.SceneCamera.WorldToViewport(Battle.CurrentPlayerPosition).X, 0.1f, 0.9f);
            Assert.True(Battle.instance.battleUI.isUIControle);
            Assert.False(Level.IsOver);
            Battle.CurrentPlayer.Die(null, true);
        }

        Until(() => OLUIPage.allPages.OfType<BattleEndPage>().Any() && !Battle.HasInstance, seconds: 20);
        Assert.Equal(2, DataCenter.Data.ClientData.IsBattleWin);
    }

    private void TellServerOfTheStart() => Do(ServerManager.BattleStart(stage.ID, stage.BattleID[0], Team));

    private void Launch()
    {
        var script = new StagePartData { scene = "FieldWasteland", winCond = StagePartData.WinCond.None };
        script.Nodes.Add(new StagePartData.Delay { Sec = float.MaxValue });
        UICommonData.battleLevelData!.StagePartData = script;
        LocalUserStorage.skipStoryBossStageID = UICommonData.stageId;
        var launch = Game.instance.Run(Battle.StartBattle());
        Until(() => launch.IsDone && Level.levelStatus == LevelStatus.Running, seconds: 20);
    }
}
