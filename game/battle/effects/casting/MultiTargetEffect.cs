/*
 * Applies one creation record from one caster to the units that its target kind yields. Cast asks
 * the caster's EffectTarget for them, checks the conditions for each, and then renews a running
 * effect or takes a new one from GameEffect. An effect's OnEnd leads to Release, which drops it
 * from the running list and returns it to the pool; Stop ends whatever still runs by the same
 * path.
 */
namespace Tideward.Battles.Effects;

/// <summary>
/// The way every special effect acts: each cast selects new targets and casts one effect on each that meets the conditions.
/// Lasting effects are kept until they end or this is stopped.
/// </summary>
public sealed class MultiTargetEffect
{
    private readonly GameEffectCreation creation;
    private readonly IEntity caster;
    private readonly SourceData? sourceData;
    private readonly List<AbstractGameEffect> gameEffects = [];
    private readonly AndCondition targetConditions = new();
    private readonly GameEffectCompletedFun onEnd;
    private readonly GameEffectCompletedFun onSuccess;
    private bool hasActed;

    public MultiTargetEffect(GameEffectCreation creation, TriggerCreation triggerCreation, IEntity caster, SourceData? sourceData)
    {
        this.creation = creation;
        this.caster = caster;
        this.sourceData = sourceData;
        onEnd = Release;
        onSuccess = effect =>
        {
            hasActed = true;
            OnCastSucces?.Invoke(effect);
        };
        Require(creation.targetConditionType1, creation.targetConditionParams1);
        Require(creation.targetConditionType2, creation.targetConditionParams2);

        void Require(EffectImpactCondition type, IReadOnlyList<double> parameters)
        {
            if (type != 0 && TriggerCondition.Create(triggerCreation, type, parameters) is { } condition)
                targetConditions.Add(condition);
        }
    }

    /// <summary>Each time one of its effects acts.</summary>
    public event GameEffectCompletedFun? OnCastSucces;

    public AddEffectType AddEffectType => creation.skillAssistType;

    public bool IsCasting => gameEffects.Count > 0;

    /// <summary>Answers whether anybody took it.</summary>
    public bool Cast()
    {
        // Cleared for each cast, so the answer covers only effects that act or are renewed before
        // Cast returns.
        hasActed = false;
        using var targets = GetTargets();
        foreach (var target in targets)
        {
            // The target goes into the shared trigger info first, so that conditions and effect
            // can read whom this pass is about.
            creation.triggerInfo?.targetUnit = target;
            if (targetConditions.IsTrue)
                CastOn(target);
        }

        creation.triggerInfo?.targetUnit = null;
        return hasActed;
    }

    public void Stop()
    {
        // Each Stop must raise OnEnd, whose handler removes the effect from the list. That is what
        // ends the loop, and why it takes the front element instead of enumerating.
        while (gameEffects.Count > 0)
            gameEffects[0].Stop();
    }

    private LentList<IEntity> GetTargets()
    {
        // A halo sits on its caster, and reaches the others from there.
        var isHalo = AddEffectType == AddEffectType.AddBuff && creation.paramArray is [var buffID, ..]
            && DatasManager.Get<BuffData>((int)buffID) is { HaloRange: >= 0 };
        // Parameters of 2 and 1 ask for two units without the caster, 2 alone for two with her
        // allowed, and an empty list for one.
        return caster.GetComponent<EffectTarget>()!.GetTargets(
            isHalo ? BattleTargetType.Caster : creation.targetType,
            creation.triggerInfo,
            creation.targetTypeParams is [var count, ..] ? count : 1,
            creation.targetTypeParams is [_, > 0, ..]);
    }

    private bool Renews(IEntity target)
    {
        foreach (var running in gameEffects)
        {
            if (running.Entity == target && running.Renew())
                return true;
        }

        return false;
    }

    private void CastOn(IEntity target)
    {
        // A renewed effect stays in the list and no second one is stacked on the target, yet this
        // counts as acting.
        if (Renews(target))
        {
            hasActed = true;
            return;
        }

        if (GameEffect.Create(creation) is not { } effect)
            return;
        // Listing and subscribing come before Cast, since Release must already find an effect that
        // ends within Cast.
        gameEffects.Add(effect);
        effect.Init(target, caster, sourceData, creation.triggerInfo);
        effect.OnEnd += onEnd;
        effect.OnCastSucces += onSuccess;
        effect.Cast();
    }

    private void Release(IGameEffect effect)
    {
        effect.OnCastSucces -= onSuccess;
        gameEffects.Remove((AbstractGameEffect)effect);
        GameEffect.Despawn(effect);
    }
}
