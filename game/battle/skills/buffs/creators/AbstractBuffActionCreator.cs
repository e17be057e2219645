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

    public static AbstractBuffActionCreator? For(BuffData row) => Creators.GetValueOrDefault((UnitStates)row.BuffState);

    /// <summary>The tree's shape, which the row settles.</summary>
    public abstract GameAction? Create(BuffData row);

    /// <summary>Writes the numbers into a copy of that tree, at each start: they depend on the caster and the stacks.</summary>
    public abstract void Tune(GameAction tree, BuffEffectInfo info);
}

/// <summary>A creator whose tree is, or holds, one leaf of that kind.</summary>
public abstract class BuffActionCreator<TLeaf> : AbstractBuffActionCreator where TLeaf : GameAction, new()
{
    public override GameAction? Create(BuffData row) => new TLeaf();

    public sealed override void Tune(GameAction tree, BuffEffectInfo info) => Tune(GameAction.GetAction<TLeaf>(tree)!, info);

    protected static void ReadIds(BuffEffectInfo info, List<int> ids, int from = 0)
    {
        ids.Clear();
        for (var place = from; place < info.Param.Length; place++)
            ids.Add((int)info.Param[place]);
    }

    protected virtual void Tune(TLeaf action, BuffEffectInfo info) { }
}
