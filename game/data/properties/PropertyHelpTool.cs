namespace Tideward.Data;

/// <summary>What <see cref="BasePropSource"/> needs of the tables: its rules, and the properties in a column.</summary>
public static class PropertyHelpTool
{
    public static string GetPropSourceConfig() => DatasManager.GetSysdata("属性来源")?.Value ?? "";

    /// <summary>A column that is neither a property set nor a property text holds none.</summary>
    public static Dictionary<string, float> GetPropDic(object? column) => column switch
    {
        PropertyValues values => values.propertys,
        string text => BasePropSource.AnalysisPropValueStr(text).ToDictionary(),
        _ => [],
    };
}
