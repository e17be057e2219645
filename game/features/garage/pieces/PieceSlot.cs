namespace Tideward.Features.Garage;

/// <summary>A slot of the mecha: dark while it is empty, and marked when something better has come for it.</summary>
public sealed class PieceSlot : Component
{
    [Part] public GarageEquipWinCell cell = null!;

    [Part("cell")] private Group face = null!;
    [Part] private Node better = null!;

    public void Show(ProtoWidget? piece, ProtoGirl pilot, WidgetType slot, bool changeAnim)
    {
        face.Alpha = piece is null ? 0 : 1;
        better.Active = piece is not null && DataTools.HasBetterEquip(pilot, slot);
        if (piece is null)
            cell.Clear();
        else
            cell.Refresh(piece, RecommendedFor(piece, pilot), changeAnim: changeAnim);
    }

    private static EquipSubType RecommendedFor(ProtoWidget piece, ProtoGirl pilot) =>
        DatasManager.Get<WidgetData>(piece.WidgetConfigId) is { } row
            ? DataTools.GetRecommendEquipType(DatasManager.Get<GirlData>(pilot.Id)!, row.EquipType)
            : EquipSubType.None;
}
