namespace Tideward.Server;

/// <summary>The random attributes of a piece. Its quality says how many a new one has, and how high they may be.</summary>
internal static class SecondaryAttributes
{
    private const int Candidates = 3;

    public static List<ProtoAttribute> Roll(Random dice, ProtoWidget piece)
    {
        if (DatasManager.Gets<VicePropertyNumData>().FirstOrDefault(row => row.WidgetQualityType == piece.QualityType)
            is not { TotalNum: [_, ..] counts })
            return [];

        // A piece without its own row may have any attribute.
        var own = DatasManager.Gets<VicePropertyData>()
            .Where(row => row.WidgetID == piece.WidgetConfigId && row.WidgetLevel <= piece.Level).MaxBy(row => row.WidgetLevel);
        var attributes = DatasManager.Gets<VicePropertyValueData>()
            .Where(row => row.VicePropertyType != VicePropertyType.NewSecondary)
            .Where(row => own is null || Lists($"{own.MustProperty},{own.MainProperty},{own.MinorProperty}", row))
            .OrderBy(row => Lists(own?.MustProperty ?? "", row) ? -1 : dice.NextDouble())
            .Take(dice.Next(counts[0], counts[^1] + 1));
        return [.. attributes.Select(row => Roll(dice, piece, row))];
    }

    /// <summary>An attribute of the kind that only growth adds, and that the piece does not have yet.</summary>
    public static ProtoAttribute RollNew(Random dice, ProtoWidget piece)
    {
        var kinds = Missing(piece).Where(row => row.VicePropertyType == VicePropertyType.NewSecondary);
        var attribute = Roll(dice, piece, dice.Draw(kinds, _ => 1) ?? throw new Refusal(ErrorCode.ConfigError));
        attribute.IsNew = true;
        return attribute;
    }

    /// <summary>
    /// What may replace one of its attributes: the same attribute with a new value, or one that the piece neither has nor may
    /// still choose at another position.
    /// </summary>
    public static List<ProtoAttribute> RollInstead(Random dice, ProtoWidget piece, int position)
    {
        var attribute = piece.DeputyAttributes[position];
        var offered = piece.RefineAttributes.Where(other => other.Key != position).SelectMany(other => other.Value)
            .Select(candidate => candidate.AttributeName).ToHashSet();
        var kinds = Missing(piece).Where(row => IsRefinable(row) && !offered.Contains(row.ViceProperty))
            .Append(RowOf(attribute)).OfType<VicePropertyValueData>();
        var drawn = kinds.OrderBy(_ => dice.Next()).Take(Candidates).Select(row => Roll(dice, piece, row)).ToList();
        drawn.ForEach(candidate => candidate.IsNew = attribute.IsNew);
        return drawn;
    }

    /// <summary>A better quality reaches higher, and so do refits of what the piece has. The values stay.</summary>
    public static void WidenRanges(ProtoWidget piece)
    {
        foreach (var attribute in piece.DeputyAttributes.Concat(piece.RefineAttributes.Values.SelectMany(offered => offered)))
        {
            if (RowOf(attribute) is { } row)
                (attribute.Min, attribute.Max) = (ValueAt(piece, row, share: 0), ValueAt(piece, row, share: 1));
        }
    }

    /// <summary>Primary attributes stay as they came, and so do those that the row of the piece fixes.</summary>
    public static bool IsRefinable(ProtoWidget piece, ProtoAttribute attribute) => RowOf(attribute) is { } row
        && IsRefinable(row) && (attribute.IsNew || Gear.RowOf(piece).PropertyType != PropertyType.Fixed);

    private static bool IsRefinable(VicePropertyValueData row) =>
        row.VicePropertyType is VicePropertyType.Secondary or VicePropertyType.NewSecondary;

    private static VicePropertyValueData? RowOf(ProtoAttribute attribute) =>
        Array.Find(DatasManager.Gets<VicePropertyValueData>(), row => row.ViceProperty == attribute.AttributeName);

    private static IEnumerable<VicePropertyValueData> Missing(ProtoWidget piece) => DatasManager.Gets<VicePropertyValueData>()
        .Where(row => !piece.DeputyAttributes.Exists(attribute => attribute.AttributeName == row.ViceProperty));

    private static bool Lists(string names, VicePropertyValueData attribute) => names.Split(',').Contains(attribute.ViceProperty);

    private static ProtoAttribute Roll(Random dice, ProtoWidget piece, VicePropertyValueData attribute) => new()
    {
        AttributeName = attribute.ViceProperty,
        AttributeValue = ValueAt(piece, attribute, dice.NextSingle()),
        Min = ValueAt(piece, attribute, share: 0),
        Max = ValueAt(piece, attribute, share: 1),
    };

    /// <param name="share">From 0, the least that the quality of the piece allows, to 1, the most.</param>
    private static float ValueAt(ProtoWidget piece, VicePropertyValueData attribute, float share)
    {
        var kind = Refusal.UnlessRow<WidgetData>(piece.WidgetConfigId).EquipSubType;
        var weight = DatasManager.Gets<VicePropertyCountData>().FirstOrDefault(row => row.EquipSubType == kind)?.Count ?? 1;
        var wanted = (attribute.QualityCountType, piece.QualityType);
        var range = DatasManager.Gets<VicePropertyQualityData>()
            .FirstOrDefault(row => (row.QualityCountType, row.WidgetQualityType) == wanted)
            ?? throw new Refusal(ErrorCode.ConfigError);
        return MathF.Round(
            attribute.ValueMin * weight * float.Lerp(range.Min, range.Max, share) * (attribute.IfWidgetLevel ? piece.Level : 1),
            digits: attribute.ValueType == ViceValueType.Percent ? 3 : 0);
    }
}
