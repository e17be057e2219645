namespace Tideward.Data;

/// <summary>The bonuses that a mecha has for wearing pieces of one suit.</summary>
public static class SuitPropertyTool
{
    /// <summary>One entry for each suit of which a piece is worn, in the order of the pieces.</summary>
    public static List<SuitProperty> GetSuitProperties(IEnumerable<ProtoWidget> widgets, ProtoGirl protoGirl)
    {
        var rows = widgets.Select(widget => DatasManager.TryGet1<WidgetData>(widget.WidgetConfigId))
            .OfType<WidgetData>().ToList();
        var suits = rows.Select(row => row.SuitID).Where(id => id > 0).Distinct();
        return [.. suits.Select(id => new SuitProperty(id, rows, protoGirl))];
    }

    /// <summary>
    /// The suit that is the pilot's alone, when all four main pieces are of it; else 0. Only then can it be switched on.
    /// </summary>
    public static int GetOwnSuit(int pilot, IEnumerable<ProtoWidget> widgets)
    {
        var suit = DatasManager.Get<GirlData>(pilot)?.SuitID ?? 0;
        var main = widgets.Select(widget => DatasManager.TryGet1<WidgetData>(widget.WidgetConfigId))
            .Where(row => row?.EquipType <= EquipType.Back).ToList();
        return main.Count == WidgetGroupTools.MainPieces && main.TrueForAll(row => row!.SuitID == suit) ? suit : 0;
    }

    public static List<int> GetSuitSkills(IEnumerable<ProtoWidget> widgets, ProtoGirl protoGirl) =>
        [.. GetSuitProperties(widgets, protoGirl).SelectMany(suit => suit.suitSkillIDs)];

    /// <summary>How much of one suit is worn, and what that gives.</summary>
    public sealed class SuitProperty
    {
        internal SuitProperty(int id, List<WidgetData> worn, ProtoGirl pilot)
        {
            suitID = id;
            suitData = DatasManager.TryGet1<SuitData>(id);
            if (suitData is not { } suit)
            {
                Log.Error($"找不到套装数据:{id}");
                return;
            }

            level = Matches(EquipType.Weapon, suit.SuitWeaponID) + Matches(EquipType.Chest, suit.SuitChestID)
                + Matches(EquipType.Back, suit.SuitBackpackID) + Matches(EquipType.Leg, suit.SuitLegID);
            var isHers = suit.SuitGirlID is [] or [0, ..] || suit.SuitGirlID.Contains(pilot.Id);
            Grant(level >= 2, suit.Suit2Add, suit.Suit2Skills);
            Grant(level == 4, suit.Suit4Add, suit.Suit4Skills);
            Grant(level == 4 && isHers, suit.Suit5Add, suit.Suit5Skills);

            int Matches(EquipType slot, int[] ids) =>
                worn.FindLast(row => row.EquipType == slot) is { } piece && ids.Contains(piece.ID) ? 1 : 0;
        }

        public int suitID { get; }
        public SuitData? suitData { get; }

        /// <summary>The number of matching pieces, 0 to 4.</summary>
        public int level { get; }

        public PropertyMap props { get; } = [];
        public List<int> suitSkillIDs { get; } = [];

        private void Grant(bool isEarned, PropertyValues values, int[] skills)
        {
            if (isEarned)
            {
                props.Add(values.propertys);
                suitSkillIDs.AddRange(skills.Where(id => id != 0));
            }
        }
    }
}
