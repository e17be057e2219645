/*
 * Rolls a piece's random attributes in two steps: the public Roll picks which attributes it gets,
 * and the private one gives each a value. Both draw from the caller's dice, so a repeatable result
 * depends on the order of the draws. The piece is only read; the caller gets the list. A quality
 * without a row of counts yields an empty list, whereas a missing value range refuses with
 * ConfigError.
 */
namespace Tideward.Server;

/// <summary>The random attributes of a new piece. Its quality says how many it has, and how high they may be.</summary>
internal static class SecondaryAttributes
{
    public static List<ProtoAttribute> Roll(Random dice, ProtoWidget piece)
    {
        if (DatasManager.Gets<VicePropertyNumData>().FirstOrDefault(row => row.WidgetQualityType == piece.QualityType)
            is not { TotalNum: [_, ..] counts })
            return [];

        // A piece without a row of its own may have any attribute.
        var own = DatasManager.Gets<VicePropertyData>()
            .Where(row => row.WidgetID == piece.WidgetConfigId && row.WidgetLevel <= piece.Level).MaxBy(row => row.WidgetLevel);
        // Names in MustProperty sort at -1, below anything NextDouble returns, so they are taken
        // first and the rest follow in random order. Next excludes its upper bound, hence the + 1:
        // counts of [2, 4] allow 2, 3 or 4.
        var attributes = DatasManager.Gets<VicePropertyValueData>()
            .Where(row => own is null || Lists($"{own.MustProperty},{own.MainProperty},{own.MinorProperty}", row))
            .OrderBy(row => Lists(own?.MustProperty ?? "", row) ? -1 : dice.NextDouble())
            .Take(dice.Next(counts[0], counts[^1] + 1));
        return [.. attributes.Select(row => Roll(dice, piece, row))];
    }

    private static bool Lists(string names, VicePropertyValueData attribute) => names.Split(',').Contains(attribute.ViceProperty);

    private static ProtoAttribute Roll(Random dice, ProtoWidget piece, VicePropertyValueData attribute)
    {
        var kind = Refusal.UnlessRow<WidgetData>(piece.WidgetConfigId).EquipSubType;
        var weight = DatasManager.Gets<VicePropertyCountData>().FirstOrDefault(row => row.EquipSubType == kind)?.Count ?? 1;
        var wanted = (attribute.QualityCountType, piece.QualityType);
        var range = DatasManager.Gets<VicePropertyQualityData>()
            .FirstOrDefault(row => (row.QualityCountType, row.WidgetQualityType) == wanted)
            ?? throw new Refusal(ErrorCode.ConfigError);

        // With ValueMin 10, weight 1, factor 1.2 and a level 5 piece whose attribute grows with
        // level, this gives 60.
        float At(float factor) => MathF.Round(
            attribute.ValueMin * weight * factor * (attribute.IfWidgetLevel ? piece.Level : 1),
            digits: attribute.ValueType == ViceValueType.Percent ? 3 : 0);
        return new()
        {
            AttributeName = attribute.ViceProperty,
            AttributeValue = At(float.Lerp(range.Min, range.Max, dice.NextSingle())),
            Min = At(range.Min),
            Max = At(range.Max),
        };
    }
}
