namespace Tideward.Battles.Skills;

/// <summary>
/// Builds the tree that does a buff's work, from its state and parameters. A state without a creator, such as a stun, acts
/// through its flag on the holder alone.
/// </summary>
public abstract class AbstractBuffActionCreator
{
    private static readonly Dictionary<UnitStates, AbstractBuffActionCreator> Creators = new()
    {
        [UnitStates.ChangeProperty] = new BuffPropertyChangeCreator(),
        [UnitStates.Frost] = new BuffPropertyChangeCreator(),
        [UnitStates.DrainProperty] = new BuffPropertyChangeCreator(),
        [UnitStates.RatioHeal] = new BuffHpRatioAddRecover(),
        [UnitStates.FixedHeal] = new BuffHpValueAddRecover(),
        [UnitStates.HealOnHurt] = new BuffRecoverlLifeOnHurt(),
        [UnitStates.Shield] = new BuffShieldActionCreator(),
        [UnitStates.Radiation] = new BuffSpecialSourceDamage(),
        [UnitStates.Corrosion] = new BuffSpecialSourceDamage(),
        [UnitStates.Burn] = new BuffSpecialSourceDamage(),
        [UnitStates.ReflectDamage] = new BuffRebound(),
        [UnitStates.Taunted] = new BuffBeMocked(),
        [UnitStates.ForbidBuff] = new BuffForbidBuffsCreator(),
        [UnitStates.AddSkill] = new BuffAddSkill(),
        [UnitStates.AddSkillEffect] = new BuffAddSkillEffect(),
        [UnitStates.AddBuff] = new BuffAddBuff(),
    };

    public static GameAction? CreateAction(BuffEffectInfo info) =>
        Creators.GetValueOrDefault((UnitStates)info.StateID)?.Create(info);

    protected abstract GameAction? Create(BuffEffectInfo info);

    protected static List<int> Ids(IEnumerable<double> parameters) => [.. parameters.Select(id => (int)id)];
}
