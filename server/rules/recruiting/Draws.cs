namespace Tideward.Server;

/// <summary>Who comes when a port is called, and what an order for equipment turns into.</summary>
internal static class Draws
{
    /// <summary>After this many builds, the piece is one that the first team needs.</summary>
    private const int BuildsToNeeded = 3;

    /// <summary>A pilot has come whom the whole harbour wants to see.</summary>
    public static bool IsRare(Deed deed, int pilot) => deed == Deed.PilotRecruited
        && DatasManager.Get<GirlData>(pilot) is { GirlQualityType: >= GirlQualityType.SSR };

    public static IEnumerable<RecruitLibraryData> Of(int pool) =>
        DatasManager.Gets<RecruitLibraryData>().Where(entry => entry.Pool == pool);

    /// <summary>
    /// A full bar brings the rarest pilot who is not aboard yet, and starts again. If the port's only new pilots belong to an
    /// area that has not been reached, it stays full.
    /// </summary>
    public static RecruitLibraryData Pilot(Player player, int pool)
    {
        var profile = player.Profile;
        var all = Of(pool).ToList();
        if (++profile.RecruitValue >= Settings.RecruitPoints)
        {
            var newcomers = all.Where(entry => !IsExpected(player, entry)).ToList();
            var candidates = newcomers.Count == 0 ? all : newcomers.Where(entry => CanBeMet(player, entry));
            var rarest = candidates.MinBy(entry => entry.Weight);
            profile.RecruitValue = rarest is null ? Settings.RecruitPoints : 0;
            if (rarest is not null)
                return rarest;
        }

        return Any(player, pool);
    }

    /// <summary>
    /// If the pilot drawn cannot be met yet, another of the same quality comes instead, from another port if necessary, so that the
    /// published rates hold for every player.
    /// </summary>
    public static RecruitLibraryData Any(Player player, int pool)
    {
        var drawn = player.Dice.Draw(Of(pool), entry => entry.Weight) ?? throw new Refusal(ErrorCode.NotExists);
        if (CanBeMet(player, drawn))
            return drawn;

        var quality = PilotOf(drawn).GirlQualityType;
        var others = DatasManager.Gets<RecruitData>().Where(port => port.RecruitType == RecruitType.PilotRecruit)
            .Select(port => port.ID).Prepend(pool);
        return others.Select(Instead).FirstOrDefault(entry => entry is not null) ?? drawn;

        RecruitLibraryData? Instead(int port) => player.Dice.Draw(
            Of(port).Where(entry => CanBeMet(player, entry) && PilotOf(entry).GirlQualityType == quality), entry => entry.Weight);
    }

    /// <summary>
    /// A full bar brings a piece of the best quality that the order can become. The first build is a weapon, which the player will
    /// see in every battle.
    /// </summary>
    public static RecruitLibraryData Piece(Player player, int pool, bool isFull)
    {
        var all = Of(pool).ToList();
        var best = all.Max(entry => entry.Quality);
        var drawn = player.Dice.Draw(all.Where(entry => !isFull || entry.Quality == best), entry => entry.Weight)
            ?? throw new Refusal(ErrorCode.NotExists);
        if (player.Ledger.Builds == 1)
            return Instead(row => row.EquipType == EquipType.Weapon);
        if (player.Ledger.Builds % BuildsToNeeded != 0)
            return drawn;
        var needed = Needs.OfFirstTeam(player);
        return Instead(row => row.EquipSubType == needed);

        RecruitLibraryData Instead(Func<WidgetData, bool> isWanted) => player.Dice.Draw(
            all.Where(entry => entry.Quality == drawn.Quality && isWanted(Refusal.UnlessRow<WidgetData>(entry.StuffID))),
            entry => entry.Weight) ?? drawn;
    }

    /// <summary>
    /// Some come with the story, and are only met again at the ports. The others wait in an area that the player has to reach.
    /// </summary>
    private static bool CanBeMet(Player player, RecruitLibraryData entry) =>
        IsAboard(player, entry) || (entry.Area > 0 && player.All<ProtoArea>().Any(area => area.Id >= entry.Area));

    private static bool IsAboard(Player player, RecruitLibraryData entry) =>
        player.All<ProtoGirl>().Find(PilotOf(entry).ID) is not null;

    private static GirlData PilotOf(RecruitLibraryData entry) =>
        Refusal.UnlessRow<GirlData>(Refusal.UnlessRow<ItemData>(entry.StuffID).UsedGetPara[0]);

    /// <summary>The pilot is aboard, on her way, or a part of the story.</summary>
    private static bool IsExpected(Player player, RecruitLibraryData entry) => entry.Area == 0 || IsAboard(player, entry)
        || player.All<ProtoRecruit>().Any(job => Ordered(job).StuffID == entry.StuffID);

    private static RecruitLibraryData Ordered(ProtoRecruit job) => Refusal.UnlessRow<RecruitLibraryData>(job.RecruitLibraryId);
}
