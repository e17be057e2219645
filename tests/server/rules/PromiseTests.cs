/*
 * Checks that the game's tables keep their promises: goals can be reached, tasks are counted,
 * equal words mean equal deeds, and drops match their chances and previews. WhoHasEverything
 * builds the player for the first test through Fight, Gather, MakeFriends and FillBase, then
 * writes the ledger directly. The table tests collect the offending rows and assert that none are
 * left, so a failure names them. The test of the drop bonus draws at random and allows a
 * tolerance.
 */
namespace Tideward.Tests;

/// <summary>A player who has everything there is, and has done everything that can be done.</summary>
public class PromiseTests : RuleTest
{
    /// <summary>
    /// Often must be at least the highest count that a handbook task or achievement asks for, or
    /// the first test reports that row as out of reach. AllStars is 7, the three low bits.
    /// </summary>
    private const int Often = 100_000, AllStars = 0b111;

    [Fact]
    public void Whatever_the_handbook_and_the_achievements_ask_for_can_be_reached()
    {
        var player = WhoHasEverything();
        Assert.Empty(DatasManager.Gets<RookieTaskData>()
            .Where(task => Milestones.Figure(player, task.RookieTaskType, task.RookieTaskPara2) < task.RookieTaskPara)
            .Select(task => $"{task.ID} {task.RookieTaskType}"));
        Assert.Empty(DatasManager.Gets<AchievementData>()
            .Where(step => Milestones.Figure(player, step.Counts, step.CountsWhat) < step.CompleteCount)
            .Select(step => $"{step.ID} {step.Name}: {Milestones.Figure(player, step.Counts, step.CountsWhat)}"));
    }

    [Fact]
    public void Whatever_a_day_and_a_week_ask_for_is_counted()
    {
        var player = NewPlayer();
        var (day, week) = (player.All<ProtoAreaDailyMission>(), player.All<ProtoWeeklyMission>());
        var drawn = DatasManager.Gets<DailyMissionData>().Where(task => task.Weight > 0).ToList();
        // The records go in before any deed is counted, since the asserts read Process from these
        // same records afterwards.
        foreach (var task in drawn)
            day.FindOrAdd(new() { Id = task.ID });
        foreach (var task in DatasManager.Gets<WeeklyMissionData>())
            week.FindOrAdd(new() { Id = task.ID });

        foreach (var deed in Enum.GetValues<Deed>())
            player.Count(deed, Often);
        // The loop above counts StageWon without a stage; this one adds the stage ID, for tasks
        // bound to a certain stage.
        foreach (var stage in DatasManager.Gets<StageData>())
            player.Count(Deed.StageWon, Often, stage.ID);
        Assert.Empty(drawn.Where(task => day.Require(task.ID).Process == 0).Select(task => task.ID));
        Assert.Empty(week.Where(task => task.Process == 0).Select(task => task.Id));
    }

    [Fact]
    public void Tasks_with_the_same_words_count_the_same_deeds()
    {
        (string Words, string Counts)[] tasks =
        [
            .. DatasManager.Gets<DailyMissionData>().Select(task => (task.DailyMissionDesc, $"{task.DailyMissionType}")),
            .. DatasManager.Gets<BikiniTaskData>().Select(task => (task.BikiniTaskDesc, $"{task.BikiniTaskType}")),
            .. DatasManager.Gets<RevozudDailyData>().Select(task => (task.DailyMissionDesc, $"{task.RevozudDailyMissionType}")),
        ];
        // Within a group the words are equal, so Distinct counts the different types. Two tasks
        // with one wording and one type give 1 and pass; a second type gives 2 and the wording is
        // listed.
        Assert.Empty(tasks.GroupBy(task => task.Words).Where(same => same.Distinct().Count() > 1).Select(same => same.Key));
    }

    [Fact]
    public void The_bonus_on_drops_raises_the_chance_by_the_share_that_it_names()
    {
        var player = Veteran();
        // At such a chance the standard error of 10,000 draws is at most 0.005, so a tolerance of
        // 0.03 leaves ample room for luck.
        var (stage, row) = DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.PersonalDungeon)
            .Select(stage => (stage, row: DatasManager.TryGet1<DropData>(stage.Drop)))
            .First(each => each.row is { Draws: 1 } && ChanceOf(each.row) is > 0.2f and < 0.8f);
        var bonus = DatasManager.Gets<MapActivitiesData>().Single(each => (int)each.ActivityOpenContent[0, 0] == (int)UpTypes.DropRate);
        var plain = After(player, new DateTime(2030, 1, 8, 9, 0, 0));
        Assert.Equal(ChanceOf(row!), ShareOf(plain), tolerance: 0.03f);
        var raised = After(player, new DateTime(2030, 1, 8, 17, 30, 0));
        // The bonus multiplies the chance: a share of 0.5 would take 0.4 to 0.6, not to 0.9.
        Assert.Equal(ChanceOf(row!) * (1 + bonus.ActivityOpenContent[0, 1]), ShareOf(raised), tolerance: 0.03f);

        // Column 2 holds the weights. Entries without goods (Id 0) and items count in the divisor
        // only: weights of 30 for a piece, 50 for an item and 20 for nothing give 30 / 100 = 0.3.
        static float ChanceOf(DropData row) => Enumerable.Range(0, row.Pool.GetLength(0))
            .Where(entry => Goods.In(row.Pool).ElementAt(entry) is { Id: > 0, IsItem: false }).Sum(entry => row.Pool[entry, 2])
            / (float)Enumerable.Range(0, row.Pool.GetLength(0)).Sum(entry => row.Pool[entry, 2]);

        float ShareOf(Player then) => Enumerable.Range(0, 10_000)
            .Count(_ => Drops.OfStage(then, stage).Exists(drop => drop.StuffType == StuffType.Widget)) / 10_000f;
    }

    [Fact]
    public void What_always_falls_in_a_seasons_battle_is_shown_before_it()
    {
        SceneType[] seasons =
        [
            SceneType.RevozudShadow, SceneType.KelpraCollab, SceneType.VestaStage, SceneType.VestaTimedBoss, SceneType.SummerMemories,
            SceneType.LunarSurfaceRampage, SceneType.CriticalPoint, SceneType.SpringFestival2019,
        ];
        // Goods count as shown if either the stage or the value row of its first battle lists
        // them. A stage without a drop row gets an empty array and so contributes nothing.
        Assert.Empty(
            from stage in DatasManager.Gets<StageData>().Where(stage => seasons.Contains(stage.SceneType))
            let battle = DatasManager.Get<BattleData>(stage.BattleID[0])!
            let shown = stage.AwardProview.Union(
                DatasManager.DataUtils.GetBattleValueData(battle, stage.GetLevel())?.AwardProview ?? [])
            from goods in Goods.In(DatasManager.TryGet1<DropData>(stage.Drop)?.Always ?? new int[0, 2])
            where !shown.Contains(goods.Id)
            select $"{stage.ID} {stage.Name}: {goods.Id}");
    }

    private Player WhoHasEverything()
    {
        var player = NewPlayer();
        Fight(player);
        Gather(player);
        MakeFriends(player);
        FillBase(player);
        // Written straight into the ledger under the deed's name; a deed bound to certain goods
        // has their ID after a space.
        foreach (var deed in Enum.GetValues<Deed>())
            player.Ledger.Deeds[$"{deed}"] = Often;
        foreach (var gift in DatasManager.Gets<ItemData>().Where(item => item.ItemType == ItemType.GoodwillGift))
            player.Ledger.Deeds[$"{Deed.GoodsGiven} {gift.ID}"] = Often;
        (player.Ledger.DaysPlayed, player.Ledger.WinsUnscathed) = (Often, Often);
        return player;
    }

    /// <summary>Missions come again and again, and so does the exploration of a personal story.</summary>
    private static void Fight(Player player)
    {
        foreach (var stage in DatasManager.Gets<StageData>().Where(stage => stage.SceneType != SceneType.TestStage))
        {
            var record = player.All<ProtoStage>().FindOrAdd(new() { Id = stage.ID });
            record.CompleteCount = stage.SceneSubType == SceneSubType.CharacterStoryCount ? Often : 1;
            record.StarMark = stage.SceneType == SceneType.StoryMission ? AllStars : 0;
        }

        var profile = player.Profile;
        (profile.NormalMissionCompleteCount, profile.HotMissionCompleteCount) = (Often, Often);
        profile.AttackLevel = DatasManager.Gets<RandomMissionLevelData>().Max(line => line.ID);
        profile.Level = DatasManager.Gets<UserLevelData>().Length;
    }

    private static void Gather(Player player)
    {
        player.Stow(new(ItemIds.Bounty, Often));
        foreach (var pilot in DatasManager.Gets<GirlData>().Where(pilot => !pilot.IsVisitor))
            player.Enlist(pilot.ID);
        foreach (var pilot in player.All<ProtoGirl>())
        {
            (pilot.Level, pilot.StarLevel) = (MultiLevelDatasUtils.maxGirlLevel, MultiLevelDatasUtils.maxStarLevel);
            pilot.Wedding = true;
            // Half of int.MaxValue can be added to a goodwill of up to about a billion without
            // overflow.
            Goodwill.Gain(player, pilot, int.MaxValue / 2);
        }

        foreach (var piece in DatasManager.Gets<WidgetData>())
        {
            player.Collect(piece.ID, CollectTypes.Widget);
            player.All<ProtoWidget>().Add(new()
            {
                Id = $"piece {piece.ID}",
                WidgetConfigId = piece.ID,
                QualityType = WidgetQualityType.SSR,
                QualityUpTimes = 1,
                StrengthLevel = Often,
            });
        }
    }

    private static void MakeFriends(Player player)
    {
        foreach (var guest in DatasManager.Gets<GuestData>().Take(Neighbours.Limit("FriendMaxNum")))
            Neighbours.Relate(player, guest, FriendTypes.Friend, since: 1);
    }

    /// <summary>One pilot goes to each room that takes any.</summary>
    private static void FillBase(Player player)
    {
        Harbour.Open(player);
        // Ends only because each Rise lifts CurLevel; the number of rows serves as the highest
        // level.
        while (player.RequireBase().CurLevel < DatasManager.Gets<MCVCenterData>().Length)
            Harbour.Rise(player);
        // Gather must have enlisted the pilots by now. Dequeuing gives each pilot one room at
        // most, and rooms left over once the queue is empty stay empty.
        var idle = new Queue<ProtoGirl>(player.All<ProtoGirl>());
        foreach (var room in player.All<ProtoMCVRoom>().Where(room => RoomWork.RowOf(room).GirlNumLimit > 0))
        {
            if (idle.TryDequeue(out var pilot))
                pilot.RoomPos = room.RoomPos;
        }
    }
}
