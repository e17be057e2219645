namespace Tideward.Data;

/// <summary>A piece that nobody owns yet, as a preview shows it.</summary>
public sealed class WidgetDataStructure
{
    public int ID { get; init; }
    public WidgetQualityType qualityType { get; init; }
    public int level { get; set; } = 1;
    public int availableLevel { get; set; } = 1;
    public int strengthLevel { get; set; } = 1;
    public Dictionary<string, float> mainProp { get; init; } = [];

    /// <summary>Null until they are rolled.</summary>
    public List<ProtoAttribute>? deputyProps { get; set; }
}

/// <summary>Makes up pieces for previews. The server makes the real ones.</summary>
public static class WidgetTools
{
    public static WidgetDataStructure CreateNewWidget(int widgetId, WidgetQualityType quality) => new()
    {
        ID = widgetId,
        qualityType = quality,
        mainProp = DatasManager.Get<WidgetData>(widgetId) is { } row ? GetRandomMainAttribute(row.EquipSubType, quality) : [],
    };

    /// <summary>The main property of any level of such a piece.</summary>
    public static Dictionary<string, float> GetRandomMainAttribute(EquipSubType kind, WidgetQualityType quality)
    {
        var levels = Array.FindAll(
            DatasManager.Gets<WidgetMainPropertyData>(), row => row.EquipSubType == kind && row.WidgetQualityType == quality);
        return levels.Length == 0 ? [] : new(levels[Whim.Range(0, levels.Length)].WidgetBasicProperty.propertys);
    }
}
