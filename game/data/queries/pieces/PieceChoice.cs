namespace Tideward.Data;

/// <summary>Which of the player's pieces may go into a slot, and which of them are worth a look.</summary>
public static class PieceChoice
{
    extension(DataTools)
    {
        /// <summary>
        /// Pieces that another mecha wears are included. <paramref name="skipId"/> is the piece that is in the slot now.
        /// </summary>
        public static List<ProtoWidget> GetWidgetListByEquipType(
            EquipType slot, EquipSubType recommended, int tab, bool recommendedOnly, string? skipId)
        {
            bool Fits(WidgetData row) => row.EquipType == slot
                && (!recommendedOnly || slot == EquipType.Accessory || row.EquipSubType == recommended)
                && DataTools.SubEquipTypeContrast(tab, row);

            return
            [
                .. DataCenter.Data.Widgets.Values.Where(piece =>
                    piece.Id != skipId && DatasManager.Get<WidgetData>(piece.WidgetConfigId) is { } row && Fits(row)),
            ];
        }

        public static bool IsBetterWidget(ProtoWidget candidate, ProtoWidget worn) => candidate.Level > worn.Level;

        /// <summary>
        /// Whether a piece has arrived since the player last looked that suits the pilot better than the one she wears.
        /// </summary>
        public static bool HasBetterEquip(ProtoWidget worn, GirlData pilot) =>
            DatasManager.Get<WidgetData>(worn.WidgetConfigId) is { } row
            && DataTools.GetRecommendEquipType(pilot, row.EquipType) is var recommended
            && DataCenter.Data.Widgets.Values.Any(piece =>
                LocalUserStorage.ContainsNewProtoWidget(piece)
                && DatasManager.Get<WidgetData>(piece.WidgetConfigId)?.EquipSubType == recommended
                && DataTools.IsBetterWidget(piece, worn));

        public static bool JudgeWidgetUsed(ProtoWidget piece) => piece.WidgetGroupId.Length > 0;

        /// <summary>The pilot who wears it, if one does.</summary>
        public static ProtoGirl? GetWidgetOwener(ProtoWidget piece) => DataCenter.Data.Girls.GetValueOrDefault(piece.GirlId);
    }

    extension(ProtoWidget piece)
    {
        /// <summary>0 for a piece in the stores.</summary>
        public int GirlId => DataCenter.Data.WidgetGroup.GetValueOrDefault(piece.WidgetGroupId)?.GirlId ?? 0;
    }
}
