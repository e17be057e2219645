using Tideward.Server;

namespace Tideward.Harness.Balance.Economy;

/// <summary>
/// What a player does with shells that nothing else needs: she buys paper, and refits her attributes, the poorest first, until it is
/// used up.
/// </summary>
internal static class Sandpaper
{
    private const int ShopRow = 408, MostPacks = 999;

    /// <summary>Of the most that an attribute can be. Whoever has come so far takes the next.</summary>
    private const float Fine = 0.97f;

    /// <param name="player">Whose paper it is.</param>
    /// <param name="shells">So many she keeps for tomorrow.</param>
    public static void Use(Player player, int shells)
    {
        var pack = DatasManager.Get<ShopData>(ShopRow)!;
        if ((player.CountOf(ItemIds.Gold) - shells) / pack.Price is > 0 and var packs)
            ShopOperations.BuyShopItem(player, new() { I32_1 = ShopRow, I32_2 = Math.Min(packs, MostPacks) });
        while (player.CountOf(Settings.Refit.Id) >= Settings.Refit.Count && Poorest(player) is var (piece, position))
        {
            var request = new RequestOperation { Str_1 = piece.Id, I32_1 = position };
            StoreyOperations.WidgetRefine(player, request);
            var (worn, offered) = (piece.DeputyAttributes[position], piece.RefineAttributes[position]);
            request.I32_2 = offered.FindIndex(each => each.AttributeName == worn.AttributeName && each.AttributeValue > worn.AttributeValue);
            StoreyOperations.CompleteWidgetRefine(player, request);
        }
    }

    private static (ProtoWidget Piece, int Position)? Poorest(Player player) =>
        player.All<ProtoWidget>().Where(piece => piece.WidgetGroupId != "").OrderByDescending(piece => piece.BattlePower)
            .SelectMany(piece => piece.DeputyAttributes.Index()
                .Where(each => each.Item.Max > 0 && each.Item.AttributeValue < Fine * each.Item.Max
                    && SecondaryAttributes.IsRefinable(piece, each.Item)
                    && (piece.RefineAttributes.ContainsKey(each.Index) || piece.RefineAttributes.Count <= piece.OpenPositionNum))
                .Select(each => ((ProtoWidget, int)?)(piece, each.Index)))
            .FirstOrDefault();
}
