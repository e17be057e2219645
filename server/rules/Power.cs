namespace Tideward.Server;

/// <summary>The battle power that records carry, by the same formulas that the client fights with.</summary>
internal static class Power
{
    public static int OfPiece(ProtoWidget piece) => (int)new WidgetPropertyService(piece).GetPropValue("部件战斗力");

    /// <summary>Call it after every change to a pilot or to what her mecha wears.</summary>
    public static void Update(Player player, ProtoGirl pilot)
    {
        var mecha = player.All<ProtoWidgetGroup>().Require(pilot.WidgetGroupId);
        ProtoWidget[] pieces = [.. mecha.Widgets.Values.Select(player.All<ProtoWidget>().Require)];
        mecha.BattlePower = (int)new MechArmorPropertyService(pilot, mecha, pieces).GetPropValue("机甲战斗力");
    }
}
