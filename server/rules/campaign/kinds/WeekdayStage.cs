/*
 * Keeps the attempts of supply lines in Profile.DailyStage, by the day of Now.OfStages. Check
 * needs a line that is open today and has attempts left, and Won takes one away. Renew notices a
 * new stage day and tells everything in All, this kind included, whose BeginStageDay clears the
 * counts.
 */
namespace Tideward.Server;

/// <summary>A supply day's stage: open on certain weekdays, with a few attempts for each line.</summary>
internal sealed class WeekdayStage() : StageKind(SceneType.WeekdayDungeon)
{
    public override DailyMissionType Errand => DailyMissionType.HeresyStages;

    /// <summary>The line that holds this stage. Refuses when it is closed today.</summary>
    public static DailyStageData OpenLineOf(Player player, int stageId)
    {
        var today = (int)player.Now.OfStages.WallClock.DayOfWeek;
        return DatasManager.Gets<DailyStageData>()
            .FirstOrDefault(line => line.StageID.Contains(stageId) && line.IntoTime.Contains(today))
            ?? throw new Refusal(ErrorCode.NotInActivityTime);
    }

    public static DailyStageCount CountOf(Player player, DailyStageData line)
    {
        // The first request fills in the line's full number; TryAdd leaves an existing count as it
        // is. Lines with the same OpenTime share one count.
        player.Profile.DailyStage.TryAdd(line.OpenTime, new() { LeftCount = line.DailyChallenge });
        return player.Profile.DailyStage[line.OpenTime];
    }

    public override void Renew(Player player)
    {
        if (player.Now.OfStages.Day <= player.Ledger.StageDay)
            return;

        player.Ledger.StageDay = player.Now.OfStages.Day;
        foreach (var each in All)
            each.BeginStageDay(player);
    }

    public override void BeginStageDay(Player player) => player.Profile.DailyStage.Clear();

    public override bool IsOnOffer(Player player, StageData stage) => true;

    public override void Check(Player player, StageData stage) =>
        Refusal.If(CountOf(player, OpenLineOf(player, stage.ID)).LeftCount <= 0, ErrorCode.DailyStageHaveNoChallengeTimes);

    public override void Won(Player player, StageData stage, int stars)
    {
        // Finds the line without asking for the weekday, since OpenLineOf would refuse a win after
        // the line has closed.
        if (player.FightCountsFor(time => time.OfStages.Day)
            && DatasManager.Gets<DailyStageData>().FirstOrDefault(line => line.StageID.Contains(stage.ID)) is { } line)
        {
            var count = CountOf(player, line);
            count.UsedCount++;
            count.LeftCount--;
        }

        base.Won(player, stage, stars);
    }
}
