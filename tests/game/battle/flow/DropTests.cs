/*
 * Checks how promised drops are dealt out to the monsters of a wave, and how boxes and energy
 * motes move towards the pilots. Promise puts rows into DataCenter.Data.BattleDrop, and the tests
 * that use it call it before their battle starts. The battle's drop manager is then asked what
 * each monster carries, where the boxes lie and which widgets were picked up.
 */
namespace Tideward.Tests.Battles;

public sealed class DropTests : StageTest
{
    private const int Gold = 1001, Purse = 3006, Ticket = 3001, Piece = 30141;

    private static BattleDropManager Drops => Battle.instance.dropMamager;

    [Fact]
    public void Drops_go_to_any_monster_or_to_those_their_row_names_and_money_to_none()
    {
        DatasManager.Get<WidgetData>(Piece)!.DropMonsterID = [Vendor];
        // 60 tickets and 10 pieces make up the 70 picked at the end. Gold and purse, 5 each, must
        // add nothing to that sum.
        Promise((Gold, 5), (Purse, 5), (Ticket, 60), (Piece, 10));
        Watch(Script(Wave(Hermit, Vendor, Gull)));
        // The query is lazy, so it runs inside the next assertion, while the monsters still stand.
        // Sorting before taking names keeps the kinds in a fixed order.
        var carried = Enumerable.Range(0, 3)
            .Select(point => Drops.GetDropItems(point).Order().Select(drop => drop.GetTypeName()));
        Assert.Equal([["ITEM"], ["EQUIP", "ITEM"], ["ITEM"]], carried.Select(kinds => kinds.Distinct().ToArray()));
        Slaughter();
        Assert.Equal(70, Drops.PickedWidgets.Length);
    }

    [Fact]
    public void A_box_waits_and_then_flies_to_the_nearest_pilot()
    {
        Promise((Ticket, 1));
        var script = Script(Wave(Hermit));
        // Without a win condition the death of the only monster does not end the battle, so the
        // box can be watched to its end.
        script.winCond = StagePartData.WinCond.None;
        Start(script, Mio, Wren);
        Until(() => Units.CurrentEnemyCount == 1);
        Units.KillAllMonsters();
        Battle.SetPlayersControlable(false);
        // The midpoint between the pilots is x = 10. A later move to the right shows that the box
        // chose the second one.
        Units.players[0].moveManager.Position = new(-40, Battle.groundY, 0);
        Units.players[1].moveManager.Position = new(60, Battle.groundY, 0);
        var box = Drops.Node.GetBelow<BoxMovie>()!.Node;
        var landed = box.Position;
        Seconds(5.5f);
        Assert.Equal(landed, box.Position);
        Seconds(1.2f);
        Assert.True(box.Position.X > landed.X + 5);
        Until(() => !box.IsAlive(), seconds: 4);
        Assert.Equal([Ticket], Drops.PickedWidgets);
    }

    [Fact]
    public void A_mote_homes_in_and_charges_its_pilots_skill_once()
    {
        StartEmpty(Mio);
        var skill = Pilot.skillManager.ActiveSkill!;
        var effect = Game.CreateDisplayEffect(new() { path = BattleCommonResources.EnergyDrop, position = new(30, 5, 0) })!;
        var mote = effect.Node.Get<EnergyDrop>()!;
        (mote.target, mote.energy, mote.baseSpeed) = (Pilot, skill.Info.PowerNeed / 4f, new(20, 20, 0));
        Until(() => effect.isDead, seconds: 2);
        AssertNear(Pilot.equipManager.pilot!.movies[0].Node.Position, effect.Node.Position, 0.1f);
        Seconds(1);
        // The mote brings a quarter of PowerNeed, so a PowerIncreaseRatio of 0.2 would give 0.25 *
        // 1.2 = 0.3. The second of waiting before this would reveal a repeated charge.
        Assert.Equal(0.25f * (1 + Pilot.propertys.battleProperty.PowerIncreaseRatio), skill.PowerRatio, 0.05f);
    }

    private static void Promise(params (int Id, int Count)[] drops) => DataCenter.Data.BattleDrop.AddRange(drops.Select(drop =>
        new ProtoBattleDrop
        {
            DropId = drop.Id,
            DropNum = drop.Count,
            DropStuffType = drop.Id == Piece ? StuffType.Widget : StuffType.Item,
        }));
}
