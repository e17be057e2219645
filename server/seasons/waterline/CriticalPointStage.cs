/*
 * Lets the player fight the missions of a season's road and settles a win. A mission is open when
 * the road has a record of it, which is what Find looks for. Check refuses a quest when no
 * challenges are left, but it is Won that takes one off. Won then updates the record, opens the
 * next mission, adds the bonus tokens and counts the achievements.
 */
namespace Tideward.Server;

internal sealed class CriticalMarkStage() : CriticalPointStage(CriticalPoints.Mark, SceneType.CriticalPoint);

internal sealed class LunarSurfaceStage() : CriticalPointStage(CriticalPoints.Moon, SceneType.LunarSurfaceRampage);

/// <summary>A stop on the road of such a season. The first win leads on to the next.</summary>
internal abstract class CriticalPointStage(int row, SceneType scene) : SeasonStage(row, scene)
{
    private readonly int season = row;

    /// <summary>
    /// The stage has to be on offer, as IsOnOfferInSeason tells, since Find is taken here to give a
    /// mission.
    /// </summary>
    public override void Check(Player player, StageData stage) => Refusal.If(
        Find(player, stage)!.CriticalPointMissionType == CriticalPointMissionType.Quest
            && CriticalPointSeason.RoadOf(player, season).ChallengeTimes == 0,
        ErrorCode.CriticalPointHaveNoChallengeTimes);

    public override void Won(Player player, StageData stage, int stars)
    {
        if (Find(player, stage) is not { } mission)
            return;

        var road = CriticalPointSeason.RoadOf(player, season);
        if (mission.CriticalPointMissionType == CriticalPointMissionType.Quest && road.ChallengeTimes > 0
            && player.FightCountsFor(time => time.Day))
        {
            road.ChallengeTimes--;
            // With bought challenges she can still have MostChallenges or more after a win, and
            // then no refresh is due.
            if (road.ChallengeTimes < CriticalPoints.MostChallenges)
                road.ChallengeRefreshTime = player.Now.Next(TimeSpan.FromDays(1)).Milliseconds / 1000;
        }

        var record = road.ActivityMissions[mission.ID];
        // The old count is compared, so 0 means the first win. The count stops at 32767, before it
        // could wrap round.
        if (record.CompleteCount < short.MaxValue && record.CompleteCount++ == 0)
        {
            player.ReceiveAll(Goods.In(mission.FirstFall));
            if (mission.NextMission != 0)
                road.ActivityMissions.TryAdd(mission.NextMission, new() { Id = mission.NextMission });
        }

        // Stars are bits that add up over the wins: 1 and then 6 make 7. CountWin reads the
        // result, so it comes later.
        record.StarMark |= (byte)stars;
        ReceiveBonus(player, mission);
        CriticalPointProgress.CountWin(player, mission, record);
    }

    protected override bool IsOnOfferInSeason(Player player, StageData stage) => Find(player, stage) is not null;

    /// <summary>Null when it is not open yet, or the season has ended during the battle.</summary>
    private ActivityCriticalPointData? Find(Player player, StageData stage) =>
        player.All<ProtoCriticalPointStage>().Find(season) is { } road
            ? CriticalPoints.MissionsOf(season).FirstOrDefault(
                mission => mission.StageID == stage.ID && road.ActivityMissions.ContainsKey(mission.ID))
            : null;

    /// <summary>The tokens fall like other drops. Some pilots see more of them.</summary>
    private void ReceiveBonus(Player player, ActivityCriticalPointData mission)
    {
        var team = player.Profile.Battle_BattleGroupId;
        if (player.All<ProtoBattleGroup>().Find(team) is null)
            return;
        var pilots = Fight.PilotsOf(player, team).Select(pilot => pilot.Id).ToHashSet();
        var percent = CriticalPoints.BonusesOf(season).Where(bonus => pilots.Contains(bonus.Pilot)).Sum(bonus => bonus.Percent);
        foreach (var goods in Goods.In(mission.ItemReward))
        {
            // What is less than a whole token is the chance of one more.
            var (whole, rest) = Math.DivRem(goods.Count * percent, 100);
            // 30 tokens at 25 percent make 750, so 7 fall for certain and an eighth with a chance
            // of 50 in 100.
            var count = whole + (player.Dice.Next(100) < rest ? 1 : 0);
            if (count > 0)
                player.Receive(goods with { Count = count });
        }
    }
}
