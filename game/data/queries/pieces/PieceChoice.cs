namespace Tideward.Data;

/// <summary>Which of the player's pieces may go into a slot, and which of them are worth a look.</summary>
public static class PieceChoice
{
    extension(DataTools)
    {
        /// <summary>
        /// Pieces that another mecha wears are included. <paramref name="skipId"/> is the piece that is in the slot now, and
        /// <paramref name="always"/> are offered even if only the recommended ones are.
        /// </summary>
        public static List<ProtoWidget> GetWidgetListByEquipType(
            EquipType slot, EquipSubType recommended, int tab, bool recommendedOnly, string? skipId, IReadOnlySet<string>? always = null)
        {
            bool Fits(ProtoWidget piece, WidgetData row) => row.EquipType == slot
                && (!recommendedOnly || slot == EquipType.Accessory || row.EquipSubType == recommended
                    || always?.Contains(piece.Id) == true)
                && DataTools.SubEquipTypeContrast(tab, row);

            return
            [
                .. DataCenter.Data.Widgets.Values.Where(piece =>
                    piece.Id != skipId && DatasManager.Get<WidgetData>(piece.WidgetConfigId) is { } row && Fits(piece, row)),
            ];
        }

        /// <summary>
        /// By how much another piece in a slot changes the power of the pilot's mecha: what marks a piece as better.
        /// </summary>
        public static int GetPowerGain(ProtoGirl pilot, WidgetType slot, ProtoWidget piece)
        {
            var worn = WidgetGroupTools.GetWidgetDictionary(pilot) ?? [];
            var then = DataTools.Exchange(worn, slot, piece);
            return DataTools.GetPowerWith(pilot, then.Values) - DataTools.GetPowerWith(pilot, worn.Values);
        }

        /// <summary>The power of the pilot's mecha if she wore these.</summary>
        public static int GetPowerWith(ProtoGirl pilot, IEnumerable<ProtoWidget> pieces) =>
            (int)new MechArmorPropertyService(pilot, [.. pieces]).GetPropValue("机甲战斗力");

        /// <summary>
        /// What a mecha wears once that piece is in a slot. One that sits in another slot of hers changes places with what it replaces.
        /// </summary>
        /// <param name="worn">What she wears now.</param>
        /// <param name="slot">Where the piece goes.</param>
        /// <param name="piece">Without an id it leaves the slot empty.</param>
        public static Dictionary<WidgetType, ProtoWidget> Exchange(
            Dictionary<WidgetType, ProtoWidget> worn, WidgetType slot, ProtoWidget piece)
        {
            var outfit = new Dictionary<WidgetType, ProtoWidget>(worn);
            foreach (var (other, _) in worn.Where(place => place.Key != slot && place.Value.Id == piece.Id))
            {
                outfit.Remove(other);
                if (worn.TryGetValue(slot, out var replaced))
                    outfit[other] = replaced;
            }

            outfit[slot] = piece;
            return outfit;
        }

        /// <summary>Free for the pilot, and of a level that the player has reached.</summary>
        public static bool CanWear(ProtoWidget piece) =>
            !DataTools.JudgeWidgetUsed(piece) && IsReached(piece);

        /// <summary>Pieces that have arrived since the player last looked, and would make her mecha stronger.</summary>
        public static IEnumerable<ProtoWidget> GetBetterNews(ProtoGirl pilot, WidgetType slot) => slot > WidgetType.Back
            ? []
            : DataCenter.Data.Widgets.Values.Where(piece =>
                LocalUserStorage.ContainsNewProtoWidget(piece) && DataTools.CanWear(piece)
                && DatasManager.Get<WidgetData>(piece.WidgetConfigId)?.EquipType == (EquipType)slot
                && DataTools.GetPowerGain(pilot, slot, piece) > 0);

        public static bool HasBetterEquip(ProtoGirl pilot, WidgetType slot) => GetBetterNews(pilot, slot).Any();

        public static bool HasBetterEquip(ProtoGirl pilot) =>
            WidgetGroupTools.GetWidgetDictionary(pilot)?.Keys.Any(slot => HasBetterEquip(pilot, slot)) == true;

        public static bool JudgeWidgetUsed(ProtoWidget piece) => piece.WidgetGroupId.Length > 0;

        /// <summary>Whether it may be used up: neither worn nor locked, nor needed for a main place.</summary>
        public static bool IsSpare(ProtoWidget piece) => !DataTools.JudgeWidgetUsed(piece) && !piece.Locked && CanSpare([piece]);

        /// <summary>Spare pieces can still be too many of those that the player has for a main place.</summary>
        public static bool CanSpare(IReadOnlyCollection<ProtoWidget> pieces) => LeaveEnough(
            pieces, DataCenter.Data.Widgets.Values, DataCenter.Data.WidgetGroup.Values, DataCenter.Data.User.Level);

        /// <summary>Why the server would refuse to use them up.</summary>
        public static string LastPieceReason => DatasManager.Get<ErrorCodeData>((int)ErrorCode.LastWidgetNotSpare)!.Disc;

        /// <summary>
        /// Whether the player has something at hand to wear for each main place, so that at least one mecha can be whole.
        /// </summary>
        public static bool HasMainPieces()
        {
            var places = Ashore(DataCenter.Data.Widgets.Values, DataCenter.Data.WidgetGroup.Values)
                .Where(IsReached).Select(PlaceOf).ToHashSet();
            return places.IsSupersetOf([EquipType.Weapon, EquipType.Chest, EquipType.Leg, EquipType.Back]);
        }

        /// <summary>The pilot who wears it, if one does.</summary>
        public static ProtoGirl? GetWidgetOwener(ProtoWidget piece) => DataCenter.Data.Girls.GetValueOrDefault(piece.GirlId);
    }

    /// <summary>
    /// Whether a player of that level can do without these: of each main place as many pieces stay that she can wear as a team has
    /// mecha, since none goes out without one, and hardly anything but a fight brings more.
    /// </summary>
    /// <param name="pieces">What would be used up.</param>
    /// <param name="all">All that she owns.</param>
    /// <param name="mecha">One for each of her pilots.</param>
    /// <param name="level">Hers.</param>
    public static bool LeaveEnough(
        IReadOnlyCollection<ProtoWidget> pieces, IEnumerable<ProtoWidget> all, IReadOnlyCollection<ProtoWidgetGroup> mecha, int level)
    {
        var needed = Math.Clamp(mecha.Count, 1, DataCenter.TeamPlaces);
        var left = Ashore(all, mecha).Where(other => other.UseLevel <= level && pieces.All(piece => piece.Id != other.Id));
        return pieces.Where(piece => piece.UseLevel <= level).Select(PlaceOf).Distinct()
            .All(place => place > EquipType.Back || left.Where(other => PlaceOf(other) == place).Skip(needed - 1).Any());
    }

    /// <summary>Without those that are on a voyage, with whoever wears them.</summary>
    private static IEnumerable<ProtoWidget> Ashore(IEnumerable<ProtoWidget> pieces, IEnumerable<ProtoWidgetGroup> mecha)
    {
        var away = mecha.Where(each => each.IsExpedition).Select(each => each.Id).ToHashSet();
        return pieces.Where(piece => !away.Contains(piece.WidgetGroupId));
    }

    private static EquipType? PlaceOf(ProtoWidget piece) => DatasManager.Get<WidgetData>(piece.WidgetConfigId)?.EquipType;

    private static bool IsReached(ProtoWidget piece) => piece.UseLevel <= DataCenter.Data.User.Level;

    extension(ProtoWidget piece)
    {
        /// <summary>0 for a piece in the stores.</summary>
        public int GirlId => DataCenter.Data.WidgetGroup.GetValueOrDefault(piece.WidgetGroupId)?.GirlId ?? 0;
    }
}
