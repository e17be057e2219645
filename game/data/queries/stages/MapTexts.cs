namespace Tideward.Data;

/// <summary>What the tables say of stage maps and of the things that stand on them.</summary>
public static class MapTexts
{
    public const int Piece = 3;

    private const int Victory = 4, Defeat = 5;
    private const int NoConditionText = 10010703;

    public static TextOfMapData? GetText(int type, int subType) => DatasManager.Gets<TextOfMapData>()
        .FirstOrDefault(row => row.ExplainType == type && row.ExplainSubtype == subType);

    public static MapTypeData? GetMapTypeData(MapType mapType) =>
        DatasManager.Gets<MapTypeData>().FirstOrDefault(row => row.MapType == mapType);

    /// <summary>How a map of this kind is won or lost.</summary>
    public static string Condition(MapType mapType, bool win)
    {
        var text = GetMapTypeData(mapType) is not { } row ? null
            : win ? DatasManager.TryGet1<TextOfMapData>(row.WinText) ?? GetText(Victory, (int)row.WinCondition)
            : GetText(Defeat, (int)row.FailCondition);
        return text?.ExplainText1 ?? DataTools.GetLanguageString(NoConditionText);
    }

    public static string Condition(StageData stage, bool win) =>
        Condition(DatasManager.TryGet1<NavData>(stage.MapID)?.strategyMapType ?? MapType.None, win);
}
