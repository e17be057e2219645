namespace Tideward.Data;

/// <summary>
/// A pilot's hundred talents, ten to a layer. Her record lists those of the layer that she is on; a full one stays listed until
/// the first of the next.
/// </summary>
public static class TalentTools
{
    public const int Layers = 10;

    private const int Stars = 0, Level = 1, Fondness = 2;
    private const int PropertyReward = 0;

    /// <summary>The highest layer in which the pilot can light something.</summary>
    public static int ReachedLayer(ProtoGirl pilot)
    {
        var layer = Math.Max(1, pilot.TalentLayer) + (pilot.TalentID.Count >= TalentRewardData.PerLayer ? 1 : 0);
        return Math.Clamp(layer, 1, Math.Min(Layers, DatasManager.TryGet1<TalentSpecialData>(pilot.Id)?.TalentOpen ?? Layers));
    }

    public static int CountOf(ProtoGirl pilot, int layer) => TalentsOf(layer).Count(id => DataTools.JugeTalentActive(pilot, id));

    public static int PointsOf(ProtoGirl pilot) =>
        Math.Max(0, pilot.TalentLayer - 1) * TalentRewardData.PerLayer + pilot.TalentID.Count;

    public static IEnumerable<int> TalentsOf(int layer) =>
        Enumerable.Range((layer - 1) * TalentRewardData.PerLayer + 1, TalentRewardData.PerLayer);

    /// <summary>
    /// What must have grown for it, how far, and how far it has come. A kind that does not exist is never reached.
    /// </summary>
    public static IEnumerable<(int Kind, int Need, int Have)> ConditionsOf(ProtoGirl pilot, int talent) =>
        (DatasManager.Get<TalentUnlockData>(talent)?.TalentUnlock ?? []).Chunk(2)
            .Select(condition => (condition[0], condition[1], condition[0] switch
            {
                Stars => pilot.StarLevel,
                Level => pilot.Level,
                Fondness => pilot.GoodwillLevel,
                _ => int.MinValue,
            }));

    public static bool IsReady(ProtoGirl pilot, int talent) =>
        ConditionsOf(pilot, talent).All(condition => condition.Have >= condition.Need);

    /// <summary>The property that it raises, and by how much; null for one that raises a skill.</summary>
    public static (PropertyData Property, float Value)? BonusOf(TalentRewardData? talent, GirlData pilot) =>
        talent?.RewardOf(pilot.ProfessionType) is [PropertyReward, var propertyId, var value, ..]
            && DatasManager.Get<PropertyData>((int)propertyId) is { } property
            ? (property, property.DateType == "float" ? value : (int)(value * RatioOf(pilot.GirlQualityType)))
            : null;

    /// <summary>The skill that it raises, at the level that it gives; null for one that raises a property.</summary>
    public static TrunkSkillData? SkillOf(TalentRewardData? talent, GirlData pilot) =>
        talent?.RewardOf(pilot.ProfessionType) is [not PropertyReward, var slot, var level, ..]
            && DatasManager.TryGet1<TalentSpecialData>(pilot.ID)?.SkillUp.ElementAtOrDefault((int)slot - 1) is > 0 and var first
            ? DatasManager.TryGet1<TrunkSkillData>(first + (int)level - 1)
            : null;

    private static float RatioOf(GirlQualityType quality) =>
        quality <= GirlQualityType.SR ? DataTools.GetSystemData<float>($"{quality}品质机师天赋点奖励获取比例") : 1;
}
