namespace Tideward.Harness.Balance.Worn;

/// <summary>Something that gear says it does.</summary>
/// <param name="Name">Whose it is.</param>
/// <param name="Words">As the player reads them.</param>
/// <param name="Empty">Takes it away, and returns what brings it back.</param>
internal sealed record Perk(string Name, string Words, Func<Action> Empty)
{
    /// <summary>What the power alone counts, and no fight.</summary>
    private static readonly string[] Weights = ["攻击战斗力系数", "耐久战斗力系数"];

    /// <summary>Those of a skill: each of its special effects, and each property that it adds.</summary>
    public static IEnumerable<Perk> Of(int skill, string words) =>
        DatasManager.Get<TrunkSkillData>(skill) is not { } row ? []
        : row.SkillSpecialEffectID.Select(id => DatasManager.Get<SkillSpecialEffectData>(id)).OfType<SkillSpecialEffectData>()
            .Select(effect => new Perk($"{row.TrunkSkillName} {effect.ID}", words, () => Silence(effect)))
            .Concat(row.PanelSkillEffectID.Select(id => DatasManager.Get<PanelSkillEffectData>(id)).OfType<PanelSkillEffectData>()
                .SelectMany(effect => Of(row.TrunkSkillName, words, effect.PassivePropertyAdd)));

    /// <summary>Each of these properties.</summary>
    public static IEnumerable<Perk> Of(string name, string words, PropertyValues adds) =>
        adds.propertys.Keys.Except(Weights).ToList().ConvertAll(property => new Perk($"{name} {property}", words, () =>
        {
            adds.propertys.Remove(property, out var value);
            return () => adds.propertys[property] = value;
        }));

    /// <summary>It goes on listening, so that it draws the same lots. What follows it is its own doing.</summary>
    private static Action Silence(SkillSpecialEffectData effect)
    {
        var silenced = DatasManager.Gets<SkillSpecialEffectData>()
            .Where(row => row.EffectTriggerEvent == EffectTriggerEvent.FollowEffect && row.SkillTriggerrPara.Contains(effect.ID))
            .Append(effect).Select(row => (Row: row, Kind: row.AddEffectType)).ToList();
        silenced.ForEach(each => each.Row.AddEffectType = AddEffectType.None);
        return () => silenced.ForEach(each => each.Row.AddEffectType = each.Kind);
    }
}
