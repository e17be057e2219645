/*
 * Changes what a mecha wears, strengthens pieces, takes them apart and enlarges the bag. Requests
 * that touch a mecha first make sure that it is not out, then leave the exchange itself to Gear.
 * Gear.Change deals with one slot, while UnloadAllWidget uses Put for each slot and Settle once at
 * the end. Strengthening and the bag follow the order check, pay, raise.
 */
namespace Tideward.Server;

/// <summary>What mecha wear, and what can be done with the pieces.</summary>
[Operations]
internal static class GearOperations
{
    public static void WidgetChange(Player player, RequestOperation request)
    {
        var mecha = player.All<ProtoWidgetGroup>().Require(request.Str_1);
        var slot = (WidgetType)request.I32_1;
        // A cast from a number to an enum succeeds for values that have no name, so the slot has
        // to be tested separately.
        Refusal.If(!Enum.IsDefined(slot), ErrorCode.ParamError);
        Teams.RefuseIfOut(player, mecha);

        // The pattern matches text of at least one character. A missing or empty id gives null,
        // which means that the slot is to be emptied.
        var piece = request.Str_2 is [_, ..] id ? player.All<ProtoWidget>().Require(id) : null;
        Refusal.If(piece is not null && Gear.RowOf(piece).EquipType != PieceKinds.KindOf(slot), ErrorCode.WidgetTypeError);
        // With no piece the comparison involves null and is false, so emptying a slot passes.
        Refusal.If(piece?.UseLevel > player.Profile.Level, ErrorCode.PlayerLevelLimit);
        Gear.Change(player, mecha, slot, piece);
    }

    public static void AutoEquip(Player player, RequestOperation request)
    {
        var mecha = player.All<ProtoWidgetGroup>().Require(request.Str_1);
        Teams.RefuseIfOut(player, mecha);
        var pieces = player.All<ProtoWidget>();
        // The choice is made from what this mecha wears now, by slot, and from loose pieces, whose
        // WidgetGroupId is empty. Pieces on other mecha are left out.
        var outfitter = new Outfitter(
            player.All<ProtoGirl>().Require(mecha.GirlId), mecha,
            mecha.Widgets.ToDictionary(entry => entry.Key, entry => pieces.Require(entry.Value)),
            pieces.Where(piece => piece.WidgetGroupId == ""), player.Profile.Level, player.Only<ProtoTechTree>());
        // False sorts before true, so pieces that are already worn are placed before loose ones.
        // OrderBy reads its keys before the first change, so the changes made in the loop cannot
        // disturb the order.
        foreach (var (slot, piece) in outfitter.Best().OrderBy(choice => choice.Value.WidgetGroupId == ""))
            Gear.Change(player, mecha, slot, piece);
    }

    public static void UnloadAllWidget(Player player, RequestOperation request)
    {
        var mecha = player.All<ProtoWidgetGroup>().Require(request.Str_1);
        Teams.RefuseIfOut(player, mecha);
        // The keys are copied first because emptying slots may change the dictionary they come
        // from.
        foreach (var slot in mecha.Widgets.Keys.ToList())
            Gear.Put(player, mecha, slot, null);
        Gear.Settle(player, mecha);
    }

    public static void WidgetLock(Player player, RequestOperation request) =>
        player.All<ProtoWidget>().Require(request.Str_1).Locked = request.Bool_1;

    public static void WidgetIntensify(Player player, RequestOperation request)
    {
        var piece = player.All<ProtoWidget>().Require(request.Str_1);
        // A piece without a main property has a limit of 0 and is refused below.
        var limit = DataTools.GetWidgetMainProperty(piece)?.IntensifyMax ?? 0;
        Refusal.If(request.I32_1 < 1, ErrorCode.ParamError);
        // The level is subtracted from the limit instead of being added to the request, where a
        // huge number could overflow. With a limit of 20 and a level of 15, 5 passes and 6 is
        // refused.
        Refusal.If(request.I32_1 > limit - piece.StrengthLevel, ErrorCode.WidgetStrengMax);
        // The price is worked out while the piece still has its old level, so this must stay ahead
        // of the increase.
        player.Pay([Prices.Strengthening(piece, request.I32_1, player.Only<ProtoTechTree>())], buyShortfall: true);
        piece.StrengthLevel += request.I32_1;
        Power.Update(player, piece);
        player.Count(Deed.PieceStrengthened, request.I32_1, piece.WidgetConfigId);
    }

    /// <summary>Each quality gives its own parts, and most of the gold spent on strengthening is returned.</summary>
    public static void WidgetResolve(Player player, RequestOperation request)
    {
        var pieces = Gear.Spare(player, request.Str_Array, AtOnce.Dismantled);
        // Parts of the same kind are added up over the pieces: 3 from one and 4 from another are
        // received once as 7. The pieces are read here, so they are used up afterwards.
        foreach (var parts in pieces.SelectMany(DataTools.GetWidgetResolveGoods).GroupBy(part => part.Id))
            player.Receive(new(parts.Key, parts.Sum(part => part.Count)));
        Gear.UseUp(player, pieces);
        player.Count(Deed.PieceDismantled, pieces.Count);
    }

    public static void WidgetBagExpand(Player player, RequestOperation request)
    {
        var profile = player.Profile;
        var room = Settings.LargestBag - Settings.BagPlaces - profile.WidgetPackageCount;
        Refusal.If(request.I32_1 < 1, ErrorCode.ParamError);
        // Whole division drops a remainder smaller than a step: room for 25 places and a step of
        // 10 allow 2 steps. Dividing also avoids multiplying an unchecked number from the request.
        Refusal.If(request.I32_1 > room / Settings.BagStep, ErrorCode.WidgetBagExpandLimit);
        var price = Settings.BagPrice;
        player.Pay([price with { Count = price.Count * request.I32_1 }], buyShortfall: true);
        profile.WidgetPackageCount += Settings.BagStep * request.I32_1;
    }
}
