using Tideward.Features.Shop;

namespace Tideward.Features.Items;

/// <summary>Where more of an item comes from, besides the stages in which it falls.</summary>
public static class WaysToGet
{
    /// <summary>Shops that have no counter in the shop, by the features that they belong to.</summary>
    private static readonly (ButtonOpenType Feature, int[] Shops)[] Counters =
    [
        (ButtonOpenType.Develop, [81, 82, 83]), (ButtonOpenType.WeeklyDungeon, [3005, 3006]), (ButtonOpenType.AbilityTest, [3004]),
    ];

    /// <summary>The rooms of the base that make it, and the features that bring it, as far as they are open.</summary>
    public static IEnumerable<string> Of(int item)
    {
        if (DataTools.CheckButtonOpen(ButtonOpenType.Base))
        {
            foreach (var room in RoomsThatMake(item))
                yield return room.RoomName;
        }

        if (DataTools.CheckButtonOpen(ButtonOpenType.Expedition) && DatasManager.Gets<ExpeditionMissionData>()
            .Any(post => Brings(post.BasicReward, item) || Brings(post.BigReward, item)))
            yield return NameOf(ButtonOpenType.Expedition);
        if (AreStubs(item) && DataTools.CheckButtonOpen(ButtonOpenType.Recruit))
            yield return NameOf(ButtonOpenType.Recruit);
        foreach (var (feature, _) in Counters)
        {
            if (IsAtTheCounterOf(feature, item))
                yield return NameOf(feature);
        }

        if (IsInTheShop(item))
            yield return NameOf(ButtonOpenType.Shop);
        foreach (var place in InSeason(item))
            yield return place;
    }

    /// <summary>The areas of the seasons that run where it falls.</summary>
    public static IEnumerable<string> InSeason(int item) => Doors.InSeason.SelectMany(door => door.PlacesOf(item));

    public static bool IsInTheShop(int item) => DataTools.CheckButtonOpen(ButtonOpenType.Shop) && ShopUI.TabWith(item) > 0;

    /// <summary>Whether that feature has a counter of its own that sells it, and is open.</summary>
    public static bool IsAtTheCounterOf(ButtonOpenType feature, int item) =>
        DataTools.CheckButtonOpen(feature) && Counters.Any(counter => counter.Feature == feature && DatasManager.Gets<ShopData>()
            .Any(good => good.ItemID == item && good.IfDisplay && counter.Shops.Contains(good.ShopID)));

    public static bool Any(int item) => ItemTipsUI.SourcesOf(item).Length > 0 || Of(item).Any();

    /// <summary>They come in place of a pilot who is aboard already.</summary>
    public static bool AreStubs(int item) => DatasManager.TryGet1<ItemData>(item)?.ItemType == ItemType.PilotFragment;

    private static string NameOf(ButtonOpenType feature) => DataTools.GetOpenFunctionString((int)feature) ?? "";

    private static IEnumerable<MCVRoomData> RoomsThatMake(int item)
    {
        var awards = DatasManager.Gets<MCVAwardData>().Where(award => Brings(award.MustAward, item) || MayBring(award, item))
            .Select(award => award.ID).ToHashSet();
        var groups = DatasManager.Gets<MCVOrderGroupData>()
            .Where(entry => awards.Contains(DatasManager.TryGet1<MCVOrderData>(entry.OrderId)?.AwardId ?? 0))
            .Select(entry => entry.GroupID).ToHashSet();
        return DatasManager.Gets<MCVUpgradeData>()
            .Where(level => groups.Contains(level.OrderGroupID)
                || DatasManager.TryGet1<MCVRoomFunctionData>(level.ProduceFunction)?.ProduceItemId == item)
            .Select(level => level.RoomID).Distinct().Select(id => DatasManager.TryGet1<MCVRoomData>(id)).OfType<MCVRoomData>();
    }

    private static bool MayBring(MCVAwardData award, int item) => DatasManager.Gets<MCVAwardGroupData>()
        .Any(extra => extra.GroupId == award.RandomGroupId && extra.ItemID == item);

    private static bool Brings(int[,] goods, int item) => Goods.In(goods).Any(each => each.Id == item);
}
