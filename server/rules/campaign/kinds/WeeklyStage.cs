namespace Tideward.Server;

/// <summary>
/// A stage of the weekly maps: a limited number of wins a week, each of which may cost a ticket, against a boss that grows.
/// </summary>
internal sealed class WeeklyStage() : StageKind(SceneType.WeeklyDungeon)
{
    /// <summary>Gives every stage of the open maps its record, unlocked where the stage's limits are met.</summary>
    public static void Open(Player player)
    {
        var maps = DatasManager.Gets<WeeklyMapData>().Where(map => player.Now.IsWithin(map.OpenTime, ""));
        var stages = maps.SelectMany(map => map.BattleStageID).Select(Refusal.UnlessRow<StageData>).ToList();
        Grades.PassOutgrown(player, stages);
        foreach (var stage in stages)
        {
            var record = player.All<ProtoWeeklyStage>().FindOrAdd(new() { Id = stage.ID });
            record.Unlock = StageLimits.Judge(player, stage) == ErrorCode.OK ? 1 : 0;
            LetFit(player, record);
        }
    }

    public override void BeginWeek(Player player)
    {
        if (player.All<ProtoWeeklyStage>().Any(record => record.CompleteCount > 0))
            MeetingRivals.Award(player, player.Now.EndOfWeek(player.Ledger.Week));
        foreach (var record in player.All<ProtoWeeklyStage>())
        {
            record.CompleteCount = 0;
            record.ExtCount = 0;
        }
    }

    public override bool IsOnOffer(Player player, StageData stage) => player.All<ProtoWeeklyStage>().Find(stage.ID) is not null;

    public override void Check(Player player, StageData stage)
    {
        var row = Refusal.UnlessRow<WeeklyStageData>(stage.ID);
        var record = player.All<ProtoWeeklyStage>().Require(stage.ID);
        Refusal.If(record.CompleteCount >= row.ChallengeNum + record.ExtCount, ErrorCode.ChallengeStageLimit);
        foreach (var ticket in Goods.In(row.ChallengeItem))
            Refusal.If(player.CountOf(ticket.Id) < ticket.Count, ErrorCode.ChallengeItemNotEnough);
    }

    public override void Won(Player player, StageData stage, int stars)
    {
        base.Won(player, stage, stars);
        var row = Refusal.UnlessRow<WeeklyStageData>(stage.ID);
        var record = player.All<ProtoWeeklyStage>().Require(stage.ID);
        foreach (var ticket in Goods.In(row.ChallengeItem))
            player.Pay(ticket with { Count = Math.Min(ticket.Count, player.CountOf(ticket.Id)) });
        record.StarMark |= stars;
        record.TotalCompCount++;

        if (player.FightCountsFor(time => time.Week))
            record.CompleteCount++;
        if (player.FightSeconds() is var seconds && (record.CompleteCount <= 1 || seconds < record.CompleteSecond))
        {
            (record.CompleteSecond, record.CompleteTime) = (seconds, player.Now.Milliseconds);
            record.CompleteLevel = WeeklyExt.LevelAfter(record.MaxStartCount);
        }

        if (row.DifficultyNum > 0)
            DefeatBoss(player, record);
        Open(player);
    }

    /// <summary>
    /// It pays the gifts of its level and of those that the player had outgrown, and comes back at least one level stronger.
    /// </summary>
    private static void DefeatBoss(Player player, ProtoWeeklyStage record)
    {
        foreach (var gift in record.GiftsDue())
            player.ReceiveAll(Goods.In(gift.RewardFor(player.Profile.Titles, id => player.CountOf(id) > 0)));
        record.MaxStartCount++;
        record.Outgrown = 0;
    }

    /// <summary>
    /// Two wins a week would be weeks of waiting for a boss that is worth her while. Only levels that she has beaten are never asked
    /// of her again: should her teams be weaker than when she last looked, so is the boss.
    /// </summary>
    private static void LetFit(Player player, ProtoWeeklyStage record)
    {
        var beaten = record.Beaten;
        record.Outgrown = Math.Max(0, WeeklyExt.LevelsBelow(record.Id, player.FightingPower()) - beaten);
        record.MaxStartCount = beaten + record.Outgrown;
    }
}
