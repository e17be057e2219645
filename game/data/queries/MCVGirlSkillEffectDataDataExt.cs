namespace Tideward.Data;

/// <summary>The nodes of the tech tree as the player has learned them, and what their effects amount to in words.</summary>
public static class MCVGirlSkillEffectDataDataExt
{
    private const int ChanceProperty = 111;

    /// <summary>0 while it is not learned.</summary>
    public static int GetCurrentLevel(this MCVTechTreeData node) => LevelOf(node.ID);

    /// <summary>The next level to learn; null at the end.</summary>
    public static MCVTechTreeLevelData? NextLevel(this MCVTechTreeData node) => Array.Find(
        DatasManager.Gets<MCVTechTreeLevelData>(), row => row.TechId == node.ID && row.TechLevel == node.GetCurrentLevel() + 1);

    /// <summary>Whether everything that comes before it is learned far enough.</summary>
    public static bool IsActive(this MCVTechTreeData node) =>
        Goods.In(node.PreTech).All(need => need.Id == 0 || LevelOf(need.Id) >= need.Count);

    public static string GetValueString(this MCVTechTreeLevelData level) =>
        DatasManager.Get<MCVGirlSkillEffectData>(level.Effect) is { } effect ? GetValueString(effect) : "";

    /// <summary>Another value, written like that of the level.</summary>
    public static string GetValueString(this MCVTechTreeLevelData level, int value) =>
        DatasManager.Get<MCVGirlSkillEffectData>(level.Effect) is { } effect && IsPercentValue(effect) ? $"{value}%" : $"{value}";

    public static string GetValueString(this MCVGirlSkillEffectData effect) =>
        IsPercentValue(effect) ? $"{GetValue(effect)}%" : $"{GetValue(effect)}";

    public static bool IsPercentValue(this MCVGirlSkillEffectData effect) => effect.EffectType switch
    {
        2 or 3 or 5 or 7 or 101 or 102 or (>= 112 and <= 114) or (>= 125 and <= 138) => true,
        115 or (>= 151 and <= 159) => DatasManager.TryGet1<PropertyData>(effect.GirlProperty.keys.FirstOrDefault())
            is { DateType: "float", ID: not ChanceProperty },
        _ => false,
    };

    public static int GetValue(this MCVGirlSkillEffectData effect) => effect.EffectType switch
    {
        3 or 4 or 7 or 8 or (>= 135 and <= 138) => effect.Param2,

        // 0.29 is a little less in single precision.
        115 or (>= 151 and <= 159) =>
            (int)Math.Floor(effect.GirlProperty.values.FirstOrDefault() * (IsPercentValue(effect) ? 100 : 1) + 0.001),
        _ => effect.Param1,
    };

    extension(DataTools)
    {
        /// <summary>The number that a pilot's base skill is shown with; -1 for none.</summary>
        public static int GetMCVGirlSkillEffectParam(MCVGirlSkillEffectData effect) => effect.EffectType switch
        {
            1 or 2 or 5 or 6 => effect.Param1,
            3 or 4 or 7 or 8 or (>= 135 and <= 138) => effect.Param2,
            >= 9 and <= 12 => effect.Param4,
            _ => -1,
        };

        public static string? GetMCVNatureDesc(int id) => id < 1 ? "" : DatasManager.Get<MCVNatureIdData>(id)?.Desc;

        public static List<MCVTechTreeLevelData> GetMCVTechTreeLevelDatas() =>
        [
            .. (DataCenter.Data.protoTechTree?.TechDic ?? [])
                .Where(node => node.Value > 0)
                .Select(node => DatasManager.DataUtils.GetMCVTechTreeLevelData(node.Key, node.Value))
                .OfType<MCVTechTreeLevelData>(),
        ];
    }

    private static int LevelOf(int node) => DataCenter.Data.protoTechTree?.TechDic.GetValueOrDefault(node) ?? 0;
}
