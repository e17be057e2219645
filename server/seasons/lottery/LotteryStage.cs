/*
 * Settles what a battle for a lottery season's mission costs and brings. Check refuses a fight
 * that the player could not pay for but takes nothing; Won takes the payment, then updates the
 * mission's wins, stars and achievements. Both use Find to get from the stage to an open mission,
 * and share the season's count of the day's fights.
 */
namespace Tideward.Server;

/// <summary>A stage that is fought for a mission of a season with a lottery.</summary>
internal abstract class LotteryStage(int row, SceneType scene) : SeasonStage(row, scene)
{
    private const int FastSeconds = 300;

    private readonly int season = row;

    private LotterySeason Rules => LotterySeason.Of(season);

    public override void Check(Player player, StageData stage)
    {
        // Relies on the season running and the stage being on offer, since neither lookup is
        // tested for null.
        var (rules, season) = (Rules, Rules.RecordOf(player)!);
        if (rules.IsCounted(season, Find(player, stage)!) && season.ActivityMissionDailyCompleteCount >= rules.FreeFights)
            Refusal.If(player.CountOf(rules.ExtraFight.Id) < rules.ExtraFight.Count, ErrorCode.ChallengeItemNotEnough);
    }

    public override void Won(Player player, StageData stage, int stars)
    {
        if (Find(player, stage) is not { } mission)
            return;

        var (rules, season) = (Rules, Rules.RecordOf(player)!);
        // The count goes up only for a counted fight of today. With 3 free fights, the first three
        // see 0, 1 and 2, and the fourth sees 3 and pays, with no more than the player still
        // holds.
        if (rules.IsCounted(season, mission) && player.FightCountsFor(time => time.Day)
            && season.ActivityMissionDailyCompleteCount++ >= rules.FreeFights)
            player.Pay(rules.ExtraFight with { Count = Math.Min(rules.ExtraFight.Count, player.CountOf(rules.ExtraFight.Id)) });

        var record = season.ActivityMissions[mission.ID];
        // Only the first win sees 0 and brings the reward. The count stops at the highest short,
        // as wrapping around could bring it back to 0.
        if (record.CompleteCount < short.MaxValue && record.CompleteCount++ == 0)
        {
            player.ReceiveAll(Goods.In(mission.ItemReward));
            season.OpenBehind(mission.ID);
            season.Achieve(RevozudAchieveType.ClearStage, mission);
        }

        var earned = (byte)(record.StarMark | stars);
        // The stars may come from several wins; only the win that completes them counts.
        if (earned != record.StarMark && earned == StageLimits.AllStars)
            season.Achieve(RevozudAchieveType.ClearStageThreeStars, mission);
        record.StarMark = earned;
        // Counts for each win that is fast enough, not just the first.
        if (player.FightSeconds() <= FastSeconds)
            season.Achieve(RevozudAchieveType.ClearStageInFiveMinutes, mission);
    }

    protected override bool IsOnOfferInSeason(Player player, StageData stage) => Find(player, stage) is not null;

    /// <summary>Null when the season has ended during the battle.</summary>
    private ActivityRevozudData? Find(Player player, StageData stage) => Rules.RecordOf(player) is { } season
        ? SeasonMissions.Of(season.Id).FirstOrDefault(
            mission => season.ActivityMissions.ContainsKey(mission.ID) && season.StageOf(mission) == stage.ID)
        : null;
}
