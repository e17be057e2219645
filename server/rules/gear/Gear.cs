namespace Tideward.Server;

/// <summary>What a mecha wears.</summary>
internal static class Gear
{
    public static ProtoWidgetGroup MechaOf(this Player player, ProtoGirl pilot) =>
        player.All<ProtoWidgetGroup>().Require(pilot.WidgetGroupId);

    public static ProtoWidget? PieceIn(this Player player, ProtoWidgetGroup mecha, WidgetType slot) =>
        player.All<ProtoWidget>().Find(mecha.Widgets.GetValueOrDefault(slot));

    public static WidgetData RowOf(ProtoWidget piece) => Refusal.UnlessRow<WidgetData>(piece.WidgetConfigId);

    /// <summary>All four main pieces are of the pilot's own suit.</summary>
    public static bool WearsOwnSuit(this Player player, ProtoWidgetGroup mecha) =>
        SuitPropertyTool.GetOwnSuit(mecha.GirlId, mecha.Widgets.Values.Select(player.All<ProtoWidget>().Require)) != 0;

    /// <summary>
    /// A piece that another mecha wears changes places with the one it replaces, so that no mecha loses a piece.
    /// </summary>
    public static void Change(Player player, ProtoWidgetGroup mecha, WidgetType slot, ProtoWidget? piece)
    {
        var replaced = player.PieceIn(mecha, slot);
        if (replaced == piece)
            return;

        var owner = player.All<ProtoWidgetGroup>().Find(piece?.WidgetGroupId);
        if (owner is not null)
        {
            Teams.RefuseIfOut(player, owner);
            var left = owner.Widgets.First(worn => worn.Value == piece!.Id).Key;
            Put(player, owner, left, null);
            Put(player, mecha, slot, piece);
            Put(player, owner, left, replaced);
        }
        else
        {
            Put(player, mecha, slot, piece);
        }

        Settle(player, mecha);
        if (owner is not null && owner != mecha)
            Settle(player, owner);
    }

    /// <summary>The pieces that a request gives away: free, unlocked, and each named only once.</summary>
    public static List<ProtoWidget> Spare(Player player, string[]? ids, int most)
    {
        Refusal.If(ids is null or [] || ids.Length > most || ids.Distinct().Count() < ids.Length, ErrorCode.ParamError);
        var pieces = ids.Select(player.All<ProtoWidget>().Require).ToList();
        Refusal.If(pieces.Exists(piece => piece.WidgetGroupId != ""), ErrorCode.WidgetNotResolve);
        Refusal.If(pieces.Exists(piece => piece.Locked), ErrorCode.WidgetLocked);
        Refusal.If(
            !PieceChoice.LeaveEnough(pieces, player.All<ProtoWidget>(), [.. player.All<ProtoWidgetGroup>()], player.Profile.Level),
            ErrorCode.LastWidgetNotSpare);
        return pieces;
    }

    public static void UseUp(Player player, List<ProtoWidget> pieces)
    {
        player.Receive(new(ItemIds.Gold, pieces.Sum(piece => Math.Max(0, DataTools.GetWidgetResolveCoin(piece)))));
        pieces.ForEach(player.All<ProtoWidget>().Remove);
    }

    /// <summary>
    /// Call it once a mecha wears its new pieces: a broken suit loses its bonus, and the power is calculated again.
    /// </summary>
    public static void Settle(Player player, ProtoWidgetGroup mecha)
    {
        var accessories = mecha.Widgets.Where(worn => PieceKinds.KindOf(worn.Key) == EquipType.Accessory)
            .Select(worn => player.All<ProtoWidget>().Require(worn.Value).WidgetConfigId).ToList();
        Refusal.If(accessories.Distinct().Count() < accessories.Count, ErrorCode.TheSameWidgt);
        mecha.IsActivated &= player.WearsOwnSuit(mecha);
        Power.Update(player, player.All<ProtoGirl>().Require(mecha.GirlId));
    }

    public static void Put(Player player, ProtoWidgetGroup mecha, WidgetType slot, ProtoWidget? piece)
    {
        player.PieceIn(mecha, slot)?.WidgetGroupId = "";
        mecha.Widgets.Remove(slot);
        if (piece is not null)
        {
            mecha.Widgets[slot] = piece.Id;
            piece.WidgetGroupId = mecha.Id;
        }
    }
}
