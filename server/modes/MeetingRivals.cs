namespace Tideward.Server;

/// <summary>
/// The neighbours hold meetings too. How fast they are follows from who they are and from the week, not from when somebody looks.
/// </summary>
internal static class MeetingRivals
{
    private const string Letter = "WeeklyRank";
    private const int Resolution = 1013, DaysForPrize = 30;

    /// <summary>The fastest and the slowest neighbour, as shares of the time that good hands take.</summary>
    private const float Fastest = 0.8f, Slowest = 1.5f;

    /// <summary>From Monday on.</summary>
    private const int HoursOfMeetings = 24 * 5;

    /// <summary>One neighbour in so many has time for a boss in a week.</summary>
    private const int OneIn = 3;

    /// <summary>The player and the neighbours who have won this week, the fastest first, and of two equal times the earlier.</summary>
    public static List<ProtoRanking> RankingOf(Player player, int stage)
    {
        List<ProtoRanking> rows = DatasManager.TryGet1<WeeklyStageData>(stage) is { GoodSeconds: > 0 } boss
            ? [.. DatasManager.Gets<GuestData>().Select(guest => EntryOf(player, guest, boss)).OfType<ProtoRanking>()]
            : [];
        if (player.All<ProtoWeeklyStage>().Find(stage) is { CompleteCount: > 0 } own)
        {
            rows.Add(new()
            {
                Id = player.Id,
                Name = player.Profile.Name,
                Level = player.Profile.Level,
                BgGirl = player.Profile.BgGirlId,
                BossLevel = own.FastestLevel(),
                BossCompleteSecond = own.CompleteSecond,
                BossCompleteTime = own.CompleteTime / 1000,
            });
        }

        rows = [.. rows.OrderBy(row => row.BossCompleteSecond).ThenBy(row => row.BossCompleteTime)];
        foreach (var (place, row) in rows.Index())
            row.Rank = place + 1;
        return rows;
    }

    /// <summary>
    /// After a week's last minute the player hears of her best place. Only the first three bring more than one resolution.
    /// </summary>
    /// <param name="lastMinute">Of that week.</param>
    public static void Award(Player player, Moment lastMinute) => player.At(lastMinute, then =>
    {
        var ranks =
            from stage in DatasManager.Gets<WeeklyStageData>()
            where stage.KillCount > 0
            select RankingOf(then, stage.ID).Find(row => row.Id == player.Id)?.Rank into rank
            where rank > 0
            select rank.Value;
        if (ranks.Order().FirstOrDefault() is > 0 and var best
            && DatasManager.Gets<MailTemplateData>().FirstOrDefault(row => row.Name == Letter) is { } words)
            player.Post(words, [new(Resolution, Math.Max(1, 4 - best))], DaysForPrize, best);
    });

    private static ProtoRanking? EntryOf(Player player, GuestData guest, WeeklyStageData boss)
    {
        var luck = Dice.Of(player.Now.Week, guest.ID, boss.ID);
        var begun = player.Now.Next(TimeSpan.FromDays(1)) + -TimeSpan.FromDays((player.Now.Day % 7) + 1);
        var at = begun + TimeSpan.FromHours(luck.Next(HoursOfMeetings));
        if (luck.Next(OneIn) != 0 || at >= player.Now)
            return null;
        return new()
        {
            Id = guest.ID,
            Name = guest.Name,
            Level = Guests.LevelOf(player, guest),
            BgGirl = guest.Pilot,
            BossLevel = WeeklyExt.LevelsBelow(boss.ID, (int)Guests.MightOf(player, guest)) + 1,
            BossCompleteSecond = (int)(boss.GoodSeconds * (Fastest + ((Slowest - Fastest) * luck.NextSingle()))),
            BossCompleteTime = at.Milliseconds / 1000,
        };
    }
}
