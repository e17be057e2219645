/*
 * Supplies effect objects by kind and reuses those that have ended. Create looks for a spare in
 * the kind's pool, builds one through Make when there is none, and gives it the creation record;
 * Despawn puts it back under the effect's own kind. The pools are static and shared by all
 * casters, so an effect must not be handed back while something still uses it. They are emptied
 * when World raises Resetting.
 */
namespace Tideward.Battles.Effects;

/// <summary>Makes the effect that a creation record asks for, out of one pool for each kind.</summary>
public static class GameEffect
{
    /// <summary>
    /// A kind gets its stack the first time it is asked for, and Despawn relies on that entry. The
    /// key is the kind and not the class, so AddBuff and AddHalo have separate stacks although Make
    /// builds the same class for both.
    /// </summary>
    private static readonly Dictionary<AddEffectType, Stack<AbstractGameEffect>> Pools = [];

    /// <summary>
    /// A static constructor runs only once, so the handler is added a single time.
    /// </summary>
    static GameEffect() => World.Resetting += ClearPools;

    /// <summary>The caller initialises and casts the effect, and gives it back when it has ended.</summary>
    public static AbstractGameEffect? Create(GameEffectCreation creation) =>
        GetInstance(creation.skillAssistType)?.SetCreation(creation);

    /// <summary>
    /// Each effect may be returned only once per use: a second push would let two later casts take
    /// the same object.
    /// </summary>
    public static void Despawn(IGameEffect effect)
    {
        // When the kind has no stack, as after ClearPools, the effect is dropped instead of kept.
        if (effect is AbstractGameEffect ended && Pools.TryGetValue(effect.AddEffectType, out var pool))
            pool.Push(ended);
    }

    /// <summary>A pooled effect still knows its last units, so the pools go with the battle.</summary>
    public static void ClearPools() => Pools.Clear();

    private static AbstractGameEffect? GetInstance(AddEffectType type)
    {
        if (!Pools.TryGetValue(type, out var pool))
            Pools[type] = pool = [];
        // The effect returned last is reused first. A kind unknown to Make still has a stack,
        // which stays empty, so each request for it reaches Make again.
        return pool.TryPop(out var effect) ? effect : Make(type);
    }

    /// <summary>
    /// A kind without an arm here gives null, which Create passes on, and MultiTargetEffect then
    /// skips the target without an error. A new kind therefore needs its own arm.
    /// </summary>
    private static AbstractGameEffect? Make(AddEffectType type) => type switch
    {
        AddEffectType.AddBuff or AddEffectType.AddHalo => new CreateBuffSustainingEffect(),
        AddEffectType.AddRandomBuffs => new AddRandomBuffByWeight(),
        AddEffectType.AddBuffRandomTimes => new AddRandomTimesBuff(),
        AddEffectType.AddBuffByLayers => new AddBuffLinkOtherBuffByOverlayNumEffect(),
        AddEffectType.ReflectDebuff => new ReverseNegativeBuffEffect(),
        AddEffectType.RemoveBuff => new RemoveBuffByID(),
        AddEffectType.RefreshBuff => new ResetBuffTimeEffect(),
        AddEffectType.DispelPositive => new ClearPositiveStateEffect(),
        AddEffectType.PurgeNegative => new ClearNegativeStateEffect(),
        AddEffectType.RefreshDebuff => new RefreshNegativeStateEffect(),
        AddEffectType.AddBuffLayers => new AddBuffOverlayNumber(),
        AddEffectType.ChangeBuffLayers => new ChangeCurrentBuffOverLayNumEffect(),
        AddEffectType.ChangeBuffLayersByBuffCount => new ChangeBuffOverLayNumByBuffNumEffect(),
        AddEffectType.ExtendBuff => new ExpandBuffTime(),
        AddEffectType.ExtendOrAddBuff => new ExpandBuffTimeOrAddBuffEffect(),
        AddEffectType.ForbidBuff => new DisableBuffs(),
        AddEffectType.ForbidPassive => new DisablePassiveSkill(),
        AddEffectType.DamageLinkedBuff => new DamageLinkedBuff(),
        AddEffectType.HpRatioLinkedBuff => new HPRatioLinkBuffEffect(),

        AddEffectType.PassivePropertyBonus => new SetProperty(),
        AddEffectType.LivePropertyBonus or AddEffectType.LiveMultiPropertyBonus => new SetPropertyOneHit(),
        AddEffectType.TargetStatePropertyBonus => new AddAdditionPropOnTargetSpecialBuffState(),
        AddEffectType.StealProperty => new StealPropertyEffect(),
        AddEffectType.HpLinked => new HPRatioLinkToPropertyEffect(),
        AddEffectType.TargetHpLinkedProperty => new TargetHPRatioLinkToPropertyEffect(),
        AddEffectType.EnemyCountLinked or AddEffectType.AllyCountLinked => new UnitNumberLinkToPropertyEffect(),
        AddEffectType.SummonCountLinkedProperty => new SummonsNumberLinkToPropertyEffect(),

        AddEffectType.Damage => new CreateDamageEffect(),
        AddEffectType.DamageByOtherParams => new CreateDamageEffectByOther(),
        AddEffectType.ReflectDamage => new ReverseDamage(),
        AddEffectType.LoseHp => new LoseLifeEffect(),
        AddEffectType.LifeSteal => new StealLifeEffect(),
        AddEffectType.AbsorbHeal => new RecoverHurtLifeEffect(),
        AddEffectType.RecoverHp => new RecoverlLifeEffect(),
        AddEffectType.DamageMultiply => new DamageMultiplicationEffect(),
        AddEffectType.ReduceCurrentDamage => new ReduceCurrentDamageEffect(),
        AddEffectType.Revive => new UnitReviveEffect(),
        AddEffectType.ImmuneDeath => new ImmuneDeathEffect(),

        AddEffectType.GainPower => new GetSkillPowerEffect(),
        AddEffectType.Summon or AddEffectType.CastSkill => new PlayTrunkSkillActionEffect(),
        AddEffectType.RemoveSummons => new RemoveSummonsEfect(),
        _ => null,
    };
}
