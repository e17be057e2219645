/*
 * Sells table goods, keeps likes for outfits, and passes paid orders, the month card and weekly
 * shops on to their own classes. BuyShopItem runs its checks on level, time and donation before
 * player.Buy, then grants either the chosen contents of a custom pack or the goods that Buy
 * returns with their gifts. The weekly shop methods change the shops first and then send them all.
 */
namespace Tideward.Server;

/// <summary>Buying goods for the game's own currencies, and the changing goods of the weekly shops.</summary>
[Operations]
internal static class ShopOperations
{
    private const int MostAtOnce = 999;

    public static void BuyShopItem(Player player, RequestOperation request)
    {
        var good = Refusal.UnlessRow<ShopData>(request.I32_1);
        var count = request.I32_2;
        Refusal.If(count is < 1 or > MostAtOnce, ErrorCode.ParamError);
        Refusal.If(player.Profile.Level < good.OpenLevel, ErrorCode.PlayerLevelLimit);
        Refusal.If(!Shops.IsOffered(player, good), ErrorCode.NotInActivityTime);
        Refusal.If(
            !Purchases.IsUnlocked(good, AreaRepairs.DonationLevel(player.All<ProtoVestaBase>().FirstOrDefault())),
            ErrorCode.DonateValueLeak);
        if (good.ShopSubtagType == ShopSubtagType.CustomPack)
        {
            var contents = CustomPacks.Read(good, request.Str_1 ?? "");
            // The choice text describes one pack, so only one can be bought at a time. Contents
            // are null when the choice cannot be used.
            Refusal.If(count != 1 || contents is null, ErrorCode.ParamError);
            // The result of Buy is dropped, because the chosen contents take the place of its
            // goods.
            player.Buy(good, count);
            player.ReceiveAll(contents!);
        }
        else
        {
            var goods = player.Buy(good, count);
            // Room is checked before Receive, while the new goods are not yet in the bag. The
            // price is already paid, so this refusal must undo it.
            Refusal.If(goods.IsItem && goods.Count > player.RoomFor(goods.Id), ErrorCode.PackageNotEnough);
            player.Receive(goods);
            // Gifts are given per purchase: buying 3 with a gift of 10 yields 30.
            player.ReceiveAll(Goods.In(good.GiftItem).Select(gift => gift with { Count = gift.Count * count }));
        }

        player.Count(Deed.GoodsBought, count, good.ID);
    }

    /// <summary>Once for each outfit.</summary>
    public static void LikeShopItem(Player player, RequestOperation request)
    {
        var good = Refusal.UnlessRow<ShopData>(request.I32_1);
        Refusal.If(good.GirlSkinShopID == 0, ErrorCode.ParamError);
        // The record may not exist yet, as an outfit can be liked without being bought. LikeCount
        // serves as a flag, 0 or 1.
        var record = player.All<ProtoShopItem>().FindOrAdd(new() { Id = good.ID, ShopId = good.ShopID });
        Refusal.If(record.LikeCount > 0, ErrorCode.CanNotRepeatLikeShopItem);
        record.LikeCount = 1;
    }

    /// <summary>
    /// The figure shown is the guests' likes plus the player's own.
    /// </summary>
    public static void GetShopItemLikeInfo(Player player) => player.Send(DatasManager.Gets<ShopData>()
        .Where(good => good.GirlSkinShopID > 0)
        .Select(good => new ProtoShopItemLikeInfo { Id = good.ID, LikeCount = Guests.WhoLike(good) + player.Likes(good.ID) }));

    public static void GetOrderStatus(Player player, RequestOperation request) =>
        FerryCounter.Call(player, request.UserToken!, Refusal.UnlessRow<RechargeData>(request.I32_1), request.Str_1);

    public static void GetMonthCardReward(Player player) => MonthCard.Claim(player);

    /// <summary>The client replaces all its weekly shops by those of an answer.</summary>
    public static void GetWeeklyShopList(Player player, RequestOperation request)
    {
        // An unknown map is not refused here: the client still gets the shops it has.
        // RefreshWeeklyShop does refuse it, since it takes a payment.
        if (DatasManager.TryGet1<WeeklyMapData>(request.I32_1) is { } map)
            WeeklyShops.Visit(player, map);
        player.SendAll<ProtoWeeklyShop>();
    }

    public static void RefreshWeeklyShop(Player player, RequestOperation request)
    {
        WeeklyShops.PayForNewGoods(player, Refusal.UnlessRow<WeeklyMapData>(request.I32_1));
        player.SendAll<ProtoWeeklyShop>();
    }
}
