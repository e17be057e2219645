namespace Tideward.Server;

/// <summary>Paying and receiving. Everything that is received is also added to the answer, so that pages can show it.</summary>
internal static class Belongings
{
    public static int CountOf(this Player player, int itemId) => player.All<ProtoItem>().Find(itemId)?.Num ?? 0;

    /// <summary>Pieces that a mecha wears take no room.</summary>
    public static int FreeBagPlaces(this Player player) =>
        Settings.BagPlaces + player.Profile.WidgetPackageCount
        - player.All<ProtoWidget>().Count(piece => piece.WidgetGroupId == "");

    public static void Pay(this Player player, Goods cost, ErrorCode? whenShort = null)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(cost.Count);
        Refusal.If(player.CountOf(cost.Id) < cost.Count, whenShort ?? ShortOf(cost.Id));
        if (player.All<ProtoItem>().Find(cost.Id) is not { } stack)
            return;
        stack.Num -= cost.Count;
        if (cost.Id == ItemIds.Diamonds)
            player.Profile.TotalRecharge = int.CreateSaturating(player.Profile.TotalRecharge + 100L * cost.Count);
        if (stack.Num == 0)
            player.All<ProtoItem>().Remove(stack);
    }

    /// <summary>
    /// Everything is paid, or nothing. If the client has offered to buy what is short, it is bought for diamonds, and the player
    /// keeps what is left over of the packs.
    /// </summary>
    public static void Pay(this Player player, IEnumerable<Goods> costs, bool buyShortfall = false)
    {
        var all = costs.ToList();
        foreach (var lack in buyShortfall ? Shortfall.Of(all, player.CountOf, player.Bought).Missing : [])
        {
            var (good, packs) = Shortfall.PurchaseOf(lack) ?? throw new Refusal(ShortOf(lack.Id));
            player.Stow(player.Buy(good, packs));
        }

        foreach (var cost in all)
            player.Pay(cost);
    }

    /// <summary>Level and quality apply to pieces only. Pieces that do not fit into the bag wait in a letter.</summary>
    public static void Receive(this Player player, Goods goods, int level = 1, WidgetQualityType quality = default)
    {
        if (goods.Count <= 0)
            return;

        if (goods.IsItem)
        {
            // A count of 0 tells the result page that the player had this pilot already.
            var isKnownPilot = PilotIn(Refusal.UnlessRow<ItemData>(goods.Id)) is { } pilot
                && player.All<ProtoGirl>().Find(pilot) is not null;
            player.Send(new ProtoViewItem { Id = goods.Id, Num = isKnownPilot ? 0 : goods.Count });
            player.Stow(goods);
            player.Count(Deed.ItemReceived, goods.Count, goods.Id);
            return;
        }

        for (var i = 0; i < goods.Count; i++)
        {
            var piece = player.FreeBagPlaces() > 0 ? player.AddPiece(goods.Id, level, quality) : null;
            if (piece is null)
                Letters.Keep(player, Drops.PieceOf(goods.Id, level, quality));
            player.Send(piece is null
                ? new ProtoViewItem { Id = goods.Id, Num = 1, StuffType = StuffType.Widget, QualityType = quality, Level = level }
                : new ProtoViewItem { Id = goods.Id, Num = 1, StuffType = StuffType.Widget, WidgetId = piece.Id });
        }
    }

    public static void ReceiveAll(this Player player, IEnumerable<Goods> goods)
    {
        foreach (var each in goods)
            player.Receive(each);
    }

    /// <summary>How many more of an item the player can hold.</summary>
    public static int RoomFor(this Player player, int itemId) =>
        Refusal.UnlessRow<ItemData>(itemId).OverlyingLimit is > 0 and var limit
            ? Math.Max(0, limit - player.CountOf(itemId))
            : int.MaxValue - player.CountOf(itemId);

    /// <summary>
    /// Adds items without showing them. What the player cannot hold waits in a letter. An item that stands for a pilot brings the
    /// pilot, and is not kept.
    /// </summary>
    public static void Stow(this Player player, Goods goods)
    {
        var row = Refusal.UnlessRow<ItemData>(goods.Id);
        if (PilotIn(row) is { } pilot)
        {
            for (var i = 0; i < goods.Count; i++)
                player.Enlist(pilot);
            return;
        }

        var fits = Math.Min(goods.Count, player.RoomFor(goods.Id));
        player.All<ProtoItem>().FindOrAdd(new() { Id = goods.Id }).Num += fits;
        if (fits < goods.Count)
            Letters.Keep(player, new() { Id = goods.Id, Num = goods.Count - fits });
    }

    public static ProtoWidget AddPiece(this Player player, int rowId, int level, WidgetQualityType quality)
    {
        var piece = new ProtoWidget
        {
            Id = player.Ledger.NewId('w'),
            WidgetConfigId = rowId,
            Level = level,
            UseLevel = level,
            QualityType = quality,
        };
        piece.DeputyAttributes = SecondaryAttributes.Roll(player.Dice, piece);
        piece.BattlePower = Power.OfPiece(piece);
        player.Collect(rowId, CollectTypes.Widget);
        SummerCollection.Find(player, rowId);
        return player.All<ProtoWidget>().Add(piece);
    }

    public static void Collect(this Player player, int rowId, CollectTypes kind) =>
        player.All<ProtoCollect>().FindOrAdd(new() { Id = rowId, CollectType = kind }).CollectCount++;

    private static ErrorCode ShortOf(int itemId) =>
        itemId == ItemIds.Diamonds ? ErrorCode.DiamondNotEnough
        : itemId == ItemIds.Gold ? ErrorCode.CoinsNotEnough
        : ErrorCode.ItemNumNotEnough;

    private static int? PilotIn(ItemData item) =>
        item is { IfCanAutoUse: true, UsedGetType: UsedGetType.GetPilot, UsedGetPara: [var pilot, ..] } ? pilot : null;
}
