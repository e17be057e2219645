namespace Tideward.Features.Result;

/// <summary>What the publisher and the analytics service are told of a battle's result.</summary>
public static class ResultReports
{
    /// <summary>A stage with a map is reported once, by its map, for all its battles.</summary>
    public static void Outcome(Outcome outcome)
    {
        if (!outcome.Sortie.DecidesStage)
            return;
        if (outcome.IsWon)
            Analytics.MissionCompleted($"{outcome.Sortie.Stage.ID}");
        else
            Analytics.MissionFailed($"{outcome.Sortie.Stage.ID}", "非战略地图关卡失败");
    }

    public static void Level(OldData before, ProtoPlayer user)
    {
        if (user.Level > before.teamLevel && PublisherChannel.Current is "2" or PublisherChannel.Overseas)
            ZEVavaDor.leveUp($"{user.Level}", user.Name, $"{user.UserId}");
        Analytics.AccountLevel(user.Level);
    }

    public static void Shown() =>
        SendFunnel(step => step.BattleID > 0 && step.BattleID == DataCenter.Data.User?.Battle_BattleId);

    public static void Cleared(StageData stage) => SendFunnel(step => step.StageID > 0 && step.StageID == stage.ID);

    private static void SendFunnel(Func<ResultFunnelData, bool> isDue)
    {
        if (DatasManager.Gets<ResultFunnelData>().FirstOrDefault(isDue) is { } step)
            ZEVavaDor.SendFunnel(step.Name, save: true);
    }
}
