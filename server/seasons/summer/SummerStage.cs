namespace Tideward.Server;

/// <summary>
/// A stage of the summer line. A record shows it on the chart, and a win opens those that name it. It costs tea or a queue
/// number, at the win.
/// </summary>
internal sealed class SummerStage() : SeasonStage(SummerSeason.FirstStop, SceneType.SummerMemories)
{
    /// <summary>Wins a stage again, so many times, without a fight.</summary>
    public static void Sweep(Player player, StageData stage, int runs)
    {
        var row = SummerLine.RowOf(stage.ID) ?? throw new Refusal(ErrorCode.ParamError);
        Refusal.If(runs < 1 || runs > SummerLine.MostSweeps, ErrorCode.OverTheLimit);
        Refusal.If(!SummerSeason.IsOpen(player, SummerLine.ChapterOf(row).BikiniScene), ErrorCode.NotInActivityTime);
        Refusal.If(RecordOf(player, row)?.StarMark != SummerLine.AllStars, ErrorCode.BikiniStartNotEnough);
        RefuseIfShort(player, row, runs);

        var team = SummerLine.SweeperOf(RecordOf(player, row)!, player.All<ProtoBattleGroup>());
        Fight.Repeat(player, stage, runs, [.. Fight.PilotsOf(player, team)]);
        for (var run = 0; run < runs; run++)
            Finish(player, row, SummerLine.AllStars, team);

        player.Count(Deed.StageWon, runs, stage.ID);
    }

    /// <summary>Shows the stages that are open from the start, or those behind the one that was won.</summary>
    public static void OpenBehind(Player player, int won)
    {
        foreach (var row in DatasManager.Gets<BikiniStageData>().Where(row => row.PreStage == won))
        {
            if (RecordOf(player, row) is not null)
                continue;
            if (row.BikiniStageType == SummerLine.Quest)
                player.All<ProtoBikiniStageMission>().Add(new() { Id = row.ID, CreateTime = player.Now.Milliseconds });
            else
                player.All<ProtoBikiniStage>().Add(new() { Id = row.ID });
        }
    }

    public override void Check(Player player, StageData stage)
    {
        var row = SummerLine.RowOf(stage.ID)!;
        Refusal.If(!SummerSeason.IsOpen(player, SummerLine.ChapterOf(row).BikiniScene), ErrorCode.NotInActivityTime);
        RefuseIfShort(player, row, runs: 1);
    }

    public override void Won(Player player, StageData stage, int stars)
    {
        if (SummerLine.RowOf(stage.ID) is not { } row || RecordOf(player, row) is not { } record)
            return;
        record.Team = player.Profile.Battle_BattleGroupId;
        Finish(player, row, stars, record.Team);
    }

    protected override bool IsOnOfferInSeason(Player player, StageData stage) =>
        SummerLine.RowOf(stage.ID) is { } row && RecordOf(player, row) is not null;

    private static ISummerStage? RecordOf(Player player, BikiniStageData row) => row.BikiniStageType == SummerLine.Quest
        ? player.All<ProtoBikiniStageMission>().Find(row.ID)
        : player.All<ProtoBikiniStage>().Find(row.ID);

    private static void RefuseIfShort(Player player, BikiniStageData row, int runs)
    {
        if (SummerLine.PriceOf(row) is { } price)
        {
            Refusal.If(
                player.CountOf(price.Id) < (long)price.Count * runs,
                price.Id == DataTools.SummerActivityTicketID ? ErrorCode.BikiniBossTicketNotEnough : ErrorCode.BikiniEnergyNotEnough);
        }
    }

    private static void Finish(Player player, BikiniStageData row, int stars, int team)
    {
        // Some of what the stage costs may have been spent during the battle.
        if (SummerLine.PriceOf(row) is { } price)
            player.Pay(price with { Count = Math.Min(price.Count, player.CountOf(price.Id)) });

        var record = RecordOf(player, row)!;
        record.StarMark |= stars;
        if (++record.CompleteCount == 1)
        {
            OpenBehind(player, row.ID);
            if (SummerLine.EndsStory(row))
                SummerTasks.Advance(player, BikiniTaskType.StoriesFinished, 1, row.Chapter);
        }

        ReceiveBonus(player, row, team);

        SummerTasks.Advance(player, BikiniTaskType.StagesCleared, 1, row.Chapter);
        if (row.BikiniStageType == SummerLine.Boss)
            SummerTasks.Advance(player, BikiniTaskType.BossStagesCleared, 1, row.Chapter);
        if (stars == SummerLine.AllStars)
            SummerTasks.Advance(player, BikiniTaskType.ThreeStarStages, 1, row.Chapter);
        SummerTasks.Offer(player);
        SendAll(player);
    }

    /// <summary>
    /// Pilots who are at home at a stop find more there. A share of a bowl comes as often as it is large.
    /// </summary>
    private static void ReceiveBonus(Player player, BikiniStageData row, int team)
    {
        var stop = SummerLine.ChapterOf(row);
        if (player.All<ProtoBattleGroup>().Find(team) is null)
            return;
        var share = SummerLine.BonusOf(stop, Fight.PilotsOf(player, team).Select(pilot => pilot.Id)) / 100.0;
        foreach (var goods in Goods.In(stop.ItemBuff))
            player.Receive(goods with { Count = (int)(goods.Count * share + player.Dice.NextDouble()) });
    }

    /// <summary>The client replaces its whole lists by those of an answer, and pins them to the chart in their order.</summary>
    public static void SendAll(Player player)
    {
        player.Send(player.All<ProtoBikiniStage>().OrderBy(record => record.Id));
        player.Send(player.All<ProtoBikiniStageMission>().OrderBy(record => record.Id));
    }
}
