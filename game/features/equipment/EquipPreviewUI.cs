namespace Tideward.Features.Equipment;

/// <summary>A pilot in her mecha, standing on a page and drawn from the pieces that she wears.</summary>
public sealed class EquipPreviewUI : Component
{
    /// <summary>The seat stays empty, for a page on which the pilot stands beside it.</summary>
    public bool unmanned;

    [Part] private Node figure = null!;

    private Action? awaited;

    /// <summary>For pages that change single pieces, or have the mecha move.</summary>
    public UIPlayEquipManage Mecha => figure.GetOrAdd<UIPlayEquipManage>();

    /// <summary>A pilot of the player's. Filling it again shows what has changed.</summary>
    public void Fill(ProtoGirl pilot) => Dress(() => Mecha.Change(pilot));

    public void Fill(StoryGirlData pilot) => Fill(
        DatasManager.Get<GirlSkinData>(pilot.GirlSkin)?.ModelID ?? 0,
        FirstOf(pilot.BaseEquip1, pilot.BaseEquip2, pilot.BaseEquip3, pilot.BaseEquip4));

    public void Fill(GirlCreation creation) => Dress(() => Mecha.Show(creation));

    /// <summary>Shows pieces, of which the player need not own any. A model of 0 leaves the seat empty.</summary>
    /// <param name="model">A pilot's <see cref="GirlSkinData.ModelID"/>.</param>
    /// <param name="pieces">Ids of widget rows; a slot without one is the bare frame.</param>
    public void Fill(int model, IReadOnlyDictionary<WidgetType, int> pieces) => Fill(new GirlCreation
    {
        girlSkinData = new GirlSkinData { ModelID = model },
        protoWidgets = pieces.ToDictionary(piece => piece.Key, piece => new ProtoWidget { WidgetConfigId = piece.Value }),
    });

    public void Fill(int model, MachineData machine) =>
        Fill(model, FirstOf(machine.SuitWeaponID, machine.SuitChestID, machine.SuitLegID, machine.SuitBackpackID));

    protected override void OnEnable()
    {
        if (awaited is not null)
            Dress(awaited);
    }

    private static Dictionary<WidgetType, int> FirstOf(params int[][] slots) =>
        slots.Index().ToDictionary(slot => (WidgetType)slot.Index, slot => slot.Item.FirstOrDefault());

    /// <summary>Pieces come to life only in sight, so a mecha that is hidden now is dressed as it appears.</summary>
    private void Dress(Action change)
    {
        awaited = Node.ActiveInTree ? null : change;
        if (awaited is not null)
            return;
        change();
        Mecha.pilot?.Node.Active = !unmanned;
    }
}
