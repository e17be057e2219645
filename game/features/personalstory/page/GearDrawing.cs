using Tideward.Features.Equipment;

namespace Tideward.Features.PersonalStory;

/// <summary>How a pilot will look in the whole set that she can make, on the drawing board, and what it is good for.</summary>
public sealed class GearDrawing : Component
{
    [Part] private EquipPreviewUI mecha = null!;
    [Part] private SuitBonuses bonuses = null!;

    public void Show(RoleDevelopFrontData? front)
    {
        var piece = RoleDevelopData.Of(front?.RoleDevelopFrontID ?? 0).FirstOrDefault();
        var suit = DatasManager.TryGet1<SuitData>(
            DatasManager.TryGet1<WidgetData>(piece?.RoleDevelopShow[0, 0] ?? 0)?.SuitID ?? 0);
        Node.Active = suit is not null;
        if (suit is null)
            return;
        mecha.Fill(DataTools.GetGirlSkinDataByGrilId(front!.RoleStageSub)?.ModelID ?? 0, suit);
        bonuses.Show(suit);
    }
}
