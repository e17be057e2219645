using Tideward.Server;

namespace Tideward.Harness.Balance.Economy;

/// <summary>
/// What a player does with shells and parts that nothing else needs: she buys paper, and refits her attributes, the poorest first,
/// until it is used up. There is always one that could be better.
/// </summary>
internal static class Sandpaper
{
    /// <summary>The goods: paper for shells, and at the works' counter forks and paper for parts.</summary>
    private const int ForShells = 408, Forks = 8102, ForParts = 8101;

    /// <summary>Her stores hold no more paper than ten times that.</summary>
    private const int MostPacks = 900;

    /// <summary>So many parts she keeps, for what she builds.</summary>
    private const int PartsToBuildWith = 500;

    /// <summary>Of the most that an attribute can be. Whoever has come so far takes the next, and begins anew behind the last.</summary>
    private const float Fine = 0.97f;

    /// <param name="player">Whose paper it is.</param>
    /// <param name="shells">So many she keeps for tomorrow.</param>
    public static void Use(Player player, int shells)
    {
        Buy(player, ForShells, shells);
        foreach (var piece in Worn(player))
        {
            while (HasHiddenPosition(piece) && Buy(player, Forks, PartsToBuildWith, most: Settings.RefitPosition.Count))
                StoreyOperations.AddWidgetRefinePosition(player, new() { Str_1 = piece.Id });
        }

        Buy(player, ForParts, PartsToBuildWith, most: MostPacks / 2);
        while (player.CountOf(Settings.Refit.Id) >= Settings.Refit.Count && Poorest(player) is var (piece, position))
        {
            var request = new RequestOperation { Str_1 = piece.Id, I32_1 = position };
            StoreyOperations.WidgetRefine(player, request);
            var (worn, offered) = (piece.DeputyAttributes[position], piece.RefineAttributes[position]);
            request.I32_2 = offered
                .FindIndex(each => each.AttributeName == worn.AttributeName && each.AttributeValue > worn.AttributeValue);
            StoreyOperations.CompleteWidgetRefine(player, request);
        }
    }

    /// <param name="kept">Of what it costs, so much stays.</param>
    private static bool Buy(Player player, int row, int kept, int most = MostPacks)
    {
        var good = DatasManager.Get<ShopData>(row)!;
        var packs = Math.Min((player.CountOf(DataTools.GetMoneyId(good.MoneyType)) - kept) / good.Price, most);
        if (packs > 0)
            ShopOperations.BuyShopItem(player, new() { I32_1 = row, I32_2 = packs });
        return packs > 0;
    }

    private static List<ProtoWidget> Worn(Player player) =>
        [.. player.All<ProtoWidget>().Where(piece => piece.WidgetGroupId != "").OrderByDescending(piece => piece.BattlePower)];

    private static bool HasHiddenPosition(ProtoWidget piece) => piece.OpenPositionNum + 1
        < piece.DeputyAttributes.Count(attribute => SecondaryAttributes.IsRefinable(piece, attribute));

    private static (ProtoWidget Piece, int Position)? Poorest(Player player)
    {
        var poor = Worn(player).SelectMany(piece => piece.DeputyAttributes.Index()
            .Where(each => each.Item.Max > 0 && each.Item.AttributeValue < each.Item.Max
                && SecondaryAttributes.IsRefinable(piece, each.Item)
                && (piece.RefineAttributes.ContainsKey(each.Index) || piece.RefineAttributes.Count <= piece.OpenPositionNum))
            .Select(each => (Piece: piece, Position: each.Index, Share: each.Item.AttributeValue / each.Item.Max)));
        var next = poor.FirstOrDefault(each => each.Share < Fine);
        if (next.Piece is null)
            next = poor.OrderBy(each => each.Share).FirstOrDefault();
        return next.Piece is null ? null : (next.Piece, next.Position);
    }
}
