namespace Tideward.Data;

/// <summary>What the tech that the logged-in player has learned in her base gives a pilot.</summary>
public static class MCVGrilSkillEffectTools
{
    private const int SubTypeEffect = 151;
    private const int LightArmorEffect = 157, HeavyArmorEffect = 159;

    /// <summary>Without pieces, the ones that the pilot wears are judged.</summary>
    public static PropertyMap GetAllMCVGirlSkillEffectPropertys(ProtoGirl girl, ProtoWidget[]? widgets)
    {
        var bonuses = new PropertyMap();
        foreach (var effect in LearnedEffects(DataCenter.Data.protoTechTree))
        {
            if (CheckSceneType(effect.SceneType) && Applies(effect, girl, Worn(girl, widgets)))
                bonuses.Add(effect.GirlProperty.propertys);
        }

        return bonuses;
    }

    public static IEnumerable<MCVGirlSkillEffectData> LearnedEffects(ProtoTechTree? tech) =>
        (tech?.TechDic ?? [])
            .Where(node => node.Value > 0)
            .Select(node => DatasManager.DataUtils.GetMCVTechTreeLevelData(node.Key, node.Value))
            .OfType<MCVTechTreeLevelData>()
            .Select(level => DatasManager.TryGet1<MCVGirlSkillEffectData>(level.Effect))
            .OfType<MCVGirlSkillEffectData>();

    private static bool CheckSceneType(SceneType sceneType) =>
        sceneType == default || DataCenter.Data.ClientData.battleKind == sceneType;

    /// <summary>Accessories do not count among pieces that a caller proposes.</summary>
    private static WidgetData[] Worn(ProtoGirl girl, ProtoWidget[]? widgets) => widgets is { Length: > 0 }
        ? [.. RowsOf(widgets).Where(row => row.EquipType <= EquipType.Back).Reverse().DistinctBy(row => row.EquipType)]
        : [.. RowsOf(WidgetGroupTools.GetWidgetDictionary(girl)?.Values.ToArray() ?? [])];

    private static IEnumerable<WidgetData> RowsOf(ProtoWidget[] pieces) =>
        pieces.Select(piece => DatasManager.TryGet1<WidgetData>(piece.WidgetConfigId)).OfType<WidgetData>();

    private static bool Applies(MCVGirlSkillEffectData effect, ProtoGirl girl, WidgetData[] worn) => effect.EffectType switch
    {
        115 or (>= 152 and <= 156) or 160 or 161 => true,
        SubTypeEffect => effect.EquipSubType == EquipSubType.None || worn.Any(row => row.EquipSubType == effect.EquipSubType),
        >= LightArmorEffect and <= HeavyArmorEffect => DatasManager.Get<GirlData>(girl.Id) is { } pilot
            && IsArmorSpecialSkillActived(worn, pilot)
            && WeightOfLegs(pilot.LegRecommend) == WeightType.Light + (effect.EffectType - LightArmorEffect),
        _ => false,
    };

    /// <summary>An empty slot does not spoil the pilot's armour, but a piece other than the recommended one does.</summary>
    private static bool IsArmorSpecialSkillActived(WidgetData[] worn, GirlData pilot) =>
        worn.Length > 0 && worn.All(row => row.EquipSubType == row.EquipType switch
        {
            EquipType.Chest => pilot.ChestRecommend,
            EquipType.Leg => pilot.LegRecommend,
            EquipType.Back => pilot.BagRecommend,
            _ => row.EquipSubType,
        });

    private static WeightType WeightOfLegs(EquipSubType legs) => legs switch
    {
        EquipSubType.LightDamageLeg => WeightType.Light,
        EquipSubType.MediumDamageLeg or EquipSubType.MediumSurvivalLeg => WeightType.Medium,
        EquipSubType.HeavyDamageLeg or EquipSubType.HeavySurvivalLeg => WeightType.Heavy,
        _ => WeightType.None,
    };
}
