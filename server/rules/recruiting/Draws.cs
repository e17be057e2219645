namespace Tideward.Server;

/// <summary>Who comes when a port is called, and what an order for equipment turns into.</summary>
internal static class Draws
{
    /// <summary>After this many builds, the piece is one that the first team needs.</summary>
    private const int BuildsToNeeded = 3;

    public static IEnumerable<RecruitLibraryData> Of(int pool) =>
        DatasManager.Gets<RecruitLibraryData>().Where(entry => entry.Pool == pool);

    /// <summary>
    /// A full bar brings the rarest pilot who is not aboard yet, and starts again. If nobody new can be met here, it stays full
    /// for another port or a later area. Once all are aboard, it brings one of the rarest old friends, whatever port was called.
    /// </summary>
    public static RecruitLibraryData Pilot(Player player, int pool)
    {
        var profile = player.Profile;
        if (++profile.RecruitValue >= Settings.RecruitPoints)
        {
            var newcomers = NewcomersFor(player);
            List<RecruitLibraryData> open =
                [.. newcomers.AreAllAboard ? Newcomers.Ports.SelectMany(port => Of(port.ID)) : newcomers.At(pool)];
            var rarest = player.Dice.Draw(open.Where(entry => entry.Weight == open.Min(other => other.Weight)), _ => 1);
            profile.RecruitValue = rarest is null ? Settings.RecruitPoints : 0;
            if (rarest is not null)
                return rarest;
        }

        return Any(player, pool);
    }

    /// <summary>
    /// If the pilot drawn cannot be met yet, another of the same quality comes instead, from another port if necessary.
    /// </summary>
    public static RecruitLibraryData Any(Player player, int pool)
    {
        var drawn = player.Dice.Draw(Of(pool), entry => entry.Weight) ?? throw new Refusal(ErrorCode.NotExists);
        var newcomers = NewcomersFor(player);
        return newcomers.CanCome(drawn)
            ? drawn
            : player.Dice.Draw(newcomers.Answering(pool, PilotOf(drawn.StuffID).GirlQualityType), entry => entry.Weight) ?? drawn;
    }

    /// <summary>
    /// A full bar brings a piece of the best quality that the order can become. The first build is a weapon, which the player will
    /// see in every battle. A limited order keeps to the chances of its suits.
    /// </summary>
    public static RecruitLibraryData Piece(Player player, int pool, bool isFull)
    {
        var all = Of(pool).ToList();
        var best = all.Max(entry => entry.Quality);
        var drawn = player.Dice.Draw(all.Where(entry => !isFull || entry.Quality == best), entry => entry.Weight)
            ?? throw new Refusal(ErrorCode.NotExists);
        if (Refusal.UnlessRow<RecruitData>(pool).IsLimitedBuild)
            all.RemoveAll(entry => SuitOf(entry) != SuitOf(drawn));
        if (player.Ledger.Builds == 1)
            return Instead(row => row.EquipType == EquipType.Weapon) ?? drawn;
        if (player.Ledger.Builds % BuildsToNeeded != 0)
            return drawn;
        return Needs.OfFirstTeam(player, drawn.Quality)
            .Select(needed => Instead(row => row.EquipSubType == needed)).FirstOrDefault(piece => piece is not null) ?? drawn;

        RecruitLibraryData? Instead(Func<WidgetData, bool> isWanted) => player.Dice.Draw(
            all.Where(entry => entry.Quality == drawn.Quality && isWanted(Refusal.UnlessRow<WidgetData>(entry.StuffID))),
            entry => entry.Weight);
    }

    private static int SuitOf(RecruitLibraryData entry) => Refusal.UnlessRow<WidgetData>(entry.StuffID).SuitID;

    private static int LastArea(Player player) => player.All<ProtoArea>().Select(area => area.Id).DefaultIfEmpty().Max();

    private static bool IsAboard(Player player, int notice) => player.All<ProtoGirl>().Find(PilotOf(notice).ID) is not null;

    private static GirlData PilotOf(int notice) =>
        Refusal.UnlessRow<GirlData>(Refusal.UnlessRow<ItemData>(notice).UsedGetPara[0]);

    public static Newcomers NewcomersFor(Player player)
    {
        var coming = player.All<ProtoRecruit>()
            .Select(job => Refusal.UnlessRow<RecruitLibraryData>(job.RecruitLibraryId).StuffID).ToHashSet();
        return new(notice => coming.Contains(notice) || IsAboard(player, notice), LastArea(player));
    }
}
