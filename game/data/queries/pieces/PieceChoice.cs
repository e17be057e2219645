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

        /// <summary>
        /// By how much another piece in a slot changes the power of the pilot's mecha: what marks a piece as better.
        /// </summary>
        public static int GetPowerGain(ProtoGirl pilot, WidgetType slot, ProtoWidget piece)
        {
            var worn = WidgetGroupTools.GetWidgetDictionary(pilot) ?? [];
            var now = PowerWith(pilot, worn);
            worn[slot] = piece;
            return PowerWith(pilot, worn) - now;
        }

        /// <summary>Free for the pilot, and of a level that the player has reached.</summary>
        public static bool CanWear(ProtoWidget piece) =>
            !DataTools.JudgeWidgetUsed(piece) && piece.UseLevel <= DataCenter.Data.User.Level;

        /// <summary>Whether a piece has arrived since the player last looked that would make her mecha stronger.</summary>
        public static bool HasBetterEquip(ProtoGirl pilot, WidgetType slot) => slot <= WidgetType.Back
            && DataCenter.Data.Widgets.Values.Any(piece =>
                LocalUserStorage.ContainsNewProtoWidget(piece) && DataTools.CanWear(piece)
                && DatasManager.Get<WidgetData>(piece.WidgetConfigId)?.EquipType == (EquipType)slot
                && DataTools.GetPowerGain(pilot, slot, piece) > 0);

        public static bool HasBetterEquip(ProtoGirl pilot) =>
            WidgetGroupTools.GetWidgetDictionary(pilot)?.Keys.Any(slot => HasBetterEquip(pilot, slot)) == true;

        public static bool JudgeWidgetUsed(ProtoWidget piece) => piece.WidgetGroupId.Length > 0;

        /// <summary>The pilot who wears it, if one does.</summary>
        public static ProtoGirl? GetWidgetOwener(ProtoWidget piece) => DataCenter.Data.Girls.GetValueOrDefault(piece.GirlId);
    }

    private static int PowerWith(ProtoGirl pilot, Dictionary<WidgetType, ProtoWidget> pieces) =>
        (int)new MechArmorPropertyService(pilot, [.. pieces.Values]).GetPropValue("机甲战斗力");

    extension(ProtoWidget piece)
    {
        /// <summary>0 for a piece in the stores.</summary>
        public int GirlId => DataCenter.Data.WidgetGroup.GetValueOrDefault(piece.WidgetGroupId)?.GirlId ?? 0;
    }
}
