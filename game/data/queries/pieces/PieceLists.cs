namespace Tideward.Data;

/// <summary>Pieces in one of eight orders, smallest first; <see cref="ListLabels"/> has their names.</summary>
public static class PieceLists
{
    private const int FirstProperty = 3;

    private static readonly string[] Properties = ["总攻击", "总护甲", "总耐久", "总暴击", "总闪避"];

    extension(DataTools)
    {
        public static List<ProtoWidget> GetAllWidgetList() => [.. DataCenter.Data.Widgets.Values];

        /// <summary>
        /// Sorts this very list. Equal pieces follow level, quality and strengthening. An order that does not exist leaves it as
        /// it is.
        /// </summary>
        public static List<ProtoWidget> GetSortWidgetList(int order, List<ProtoWidget> pieces)
        {
            if (order < 0 || order >= ListLabels.Pieces.Length)
                return pieces;
            List<ProtoWidget> sorted =
            [
                .. pieces.OrderBy(piece => KeyOf(piece, order))
                    .ThenBy(piece => piece.Level).ThenBy(piece => piece.QualityType).ThenBy(piece => piece.StrengthLevel)
                    .ThenBy(piece => piece.WidgetConfigId).ThenBy(piece => piece.Id, StringComparer.Ordinal),
            ];
            pieces.Clear();
            pieces.AddRange(sorted);
            return pieces;
        }

        /// <summary>
        /// The order in which the slot of a mecha offers them: those that no pilot wears are together, and in the first order
        /// also those that suit the pilot best, and <paramref name="news"/>. When descending, these come first.
        /// </summary>
        public static List<ProtoWidget> ArrangeForSlot(
            List<ProtoWidget> pieces, int order, EquipSubType recommended, bool descend, IReadOnlySet<string>? news = null)
        {
            bool IsNews(ProtoWidget piece) => order == 0 && news?.Contains(piece.Id) == true;

            bool Suits(ProtoWidget piece) => order == 0
                && DatasManager.Get<WidgetData>(piece.WidgetConfigId)?.EquipSubType == recommended;

            List<ProtoWidget> arranged =
            [
                .. DataTools.GetSortWidgetList(order, pieces)
                    .OrderBy(IsNews).ThenBy(piece => piece.WidgetGroupId == "").ThenBy(Suits),
            ];
            if (descend)
                arranged.Reverse();
            return arranged;
        }
    }

    private static float KeyOf(ProtoWidget piece, int order) => order switch
    {
        0 => 0,
        1 => piece.Level,
        2 => (int)piece.QualityType,
        _ => new WidgetPropertyService(piece).GetPropValue(Properties[order - FirstProperty]),
    };
}
