namespace Tideward.Server;

/// <summary>臨界水位: a village that has found 0.3 millimetres of water.</summary>
internal sealed class CriticalMark() : CriticalPointSeason(CriticalPoints.Mark, shop: 2010);

/// <summary>月亮加班: a moon that has not had a day off for three years.</summary>
internal sealed class LunarSurface() : CriticalPointSeason(CriticalPoints.Moon, shop: 2011);

/// <summary>
/// A season with a road of stages. First comes its story, then some challenges a day, which bring tokens for the board of prizes.
/// </summary>
internal abstract class CriticalPointSeason(int row, int shop) : Season(row)
{
    protected override IEnumerable<int> Stages => CriticalPoints.MissionsOf(Row).Select(mission => mission.StageID);

    protected override int[] Shops => [shop];

    public override int[] Tokens => [CriticalPoints.TokenOf(Row)];

    public static ProtoCriticalPointStage RoadOf(Player player, int row) =>
        player.All<ProtoCriticalPointStage>().Find(row) ?? throw new Refusal(ErrorCode.NotInActivityTime);

    protected override void Begin(Player player, DateTime opens, DateTime closes)
    {
        var first = CriticalPoints.MissionsOf(Row).First(mission => mission.PreMission == 0).ID;
        player.All<ProtoCriticalPointStage>().Add(new()
        {
            Id = Row,
            ActivityMissions = { [first] = new() { Id = first } },
            ActivityOpenTime = (long)(opens - DateTime.UnixEpoch).TotalMilliseconds,
            ActivityCloseTime = (long)(closes - DateTime.UnixEpoch).TotalMilliseconds,
        });
        PrizeBoard.LayOut(player.All<ProtoCriticalPointJackpot>().Add(new() { Id = Row }), JackpotID.Silver);
        CriticalPointProgress.Begin(player, Row);
    }

    /// <summary>What she has bought and not used is still there.</summary>
    protected override void NewDay(Player player)
    {
        var road = RoadOf(player, Row);
        (road.ChallengeTimes, road.ChallengeRefreshTime) = (Math.Max(road.ChallengeTimes, CriticalPoints.MostChallenges), 0);
        player.All<ProtoCriticalPointJackpot>().Require(Row).IsHaveFreeResetTimes = true;
    }

    protected override IEnumerable<Goods> Reached(Player player) => CriticalPointProgress.Reached(player, Row);

    protected override void Clear(Player player)
    {
        CriticalPointProgress.End(player, Row);
        player.All<ProtoCriticalPointStage>().RemoveAll(road => road.Id == Row);
        player.All<ProtoCriticalPointJackpot>().RemoveAll(board => board.Id == Row);
    }
}
