/*
 * Exercises the mecha that menu pages show, dressed from the player's stored data. The constructor
 * stores a pilot, her widget group and five widgets in DataCenter, then adds the preview to a
 * node. Wear changes only the stored group, so Fill has to follow before PieceIn can find the new
 * piece. The later tests cover a hidden preview, one shown during a battle, and the pilot stepping
 * out and boarding.
 */
namespace Tideward.Tests.Battles;

public sealed class MechaPreviewTests : BattleTest
{
    private const int Harpoon = 30011, Lantern = 30091, Body = 30142, Legs = 30143, Sail = 30144;

    private readonly ProtoGirl pilot = new() { Id = 12, CurrentSKinId = 1201, WidgetGroupId = "m" };
    private readonly ProtoWidgetGroup mecha = new() { Id = "m", GirlId = 12 };
    private readonly EquipPreviewUI preview;

    public MechaPreviewTests()
    {
        DataCenter.Data.Girls[12] = pilot;
        DataCenter.Data.WidgetGroup["m"] = mecha;
        // The config ID, written as text, doubles as the widget's own ID, which is the form in
        // which Wear puts it into a slot.
        foreach (var id in new[] { Harpoon, Body, Legs, Sail, Lantern })
            DataCenter.Data.Widgets[$"{id}"] = new ProtoWidget { Id = $"{id}", WidgetConfigId = id };
        Wear(WidgetType.Weapon, Harpoon);
        Wear(WidgetType.Lorica, Body);
        Wear(WidgetType.Legs, Legs);
        Wear(WidgetType.Back, Sail);
        var stand = new Node("Stand");
        _ = new Node("Figure", stand);
        preview = stand.Add<EquipPreviewUI>();
    }

    [Fact]
    public void A_page_shows_the_pieces_that_she_wears_now_and_the_bare_frame_in_an_empty_slot()
    {
        preview.Fill(pilot);
        var (weapon, chest) = (PieceIn(EquipPartType.Arm), PieceIn(EquipPartType.Body));
        Assert.Equal(ModelOf(Harpoon), weapon!.ID);

        Wear(WidgetType.Weapon, Lantern);
        mecha.Widgets.Remove(WidgetType.Back);
        preview.Fill(pilot);
        Frames(2);

        // The emptied back slot falls back to model 4, the bare frame, instead of keeping the
        // sail.
        Assert.Equal((ModelOf(Lantern), 4), (PieceIn(EquipPartType.Arm)!.ID, PieceIn(EquipPartType.Bag)!.ID));
        Assert.False(weapon.IsAlive());
        // The chest did not change, so the second Fill must keep the same object and not build it
        // again.
        Assert.Same(chest, PieceIn(EquipPartType.Body));
        Assert.True(preview.Mecha.pilot!.Node.GetBelow<Skeleton>()!.Node.Position.Y > 4);

        preview.Fill(model: 0, DatasManager.Get<SuitData>(9)!);
        Assert.Equal((ModelOf(Lantern), null), (PieceIn(EquipPartType.Arm)!.ID, preview.Mecha.pilot));
    }

    /// <summary>At home, say, it stands behind the console while the player chooses another background.</summary>
    [Fact]
    public void A_mecha_that_is_filled_while_it_is_hidden_appears_in_what_she_wears()
    {
        // The first round fills a preview that has shown nothing yet, the second one replaces a
        // piece already on show.
        foreach (var weapon in new[] { Harpoon, Lantern })
        {
            preview.Node.Active = false;
            Wear(WidgetType.Weapon, weapon);
            preview.Fill(pilot);
            preview.Node.Active = true;
            Frames(2);
            Assert.Equal((ModelOf(weapon), "idle"), (PieceIn(EquipPartType.Arm)!.ID, PieceIn(EquipPartType.Arm)!.currentAnimationName));
        }
    }

    [Fact]
    public void A_mecha_on_a_page_stands_still_in_the_middle_of_a_battle()
    {
        StartEmpty(Mio);

        preview.Fill(pilot);
        Seconds(0.5f);

        Assert.Empty(preview.Mecha.AttackFSMs);
        Assert.Equal("idle", PieceIn(EquipPartType.Leg)!.currentAnimationName);
        Assert.NotEqual(Color.Clear, Chosen(WidgetType.Legs));
        Assert.Equal(Color.Clear, Chosen(WidgetType.Parts1));
    }

    [Fact]
    public void A_pilot_waits_before_her_mecha_and_leaps_into_her_seat()
    {
        preview.Fill(pilot);
        var mecha = preview.Mecha;
        var outside = mecha.Node.Find("Waiting")!;
        Frames();
        Assert.False(outside.Active);

        mecha.StepOut();
        // Filling again while she is outside must not put her back into the seat.
        preview.Fill(pilot);
        Assert.Equal((true, false, "jikuidle"), (outside.Active, IsSeated(), PieceIn(EquipPartType.Leg)!.currentAnimationName));
        Assert.True(outside.Position.Y < 0.5f);

        var boarding = mecha.Run(mecha.Board());
        // Caught in mid-leap: she started below 0.5 and must be above 2 before she lands in the
        // seat.
        Seconds(0.4f);
        Assert.True(outside.Position.Y > 2);
        Until(() => boarding.IsDone, seconds: 1);
        Assert.Equal((false, true, "idle"), (outside.Active, IsSeated(), PieceIn(EquipPartType.Leg)!.currentAnimationName));
    }

    /// <summary>
    /// Her figure inside the mecha has its full scale only when she sits there, so the scale tells
    /// whether she is seated.
    /// </summary>
    private bool IsSeated() => preview.Mecha.pilot!.movies[0].Node.LocalScale == Vector3.One;

    private static int ModelOf(int widget) => DatasManager.Get<WidgetData>(widget)!.Model;

    /// <summary>
    /// Reads the leg piece whichever slot is chosen, so another slot gives the colour of legs that
    /// are not selected. The two frames let the tint follow the choice.
    /// </summary>
    private Color Chosen(WidgetType slot)
    {
        preview.Mecha.changer.SetSelectEquip(slot);
        Frames(2);
        return PieceIn(EquipPartType.Leg)!.movies[0].additiveColor;
    }

    private UnitEquip? PieceIn(EquipPartType part) => preview.Mecha.GetEquipByType(part);

    private void Wear(WidgetType slot, int widget) => mecha.Widgets[slot] = $"{widget}";
}
