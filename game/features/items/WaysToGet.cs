using Tideward.Features.Shop;

namespace Tideward.Features.Items;

/// <summary>Where more of an item comes from, besides the stages in which it falls.</summary>
public static class WaysToGet
{
    /// <summary>The features that are open, by the names on their buttons.</summary>
    public static IEnumerable<string> Of(int item)
    {
        if (DataTools.CheckButtonOpen(ButtonOpenType.Base) && IsMadeAtTheBase(item))
            yield return DataTools.GetButtonOpenTypeString(ButtonOpenType.Base);
        if (DataTools.CheckButtonOpen(ButtonOpenType.Expedition)
            && DatasManager.Gets<ExpeditionMissionData>().Any(post => Brings(post.BasicReward, item) || Brings(post.BigReward, item)))
            yield return DataTools.GetButtonOpenTypeString(ButtonOpenType.Expedition);
        if (IsInTheShop(item))
            yield return DataTools.GetButtonOpenTypeString(ButtonOpenType.Shop);
    }

    public static bool IsInTheShop(int item) => DataTools.CheckButtonOpen(ButtonOpenType.Shop) && ShopUI.TabWith(item) > 0;

    public static bool Any(int item) => ItemTipsUI.SourcesOf(item).Length > 0 || Of(item).Any();

    private static bool IsMadeAtTheBase(int item) => DatasManager.Gets<MCVOrderData>()
        .Select(order => DatasManager.TryGet1<MCVAwardData>(order.AwardId)).OfType<MCVAwardData>()
        .Any(award => Brings(award.MustAward, item)
            || DatasManager.Gets<MCVAwardGroupData>().Any(extra => extra.GroupId == award.RandomGroupId && extra.ItemID == item));

    private static bool Brings(int[,] goods, int item) => Goods.In(goods).Any(each => each.Id == item);
}
