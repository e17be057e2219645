namespace Tideward.Server;

/// <summary>The posts of the deck: which are on offer today, which crews are out, and how earlier ones ended.</summary>
internal static class Board
{
    /// <summary>Rows of posts lie between these, and records outside: so one number tells which is meant.</summary>
    private const int FirstRow = 1001, LastRow = Expeditions.FirstVoyage;

    private const int FirstArea = 1;
    private const int HistoryAnArea = 3, Chatter = 5;
    private static readonly TimeSpan Oldest = TimeSpan.FromHours(20);

    /// <summary>A post by its row, or an earlier voyage by its record.</summary>
    public static ProtoExpeditionMission? Find(Player player, int id) => id is >= FirstRow and <= LastRow
        ? player.All<ProtoExpeditionMission>().FirstOrDefault(post =>
            post.MissionId == id && post.MissionType == ExpeditionMissionTypes.RefreshMission)
        : player.All<ProtoExpeditionMission>().Find(id);

    /// <summary>A boat whose voyage is over is free again, also before the player has welcomed its crew.</summary>
    public static int Out(Player player) => player.All<ProtoExpeditionMission>().Count(post => IsUnderWay(player, post));

    public static bool IsUnderWay(Player player, ProtoExpeditionMission post) =>
        post.MissionStatus == ExpeditionMissionStatus.Accepted && post.EndTime > player.Now.Milliseconds;

    /// <summary>The farthest area that the player has reached decides how many crews can be out.</summary>
    public static int Boats(Player player) => DatasManager.Gets<AreaData>()
        .Where(area => player.All<ProtoArea>().Find(area.ID) is not null)
        .Select(area => area.ExpeditionQueue).DefaultIfEmpty().Max();

    /// <summary>No number comes back: the game may still be showing the voyage that had it.</summary>
    public static ProtoExpeditionMission Add(Player player, ExpeditionMissionData row, ExpeditionMissionTypes kind) =>
        player.All<ProtoExpeditionMission>().Add(new()
        {
            Id = row.ID == Expeditions.FirstVoyage ? Expeditions.FirstVoyage : LastRow + ++player.Ledger.Posts,
            MissionId = row.ID,
            AreaId = row.MissionAreaType,
            MissionType = kind,
            MissionTime = (player.Now + -(player.Dice.NextDouble() * Oldest)).Milliseconds,
        });

    /// <summary>
    /// Yesterday's posts can no longer be answered, but for the first of all: the game shows no other beside it. Crews that are out
    /// stay out.
    /// </summary>
    public static void BeginDay(Player player) => player.All<ProtoExpeditionMission>().RemoveAll(post => post is
    {
        MissionType: ExpeditionMissionTypes.RefreshMission,
        MissionStatus: ExpeditionMissionStatus.NoAccept,
        MissionId: not Expeditions.FirstVoyage,
    });

    /// <summary>
    /// Every area that the player has reached offers one post of each length, once her first crew is back. One that she answers is
    /// replaced when that crew returns, or on the next day.
    /// </summary>
    public static void Fill(Player player)
    {
        foreach (var area in player.All<ProtoArea>())
        {
            var posts = player.All<ProtoExpeditionMission>().Where(post => post.AreaId == area.Id).ToList();
            var current = posts.FindAll(post => post.MissionType == ExpeditionMissionTypes.RefreshMission);

            // The first post of all has its board to itself until its crew is back, also if another crew has sailed before.
            if (area.Id == FirstArea && (!player.Ledger.Deeds.ContainsKey($"{Deed.VoyageFinished}")
                || current.Exists(post => post.MissionId == Expeditions.FirstVoyage)))
            {
                if (current.Count == 0)
                {
                    Add(player, Refusal.UnlessRow<ExpeditionMissionData>(Expeditions.FirstVoyage),
                        ExpeditionMissionTypes.RefreshMission);
                }

                continue;
            }

            var today = current.FindAll(post => post.MissionStatus == ExpeditionMissionStatus.NoAccept
                || (player.Now with { Milliseconds = post.StartTime }).Day == player.Now.Day);
            var rows = DatasManager.Gets<ExpeditionMissionData>()
                .Where(row => row.MissionAreaType == area.Id && row.MissionType < Chatter && row.ID != Expeditions.FirstVoyage);
            foreach (var length in rows.GroupBy(row => row.MissionType))
            {
                if (length.Any(row => today.Exists(post => post.MissionId == row.ID)))
                    continue;

                // A story that can still be read comes again only if there is no other.
                var free = length.Where(row => current.TrueForAll(post => post.MissionId != row.ID)).ToList();
                var news = free.Where(row => posts.TrueForAll(post => post.MissionId != row.ID));
                if ((player.Dice.Draw(news, row => row.Weight) ?? player.Dice.Draw(free, row => row.Weight)) is { } drawn)
                    Add(player, drawn, ExpeditionMissionTypes.RefreshMission);
            }
        }
    }

    /// <summary>It can still be read, until newer stories replace it.</summary>
    public static void Shelve(Player player, ProtoExpeditionMission post)
    {
        post.MissionType = ExpeditionMissionTypes.HistoryMission;
        post.MissionStatus = ExpeditionMissionStatus.Completed;
        var old = player.All<ProtoExpeditionMission>()
            .Where(each => each.AreaId == post.AreaId && each.MissionType == ExpeditionMissionTypes.HistoryMission)
            .OrderByDescending(each => each == post)
            .ThenByDescending(each => each.EndTime)
            .Skip(HistoryAnArea)
            .ToList();
        old.ForEach(player.All<ProtoExpeditionMission>().Remove);
        Fill(player);
    }
}
