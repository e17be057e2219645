namespace Tideward.Data;

/// <summary>What a piece has at its level, and what strengthening and growth add to it.</summary>
public static class PieceGrowth
{
    /// <summary>How high a piece can grow, and how many windows each storey has.</summary>
    public const int Storeys = 5;

    private const int UnknownRefund = -1;

    extension(DataTools)
    {
        /// <summary>The main property of a piece, with what strengthening has added. Null for a piece without a level.</summary>
        public static MainProperty? GetWidgetMainProperty(ProtoWidget piece)
        {
            if (piece.Level < 1 || DatasManager.Get<WidgetData>(piece.WidgetConfigId) is not { EquipSubType: var kind }
                || DatasManager.DataUtils.GetWidgetMainPropertyData(kind, piece.QualityType, piece.Level) is not { } main)
                return null;

            var (name, value) = main.WidgetBasicProperty.propertys.FirstOrDefault();
            if (piece.StrengthLevel > 0)
                value += DataTools.GetWidgetIntensifData(piece)?.IntensifyProperty.propertys.Values.FirstOrDefault() ?? 0;
            return new MainProperty(
                Array.Find(DatasManager.Gets<PropertyData>(), row => row.Name == name), value, main.IntensifyMax);
        }

        public static WidgetIntensifyData? GetWidgetIntensifData(ProtoWidget piece) =>
            DataTools.GetWidgetIntensifData(piece, piece.StrengthLevel);

        public static WidgetIntensifyData? GetWidgetIntensifData(ProtoWidget piece, int strengthLevel) =>
            DatasManager.Get<WidgetData>(piece.WidgetConfigId) is { } kind
                ? DatasManager.DataUtils.GetWidgetIntensifyData(
                    kind.EquipSubType, piece.QualityType, Math.Min(strengthLevel, DataTools.GetSystemId("当前最大等级")))
                : null;

        /// <summary>Its quality before growth raised it.</summary>
        public static WidgetQualityType GetOriginalWidgetQuality(ProtoWidget piece) =>
            piece.QualityType - Math.Max(0, piece.QualityUpTimes);

        /// <summary>The module levels of one storey, from the first up.</summary>
        public static List<HeresyPropertyData> GetHeresyAllPropertyDataByModeType(ProtoWidget piece, int storey)
        {
            var (slot, quality) = (SlotOf(piece), DataTools.GetOriginalWidgetQuality(piece));
            return
            [
                .. DatasManager.Gets<HeresyPropertyData>()
                    .Where(row => (row.EquipType, row.WidgetQualityType, row.ModeType) == (slot, quality, storey))
                    .Take(Storeys),
            ];
        }

        public static HeresyPropertyData? GetHeresyPropertyData(ProtoWidget piece, int storey, int level) =>
            DataTools.GetHeresyAllPropertyDataByModeType(piece, storey).Find(row => row.ModeLevel == level);

        public static HeresyBreakData? GetHeresyBreakData(ProtoWidget piece, int breakLevel)
        {
            var (slot, quality) = (SlotOf(piece), DataTools.GetOriginalWidgetQuality(piece));
            return Array.Find(
                DatasManager.Gets<HeresyBreakData>(),
                row => (row.EquipType, row.WidgetQualityType, row.ModeType) == (slot, quality, breakLevel));
        }

        public static string GetHeresyBreakTypeString(HeresyType reward) => reward switch
        {
            HeresyType.AddProperty => DataTools.GetLanguageString(10013458),
            HeresyType.UnlockSecondary => DataTools.GetLanguageString(10013459),
            HeresyType.QualityUp => DataTools.GetLanguageString(10013457),
            _ => "",
        };

        /// <summary>What feeding these pieces is worth; more when they are of the same kind as the one that grows.</summary>
        public static int GetHeresyExp(IEnumerable<ProtoWidget> fed, ProtoWidget? grown)
        {
            var sameKind = DataTools.GetSystemData<float>("SameEquipExp");
            return fed.Sum(piece => ExpOf(piece) is var exp && piece.WidgetConfigId == grown?.WidgetConfigId
                ? (int)(exp * sameKind)
                : exp);
        }

        /// <summary>The sums of what growth has added, by the id of the property.</summary>
        public static Dictionary<int, int> GetWidgetModePropertyData(ProtoWidget piece) => DatasManager.Gets<PropertyData>()
            .Select(row => (row.ID, Added: piece.ModuleAttributes.Where(added => added.AttributeName == row.Name).ToList()))
            .Where(property => property.Added.Count > 0)
            .ToDictionary(property => property.ID, property => property.Added.Sum(added => (int)added.AttributeValue));

        /// <summary>The storey that a piece shows on its picture, 1 to 5; 0 when it has not begun to grow.</summary>
        public static int GetHeresyBreakStage(ProtoWidget piece) =>
            piece is { HeresyBreakLevel: <= 0, ModuleLevel: <= 0 } ? 0 : Math.Min(Storeys, piece.HeresyBreakLevel + 1);

        /// <summary>A piece whose attributes are fixed by its row; null for one that rolls them.</summary>
        public static ProtoWidget? GetWidgetStaticPropertys(int widgetId)
        {
            if (DatasManager.Get<WidgetData>(widgetId) is not { PropertyType: PropertyType.Fixed } row)
                return null;

            var parts = row.PropertyPara1.Split(',');
            int NumberAt(int index) => int.TryParse(parts.ElementAtOrDefault(index), out var number) ? number : 0;
            var fixedPiece = new ProtoWidget
            {
                WidgetConfigId = widgetId,
                Level = NumberAt(0),
                UseLevel = NumberAt(1),
                QualityType = Enum.TryParse<WidgetQualityType>(parts.ElementAtOrDefault(2), out var quality) ? quality : default,
            };
            for (var line = 0; line < row.PropertyPara2.GetLength(0); line++)
            {
                if (DatasManager.TryGet1<PropertyData>((int)row.PropertyPara2[line, 0]) is { } property)
                {
                    fixedPiece.DeputyAttributes.Add(
                        new ProtoAttribute { AttributeName = property.Name, AttributeValue = row.PropertyPara2[line, 1] });
                }
            }

            return fixedPiece;
        }

        public static int GetIntensifyGoldNeed(ProtoWidget piece) => DataTools.GetWidgetIntensifData(piece)?.Gold ?? 0;

        /// <summary>
        /// The gold that taking it apart gives back; -1 when its strengthening has no row. Levels from before growth raised its
        /// quality were cheaper, and are worth no more than they were.
        /// </summary>
        public static int GetWidgetResolveCoin(ProtoWidget piece)
        {
            if (piece.StrengthLevel == 0)
                return 0;
            if (DataTools.GetWidgetIntensifData(piece) is not { ResolveRefund: var refund })
                return UnknownRefund;
            var quality = DataTools.GetOriginalWidgetQuality(piece);
            if (quality == piece.QualityType || DatasManager.Get<WidgetData>(piece.WidgetConfigId) is not { EquipSubType: var kind })
                return refund;

            var caches = DatasManager.DataUtils;
            var raisedAt = caches.GetWidgetMainPropertyData(kind, quality, piece.Level)?.IntensifyMax ?? 0;
            return refund - Math.Max(0, RefundOf(piece.QualityType) - RefundOf(quality));

            int RefundOf(WidgetQualityType quality) => caches.GetWidgetIntensifyData(
                kind, quality, Math.Min(raisedAt, piece.StrengthLevel))?.ResolveRefund ?? 0;
        }

        /// <summary>The parts that taking it apart yields.</summary>
        public static int GetWidgetResolveNum(ProtoWidget piece) =>
            DatasManager.Get<WidgetResolveData>((int)piece.QualityType + 1)?.WidgetParts.ElementAtOrDefault(1) ?? 0;

        /// <summary>Its parts, and what the breakers of the base can still use of a good one.</summary>
        public static IEnumerable<Goods> GetWidgetResolveGoods(ProtoWidget piece) =>
            DatasManager.Get<WidgetResolveData>((int)piece.QualityType + 1) is { } row
                ? Goods.In(row.WidgetParts).Concat(Goods.In(row.Scrap))
                : [];
    }

    private static EquipType SlotOf(ProtoWidget piece) =>
        DatasManager.Get<WidgetData>(piece.WidgetConfigId)?.EquipType ?? EquipType.None;

    private static int ExpOf(ProtoWidget piece) => DatasManager.Gets<HeresyExpData>()
        .Where(row => row.IntensifyLevel == piece.StrengthLevel)
        .Select(row => piece.QualityType switch
        {
            WidgetQualityType.N => row.NExp,
            WidgetQualityType.R => row.RExp,
            WidgetQualityType.SR => row.SRExp,
            WidgetQualityType.SSR => row.SSRExp,
            _ => row.URExp,
        })
        .FirstOrDefault(exp => exp != 0);
}

/// <summary>A piece's main property, its value, and how far the piece can be strengthened.</summary>
public sealed record MainProperty(PropertyData? Property, float Value, int IntensifyMax);
