namespace Tideward.Data;

/// <summary>
/// The player's pilots in one of eleven orders, smallest first; <see cref="ListLabels"/> has their names. Where a list shows the
/// pilots in their mecha, power and properties are those of both together.
/// </summary>
public static class PilotLists
{
    private const int Skills = 5, FirstProperty = 6;

    private static readonly string[] OwnProperties = ["总操控", "总忍耐", "总坚韧", "总技巧", "总反应"];
    private static readonly string[] MechaProperties = ["总攻击", "总护甲", "总耐久", "总暴击", "总闪避"];

    extension(DataTools)
    {
        /// <param name="order">The place of the order in its list of labels.</param>
        /// <param name="distance">Only those whose weapon reaches that far; 0 for all.</param>
        /// <param name="inMecha">Sorts by what they are in their mecha.</param>
        /// <param name="skipId">A pilot who is left out, or -1.</param>
        /// <param name="profession">Only those of one profession, or -1.</param>
        public static List<ProtoGirl> GetSortGirlList(int order, int distance, bool inMecha, int skipId, int profession)
        {
            var pilots = DataCenter.Data.Girls.Values.Where(pilot => pilot.Id != skipId
                && (profession == -1 || (int?)ProfessionOf(pilot) == profession)
                && (distance == 0 || ReachOf(pilot) == distance)).ToList();
            DataTools.SortGirlList(pilots, order, inMecha);
            return pilots;
        }

        /// <param name="order">The place of the order in its list of labels.</param>
        /// <param name="range">Only professions that fight in front (1), in the middle (2) or at the back (3); 0 for all.</param>
        /// <param name="inMecha">Sorts by what they are in their mecha.</param>
        /// <param name="ranksByMecha">Only their power is that of their mecha.</param>
        public static List<ProtoGirl> GetSortGirlList(int order, int range, bool inMecha, bool ranksByMecha = false)
        {
            var pilots = DataCenter.Data.Girls.Values.Where(pilot => range == 0
                || (ProfessionOf(pilot) is { } profession && (int)DataTools.GetProfessionDistance(profession) == range)).ToList();
            DataTools.SortGirlList(pilots, order, inMecha, ranksByMecha);
            return pilots;
        }

        /// <summary>Equal pilots are sorted by power. An order that does not exist leaves the list as it is.</summary>
        public static void SortGirlList(List<ProtoGirl> pilots, int order, bool inMecha, bool ranksByMecha = false)
        {
            if (order < 0 || order >= ListLabels.Pilots.Length)
                return;
            List<ProtoGirl> sorted =
                [.. pilots.OrderBy(pilot => KeyOf(pilot, order, inMecha)).ThenBy(pilot => PowerOf(pilot, inMecha || ranksByMecha))];
            pilots.Clear();
            pilots.AddRange(sorted);
        }
    }

    /// <summary>The number by which a list is sorted; null where a pilot's cell shows it anyway, or there is none.</summary>
    public static int? FigureOf(ProtoGirl pilot, int order, bool ranksByMecha) => order switch
    {
        0 => PowerOf(pilot, ranksByMecha),
        Skills or >= FirstProperty => (int)KeyOf(pilot, order, inMecha: false),
        _ => null,
    };

    private static ProfessionType? ProfessionOf(ProtoGirl pilot) => DatasManager.Get<GirlData>(pilot.Id)?.ProfessionType;

    /// <summary>0 for a pilot without a weapon.</summary>
    private static int ReachOf(ProtoGirl pilot) =>
        WidgetGroupTools.GetWidgetDictionary(pilot)?.GetValueOrDefault(WidgetType.Weapon) is { } weapon
            ? (int)(DatasManager.Get<WidgetData>(weapon.WidgetConfigId)?.DistanceType ?? default)
            : 0;

    private static int PowerOf(ProtoGirl pilot, bool inMecha) => inMecha
        ? WidgetGroupTools.GetWidgetGroup(pilot)?.BattlePower ?? 0
        : DataCenter.Data.BattlePower.GetGirlBattlePower(pilot);

    private static double KeyOf(ProtoGirl pilot, int order, bool inMecha) => order switch
    {
        0 => 0,
        1 => pilot.Level,
        2 => (int)(DatasManager.Get<GirlData>(pilot.Id)?.GirlQualityType ?? default),
        3 => pilot.StarLevel,
        4 => pilot.CreateTime,
        Skills => pilot.SkillLeveList.Values.Sum(),
        _ when inMecha => new MechArmorPropertyService(pilot).GetPropValue(MechaProperties[order - FirstProperty]),
        _ => new GirlPropertyService(pilot).GetPropValue(OwnProperties[order - FirstProperty]),
    };
}
