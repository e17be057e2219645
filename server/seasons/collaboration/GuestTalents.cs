namespace Tideward.Server;

/// <summary>
/// What the guests teach the player. Their talents are nodes of the base's tech tree, but hang on the level of the waiting room,
/// and leave with the guests.
/// </summary>
internal static class GuestTalents
{
    /// <summary>The game shows a talent as open once the tree holds it, at level 0.</summary>
    public static void Open(Player player)
    {
        if (!Season.IsRunning(player, GuestSeason.Visit))
            return;
        var learned = player.Only<ProtoTechTree>().TechDic;
        foreach (var talent in DatasManager.Gets<MCVTechTreeData>().Where(node => node.TechType == MCVTechTreeData.GuestTalent))
        {
            if (!learned.ContainsKey(talent.ID) && Objection(player, talent) is null)
                learned[talent.ID] = 0;
        }
    }

    public static void Learn(Player player, MCVTechTreeData talent)
    {
        GuestSeason.RequireRunning(player);
        if (Objection(player, talent) is { } objection)
            throw new Refusal(objection);
        var learned = player.Only<ProtoTechTree>().TechDic;
        var next = NextLevel(learned, talent)!;
        player.Pay(Goods.In(next.ItemCost));
        learned[talent.ID] = next.TechLevel;
        Open(player);
        player.Count(Deed.GuestTalentLearned, what: talent.ID);
    }

    /// <summary>How often they have taught her something since they came.</summary>
    public static int TimesLearned(Player player) => LearnedBy(player).Sum(talent => talent.Value);

    /// <summary>Next year they teach from the beginning.</summary>
    public static void Forget(Player player)
    {
        foreach (var (talent, _) in LearnedBy(player))
            player.Only<ProtoTechTree>().TechDic.Remove(talent);
    }

    private static List<KeyValuePair<int, int>> LearnedBy(Player player) =>
    [
        .. player.Only<ProtoTechTree>().TechDic
            .Where(node => DatasManager.TryGet1<MCVTechTreeData>(node.Key)?.TechType == MCVTechTreeData.GuestTalent),
    ];

    /// <summary>Why its next level can't be learned yet, whatever it costs.</summary>
    private static ErrorCode? Objection(Player player, MCVTechTreeData talent)
    {
        var learned = player.Only<ProtoTechTree>().TechDic;
        if (NextLevel(learned, talent) is not { } next)
            return ErrorCode.TechTreeNodeLevelLimit;
        return TechRoomOperations.RoomOf(player).Level < next.VestaTechLevel ? ErrorCode.VestaTechRoomLevelLeak
            : Goods.In(talent.PreTech).Any(need => need.Id != 0 && learned.GetValueOrDefault(need.Id) < need.Count)
                ? ErrorCode.TechTreeNodeUnlock
            : null;
    }

    private static MCVTechTreeLevelData? NextLevel(Dictionary<int, int> learned, MCVTechTreeData talent) => Array.Find(
        DatasManager.Gets<MCVTechTreeLevelData>(),
        row => row.TechId == talent.ID && row.TechLevel == learned.GetValueOrDefault(talent.ID) + 1);
}
