/*
 * Checks the rules that decide which stages are open, what stands in the way of one and which
 * mission is offered as a remedy, along with the number and time texts of DataTools. The
 * constructor logs in, empties the player's stages and missions and loads a small area: story
 * stages 1, 2 and 5 in a chain, and bounties 20 and 21. Tests then change the shared Model through
 * Win and Offer, or edit table rows in place, and ask DataTools for the verdict. Offer reads the
 * stage table, so a stage has to be defined before it is offered.
 */
namespace Tideward.Tests;

public class StageRuleTests : OnlineTest
{
    private const int Area = 7;
    private const int Block = 701;

    public StageRuleTests()
    {
        LogIn();
        // Cleared after the login, so that the stars and missions counted below are those a test
        // puts in itself.
        Model.Stages.Clear();
        Model.protoAreaMission.Clear();
        Model.areas[Area] = new() { Id = Area, AreaBlock = [Block] };
        DatasManager.ReceiveFromBaseDatas(
        [
            new[] { new AreaData { ID = Area, BlockID = [Block] } },
            new[] { new AreaBlockData { ID = Block, MissionNum = 4 } },
            new[] { Story(1, next: 2), Story(2, next: 5), Story(5), Bounty(20, level: 9), Bounty(21, level: 3) },
        ]);
    }

    [Fact]
    public void The_story_stands_between_its_last_won_stage_and_the_next_and_stars_count_only_where_won()
    {
        // With nothing won there is no last won stage, and the next one is the head of the chain.
        Assert.Equal((null, 1), (DataTools.GetMaxStage(true), DataTools.GetMaxStage(false)!.ID));
        Win(1, stars: 0b101);
        Win(2, stars: 0b111);
        // Stage 5 has a star mark but no CompleteCount, so it does not count as won and its star
        // is left out.
        Model.Stages[5] = new() { Id = 5, StarMark = 1 };

        Assert.Equal((2, 5), (DataTools.GetMaxStage(true)!.ID, DataTools.GetMaxStage(false)!.ID));
        // Stars are the bits set in StarMark: 0b101 gives 2 and 0b111 gives 3, together 5. The
        // total of 9 is three story stages with three stars apiece; neither the bounties nor the
        // block's MissionNum of 4 enter into it.
        Assert.Equal((5, 9), (DataTools.GetStarCount(Area), DataTools.GetStarTotal(Area)));
        Assert.Equal([5], DataTools.GetStages(Area, SceneType.StoryMission, noFinish: true).Select(stage => stage.ID));
    }

    [Fact]
    public void Obstacles_are_named_in_their_order_and_a_won_stage_has_none()
    {
        var stage = DatasManager.Get<StageData>(5)!;
        // The obstacles are set up together and then cleared one at a time, so each assertion
        // shows which is reported first: area, block, then earlier stage. Missing stars and level
        // come last and share one message, a line for each.
        stage.AreaID = 8;
        stage.AreaBlockID = 702;
        stage.PreScene = 2;
        stage.NeedStars = 2;
        stage.GetLimitType = GetLimitType.PlayerLevel;
        stage.GetLimitPara = "4";
        Assert.Equal("尚未抵達這片海域", Obstacle(stage));
        stage.AreaID = Area;
        Assert.Equal("這一帶還沒探過路", Obstacle(stage));
        stage.AreaBlockID = Block;
        Assert.Equal("請先通過「第2關」。", Obstacle(stage));
        Win(2, stars: 1);
        Assert.Equal("本章星星 1 顆（需要 2 顆）\n<color=accent>提督等級需達到 4</color>", Obstacle(stage));
        // The stars and the level are still missing here, but a stage already won, even with no
        // stars, is not held back by them.
        Win(5, stars: 0);
        Assert.Null(Obstacle(stage));
    }

    /// <summary>
    /// The four numbers stand for attack, defence, protect and leader level in that order. Reaching
    /// a number is enough, so 10 and 30 pass, while 19 of 20 and 39 of 40 are named.
    /// </summary>
    [Fact]
    public void A_stage_can_ask_for_another_level_in_each_line()
    {
        var stage = DatasManager.Get<StageData>(1)!;
        (stage.GetLimitType, stage.GetLimitPara) = (GetLimitType.AllLevels, "10,20,30,40");
        (Model.User.AttackLevel, Model.User.DefenceLevel, Model.User.ProtectLevel, Model.User.LeaderLevel) = (10, 19, 30, 39);

        Assert.Equal("<color=accent>守點等級需達到 20</color>\n<color=accent>領導等級需達到 40</color>", Obstacle(stage));
    }

    [Fact]
    public void A_refusal_offers_a_mission_that_is_not_hidden()
    {
        var stage = DatasManager.Get<StageData>(1)!;
        stage.NeedProbe = 1;
        Offer(20, 21);
        UICommonData.hideStageIds.Add(20);
        StageData? suggested = null;
        void Note(StageData helping) => suggested = helping;

        // The event is static, so the handler is taken off again below or it would still be called
        // in later tests.
        StageEntry.StageSuggested += Note;
        Assert.False(DataTools.JudgeStageLimit(stage, warn: true));
        AnswerAlert("確定");
        StageEntry.StageSuggested -= Note;
        Assert.Equal(21, suggested?.ID);
    }

    [Theory]
    [InlineData(GetLimitType.AttackLevel, 21)]
    [InlineData(GetLimitType.DefenceLevel, 22)]
    [InlineData(GetLimitType.ProtectLevel, 20)]
    public void Who_lacks_a_level_is_offered_a_mission_that_raises_it(GetLimitType line, int expected)
    {
        Define(Bounty(22, level: 3));
        Offer(20, 21, 22);
        // Mission 21 now gives attack experience and 22 defence experience. None gives any for
        // protect, so that case falls back to 20, which is both the first offered and the one of
        // the highest level.
        DatasManager.Get<StageData>(21)!.AttackEXP = DatasManager.Get<StageData>(22)!.DefenceEXP = 10;
        var stage = DatasManager.Get<StageData>(1)!;
        (stage.GetLimitType, stage.GetLimitPara) = (line, "5");
        Assert.Equal(expected, StageObstacle.Before(stage)?.Remedy?.Invoke()?.ID);
    }

    [Fact]
    public void Missions_are_listed_by_the_level_at_which_they_were_drawn()
    {
        Offer(20, 21);
        // By the level in the table 21 (3) would come before 20 (9). Drawn at 12 it comes after,
        // which shows that the drawn level decides.
        Model.protoAreaMission[21].MissionLevel = 12;
        Assert.Equal([20, 21], DataTools.GetAreaStages(0, SceneType.None, normalTask: true).Select(stage => stage.ID));
    }

    /// <summary>
    /// AllLevels is split at the commas and the asked line picks its place. A missing place, text
    /// that is no number and a limit that is not about levels give 0.
    /// </summary>
    [Theory]
    [InlineData(GetLimitType.AllLevels, "10,20,30,40", GetLimitType.ProtectLevel, 30)]
    [InlineData(GetLimitType.AllLevels, "10", GetLimitType.LeaderLevel, 0)]
    [InlineData(GetLimitType.DefenceLevel, "6", GetLimitType.DefenceLevel, 6)]
    [InlineData(GetLimitType.DefenceLevel, "six", GetLimitType.DefenceLevel, 0)]
    [InlineData(GetLimitType.Bounty, "500", GetLimitType.Bounty, 0)]
    public void A_limit_is_read_for_one_line(GetLimitType kind, string text, GetLimitType asked, int expected) =>
        Assert.Equal(expected, new StageData { GetLimitType = kind, GetLimitPara = text }.GetLimitValue(asked));

    /// <summary>
    /// The limit reads as number of teams, then power. The two strongest have 8000 + 3000 = 11000,
    /// so 11001 fails. Asking for nine teams adds up the four there are, 13500.
    /// </summary>
    [Theory]
    [InlineData("2,11000", true)]
    [InlineData("2,11001", false)]
    [InlineData("9,13500", true)]
    public void The_strongest_teams_count_against_a_power_limit(string limit, bool passes)
    {
        Model.BattleGroup.Clear();
        foreach (var (index, power) in new[] { 3000, 8000, 0, 2500 }.Index())
        {
            Model.WidgetGroup[$"m{index}"] = new() { BattlePower = power };
            Model.BattleGroup[index + 1] = new() { WidgetGroups = ["", $"m{index}"] };
        }

        Assert.Equal(
            passes, DataTools.JudgeStageBattlePowerLimit(new() { GetLimitType = GetLimitType.TotalPower, GetLimitPara = limit }));
    }

    /// <summary>
    /// Condition 1 compares the player's level with Value, and reaching it is enough. Condition 2
    /// takes Value as a stage ID, and a win without stars will do.
    /// </summary>
    [Fact]
    public void A_gate_opens_by_level_or_by_a_won_stage()
    {
        OpenFunctionData byLevel = new() { OpenCondition = 1, Value = 3 }, byStage = new() { OpenCondition = 2, Value = 2 };
        Assert.Equal((false, false), (DataTools.CheckButtonOpen(byLevel), DataTools.CheckButtonOpen(byStage)));
        Model.User.Level = 3;
        Win(2, stars: 0);
        Assert.Equal((true, true), (DataTools.CheckButtonOpen(byLevel), DataTools.CheckButtonOpen(byStage)));
    }

    [Fact]
    public void Amounts_and_durations_are_kept_short()
    {
        // Below a million the number is written out. Above it the units are K, M and T, where T is
        // a thousand million, and the rest is cut off, not rounded: -2147483648 becomes -2T.
        long[] amounts = [999_999, 1_234_567, 123_456_789, -1_234_567, int.MinValue];
        Assert.Equal(["999999", "1234K", "123M", "-1234K", "-2T"], amounts.Select(DataTools.GetMoneyValue));

        (int Seconds, int Style)[] durations = [(3725, 0), (86_399, 0), (90_000, 0), (90_000, 1), (90_000, 2)];
        Assert.Equal(
            ["01:02:05", "23:59:59", "1 天", "01-01:00:00", ""],
            durations.Select(time => DataTools.GetExpeditionTime(time.Seconds, time.Style)));
    }

    /// <summary>
    /// ProcessID links a story stage to the next one; 0 ends the chain.
    /// </summary>
    private static StageData Story(int id, int next = 0) => new()
    {
        ID = id,
        Name = $"第{id}關",
        AreaID = Area,
        AreaBlockID = Block,
        SceneType = SceneType.StoryMission,
        ProcessID = next,
    };

    private static StageData Bounty(int id, int level) =>
        new() { ID = id, AreaID = Area, SceneType = SceneType.NormalBounty, SceneLevel = level, RegionMapLocation = id };

    /// <summary>
    /// CompleteCount is what makes a stage won; stars may be 0.
    /// </summary>
    private static void Win(int id, int stars) => Model.Stages[id] = new() { Id = id, CompleteCount = 1, StarMark = stars };

    private static void Offer(params int[] ids)
    {
        foreach (var id in ids)
            Model.protoAreaMission[id] = new() { Id = id, MissionLevel = DatasManager.Get<StageData>(id)!.SceneLevel };
    }

    private static string? Obstacle(StageData stage) => DataTools.JudgeStageLimit(stage, false, true, out var why) ? null : why;
}
