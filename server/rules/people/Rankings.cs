/*
 * Builds a board by scoring the guests with a function chosen for that board, adding the player's
 * own row and numbering them from the highest value down. The weekly boss board is passed on to
 * MeetingRivals instead. Notice reads a finished list and keeps the player's best place in the
 * ledger, so it needs rows whose ranks are already set.
 */
namespace Tideward.Server;

/// <summary>How the player ranks among the people of the harbour.</summary>
internal static class Rankings
{
    public const int Might = 1, AreaRepair = AreaRepairs.Ranking;
    private const int Bounty = 0, Knots = 2, WeeklyBoss = 4;
    private const int NotRanked = -1;

    /// <param name="what">The stage of the weekly boss whose fastest winners are asked for, or the area that is repaired.</param>
    public static List<ProtoRanking> Of(Player player, int board, int what = 0)
    {
        if (board == WeeklyBoss)
            return MeetingRivals.RankingOf(player, what);

        // An unknown board, or an area without data, leaves this null. Then no guest is listed,
        // and the player's row appears only if her value is above zero.
        Func<Player, GuestData, long>? theirs = board switch
        {
            Bounty => Guests.BountyOf,
            Might => Guests.MightOf,
            Knots => Guests.KnotsOf,
            FestivalTower.Ranking => TowerRivals.PointsOf,
            AreaRepair when DatasManager.TryGet1<VestaAreaRepairData>(what) is { } area =>
                (_, guest) => Donors.GivenBy(guest, area, player.Now.Utc),
            _ => null,
        };
        var own = Own(player, board, what);
        var isRanked = own.Value > 0;
        List<ProtoRanking> rows =
            [.. DatasManager.Gets<GuestData>().Where(_ => theirs is not null).Select(guest => new ProtoRanking
        {
            Id = guest.ID,
            Name = guest.Name,
            Level = Guests.LevelOf(player, guest),
            BgGirl = guest.Pilot,
            Value = theirs!(player, guest),
        })];
        rows.RemoveAll(row => row.Value <= 0);
        if (isRanked)
            rows.Add(own);
        // The sort is stable and the player was added last, so in a tie she stands below the
        // guests: with 50 against 50, the guest is first and she is second.
        rows = [.. rows.OrderByDescending(row => row.Value)];
        foreach (var (place, row) in rows.Index())
            row.Rank = place + 1;

        // Even unranked, the player sees her own line.
        if (!isRanked && theirs is not null)
            rows.Add(own);
        return rows;
    }

    /// <summary>The neighbour whom the player has just overtaken comments on it, once for each place.</summary>
    public static void Notice(Player player, List<ProtoRanking> rows)
    {
        var (rank, best) = (rows.Find(row => row.Id == player.Id)?.Rank ?? NotRanked, player.Ledger.BestRank);
        // A best of 0 means that she has held no place yet; her first one is stored without a
        // comment. With a best of 5, reaching 3 stores 3 and the guest in place 4 speaks. Falling
        // back and regaining 3 changes nothing.
        if (rank < 1 || (best > 0 && rank >= best))
            return;
        player.Ledger.BestRank = rank;
        if (best > 0 && rows.Find(row => row.Rank == rank + 1) is { } passed)
            player.Hear(passed.Id, "player_passed");
    }

    private static ProtoRanking Own(Player player, int board, int what) => new()
    {
        Rank = NotRanked,
        Id = player.Id,
        Name = player.Profile.Name,
        Level = player.Profile.Level,
        BgGirl = player.Profile.BgGirlId,
        Value = board switch
        {
            Bounty => player.CountOf(ItemIds.Bounty),
            Might => player.TeamPowers().FirstOrDefault(),
            Knots => player.CountOf(ItemIds.Knots),
            FestivalTower.Ranking => player.All<ProtoTower>().FirstOrDefault()?.TowerPoint ?? 0,
            AreaRepair => player.Only<ProtoVestaBase>().AreaDonation.GetValueOrDefault(what),
            _ => 0,
        },
    };
}
