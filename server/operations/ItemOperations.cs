/*
 * Turns items the player holds into something else: what their table row promises, gold, or common
 * stubs. A method checks the request, takes the items with player.Pay and then grants the result.
 * Some refusals come only after the payment, so the code relies on a refusal undoing it. ItemUse
 * hands stubs to ChangeStubs and choice boxes to Chosen. The helpers are private because
 * Operations binds public static methods here by name to an operation code.
 */
namespace Tideward.Server;

/// <summary>Using, opening and selling the items of the backpack.</summary>
[Operations]
internal static class ItemOperations
{
    public static void ItemUse(Player player, RequestOperation request)
    {
        var (item, count) = (Refusal.UnlessRow<ItemData>(request.I32_1), request.I32_2);
        Refusal.If(count is < 1 or > Stores.MostAtOnce, ErrorCode.ParamError);
        // Stubs leave here, before the check on UsedGetPara, so a stub row needs no parameters to
        // be exchanged.
        if (Stubs.OwnerOf(item.ID) is > 0 and var owner)
        {
            ChangeStubs(player, item, count, player.All<ProtoGirl>().Find(owner));
            return;
        }

        // Also guards the read of the first parameter below.
        Refusal.If(item.UsedGetPara is [], ErrorCode.ItemNotUse);
        player.Pay(new Goods(item.ID, count));

        var first = item.UsedGetPara[0];
        switch (item.UsedGetType)
        {
            case UsedGetType.GetItem:
                player.ReceiveAll(Goods.In(item.UsedGetPara).Select(goods => goods with { Count = goods.Count * count }));
                break;
            case UsedGetType.DropItems:
                // Each box gets its own call to OfBox, where GetItem only multiplies one fixed
                // yield.
                for (var i = 0; i < count; i++)
                    Drops.Grant(player, Drops.OfBox(player, first));
                break;
            case UsedGetType.ChooseOptionalGift:
                // A missing choice becomes an empty text, which Chosen refuses because its total
                // of 0 never equals count.
                foreach (var chosen in Chosen(player, item, request.Str_1 ?? "", count))
                    player.Receive(chosen, player.Profile.Level, (WidgetQualityType)item.ItemQualityType);
                break;
            case UsedGetType.UnlockPilotSkin:
                Outfits.Unlock(player, first);
                break;
            case UsedGetType.UnlockBackground or UsedGetType.UnlockPilotSkinAndBackground:
                Outfits.UnlockBackground(player, first, withSkin: item.UsedGetType == UsedGetType.UnlockPilotSkinAndBackground);
                break;
            case UsedGetType.GetTitle:
                Refusal.If(player.Profile.Titles.Contains(first), ErrorCode.ItemNotUse);
                player.Profile.Titles.Add(first);
                break;
            case UsedGetType.GetTowerEnergy:
                TowerClimb.Of(player);
                TowerClimb.AddEnergy(player, first * count);
                break;
            case UsedGetType.AptitudeTestEnergyRestore:
                ExamOperations.AddEnergy(player, first * count);
                break;
            default:
                throw new Refusal(ErrorCode.ItemNotUse);
        }
    }

    /// <summary>Some of one item, or several whole stacks.</summary>
    public static void ItemSell(Player player, RequestOperation request)
    {
        // Distinct keeps an id that is sent twice from being sold twice.
        var items = request.Int32_Array?.Distinct().ToList() ?? [];
        // Without Bool_1 the request has one count, I32_1, so it may name only one item.
        Refusal.If(items.Count is 0 or > Stores.MostAtOnce || (!request.Bool_1 && items.Count > 1), ErrorCode.ParamError);
        var (gold, possessions) = (0L, Of(player));
        foreach (var item in items.ConvertAll(Refusal.UnlessRow<ItemData>))
        {
            var count = request.Bool_1 ? player.CountOf(item.ID) : request.I32_1;
            Refusal.If(!item.IsForSale(possessions), ErrorCode.ItemNotSell);
            // Catches a bad count from the request as well as a whole stack of an item the player
            // does not have.
            Refusal.If(count < 1, ErrorCode.ParamError);
            player.Pay(new Goods(item.ID, count));
            // Widened before multiplying: 60,000 pieces at 50,000 make 3,000,000,000, more than an
            // int holds. The payout below is then capped at 2,147,483,647.
            gold += (long)item.Price * count;
        }

        player.Receive(new(ItemIds.Gold, int.CreateSaturating(gold)));
    }

    private static Possessions Of(Player player) => new(
        player.All<ProtoGirl>(), player.Profile.Titles, picture => player.All<ProtoCG>().Find(picture) is not null,
        Settings.BagPlaces + player.Profile.WidgetPackageCount, player.Base()?.CurLevel ?? 0,
        player.Only<ProtoTechTree>().TechDic);

    /// <summary>What a pilot will never use of her stubs she leaves to the others.</summary>
    private static void ChangeStubs(Player player, ItemData stubs, int count, ProtoGirl? owner)
    {
        // What remains must still cover the owner's need: with 100 stubs and 30 needed, 70 may go
        // and 71 are refused. A pilot the player does not have is refused too.
        Refusal.If(owner is null || player.CountOf(stubs.ID) - count < Stubs.NeededBy(owner), ErrorCode.ItemNotUse);
        player.Pay(new Goods(stubs.ID, count));
        player.Receive(new(ItemIds.AnyStub, count));
    }

    /// <summary>
    /// The choice names each option with what one of it yields and how often it was taken. The yield is taken from the box's own
    /// row.
    /// </summary>
    private static List<Goods> Chosen(Player player, ItemData box, string choice, int count)
    {
        // Option ids must be unique across all groups of a box, or ToDictionary throws.
        var options = box.UsedGetPara.Select(id => Refusal.UnlessRow<GetGropData>(id))
            .SelectMany(group => group.Offered(pilot => player.All<ProtoGirl>().Find(pilot) is not null))
            .ToDictionary(option => option.Id, option => option.Count);
        var taken = Parse(choice);
        // Each group is id, yield, times. The client's yield is ignored, and times must be
        // positive.
        Refusal.If(taken.Exists(option => option is not [var id, _, > 0] || !options.ContainsKey(id)), ErrorCode.ParamError);
        Refusal.If(taken.Sum(option => (long)option[2]) != count, ErrorCode.ParamError);
        // With count 3, "101,9,2;102,9,1" gives twice the table's yield of 101 and once that of
        // 102. As the times are positive and total count, none exceeds it.
        return taken.ConvertAll(option => new Goods(option[0], options[option[0]] * option[2]));

        static List<int[]> Parse(string groups) =>
        [
            .. groups.Split(';', StringSplitOptions.RemoveEmptyEntries)
                .Select(group => group.Split(',').Select(Number).ToArray()),
        ];

        // Unreadable text becomes 0, so a malformed times fails the check above instead of
        // throwing.
        static int Number(string text) => int.TryParse(text, out var number) ? number : 0;
    }
}
