namespace Tideward.Server;

/// <summary>The battle power that records carry, by the same formulas that the client fights with.</summary>
internal static class Power
{
    public static int OfPiece(ProtoWidget piece) => (int)new WidgetPropertyService(piece).GetPropValue("部件战斗力");

    /// <summary>The pilot's power if she wore these pieces.</summary>
    /// <param name="pilot">The pilot.</param>
    /// <param name="mecha">Hers.</param>
    /// <param name="pieces">All of them.</param>
    /// <param name="tech">What her base has learnt; null for somebody without one.</param>
    public static int Of(ProtoGirl pilot, ProtoWidgetGroup mecha, ProtoWidget[] pieces, ProtoTechTree? tech) =>
        (int)new MechArmorPropertyService(pilot, mecha, pieces, tech).GetPropValue("机甲战斗力");

    /// <summary>Call it after every change to a pilot or to what her mecha wears.</summary>
    public static void Update(Player player, ProtoGirl pilot)
    {
        var mecha = player.MechaOf(pilot);
        ProtoWidget[] pieces = [.. mecha.Widgets.Values.Select(player.All<ProtoWidget>().Require)];
        mecha.BattlePower = Of(pilot, mecha, pieces, player.Only<ProtoTechTree>());
    }

    /// <summary>Call it after every change to a piece.</summary>
    public static void Update(Player player, ProtoWidget piece)
    {
        piece.BattlePower = OfPiece(piece);
        if (player.All<ProtoWidgetGroup>().Find(piece.WidgetGroupId) is { } mecha)
            Update(player, player.All<ProtoGirl>().Require(mecha.GirlId));
    }
}
