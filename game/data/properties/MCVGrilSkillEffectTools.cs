namespace Tideward.Data;

/// <summary>What the tech that a player has learned in her base gives a pilot.</summary>
public static class MCVGrilSkillEffectTools
{
    private const int SubTypeEffect = 151;
    private const int LightArmorEffect = 157, HeavyArmorEffect = 159;

    /// <param name="girl">The pilot.</param>
    /// <param name="widgets">What she wears, or would wear. Accessories do not count.</param>
    /// <param name="tech">What the base has learnt.</param>
    /// <param name="battleKind">The battle that is fought; none outside one.</param>
    public static PropertyMap GetAllMCVGirlSkillEffectPropertys(
        ProtoGirl girl, ProtoWidget[] widgets, ProtoTechTree? tech, SceneType battleKind)
    {
        var bonuses = new PropertyMap();
        var worn = MainPieces(widgets);
        foreach (var effect in LearnedEffects(tech))
        {
            if ((effect.SceneType == default || effect.SceneType == battleKind) && Applies(effect, girl, worn))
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

    private static WidgetData[] MainPieces(ProtoWidget[] pieces) =>
    [
        .. pieces.Select(piece => DatasManager.TryGet1<WidgetData>(piece.WidgetConfigId)).OfType<WidgetData>()
            .Where(row => row.EquipType <= EquipType.Back).Reverse().DistinctBy(row => row.EquipType),
    ];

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
