using Tideward.Server;

namespace Tideward.Harness.Balance.Economy;

/// <summary>
/// How a player builds on to what her pilots wear: the first team's pieces first, each through all its storeys. What nobody wears
/// is the material, and shells and parts pay the builders.
/// </summary>
internal static class Builders
{
    /// <summary>The builders' things, at the works' counter for parts: each good by the item that it sells.</summary>
    private const int Counter = 83;

    public static void Work(Player player, RequestOperation request)
    {
        while (Site(player) is { } piece)
        {
            if (piece.ModuleExp >= Storeys.Height(piece))
            {
                var needs = Goods.In(Storeys.End(piece, piece.HeresyBreakLevel + 1).BreakItem).ToList();
                if (!needs.TrueForAll(need => Buy(player, need)))
                    return;
                StoreyOperations.WidgetBreakThrough(player, new() { Str_1 = piece.Id });
                continue;
            }

            var spare = player.All<ProtoWidget>().FirstOrDefault(other => other.WidgetGroupId == "" && !other.Locked
                && other.UseLevel <= player.Profile.Level);
            if (spare is null || player.CountOf(ItemIds.Gold) < Settings.GoldPerStoreyExp * DataTools.GetHeresyExp([spare], piece))
                return;
            StoreyOperations.WidgetModuleLevelUp(player, new() { Str_1 = piece.Id, Str_Array = [spare.Id] });
        }
    }

    /// <summary>The piece that grows next; null when all have grown as far as they can.</summary>
    public static ProtoWidget? Site(Player player) => Wish.Team(player).Concat(Wish.Others(player))
        .SelectMany(pilot => player.MechaOf(pilot).Widgets.Values).Select(player.All<ProtoWidget>().Require)
        .FirstOrDefault(piece => piece is { QualityUpTimes: 0, HeresyBreakLevel: < PieceGrowth.Storeys }
            && piece.StrengthLevel >= DataTools.GetWidgetMainProperty(piece)?.IntensifyMax
            && DataTools.GetHeresyBreakData(piece, 1) is not null);

    private static bool Buy(Player player, Goods need)
    {
        var good = DatasManager.Gets<ShopData>().First(good => good.ShopID == Counter && good.ItemID == need.Id);
        var packs = (need.Count - player.CountOf(need.Id) + good.Count - 1) / good.Count;
        if (packs <= 0)
            return true;
        if (Purchases.Left(good, player.Bought(good.ID)) < packs || player.CountOf(ItemIds.Part) < good.Price * packs)
            return false;
        ShopOperations.BuyShopItem(player, new() { I32_1 = good.ID, I32_2 = packs });
        return true;
    }
}
