/*
 * Casts one buff effect on each target that the tree data yields for the target type. OnAwake
 * builds the creation data that the effects share, and a first effect, so it has to run before
 * OnStart, which fills up the pool and casts. A sustained node stays Running until OnUpdate finds
 * no effect in the pool still casting.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Gives its targets a buff.</summary>
public sealed class CreateBuff : UnitAction
{
    [RefersTo(typeof(BuffData))]
    public int buffID;
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    /// <summary>The node lasts as long as the buffs, and takes them off when it is cut short.</summary>
    public bool sustainedAction;

    // One for each target, kept for the next run.
    private readonly List<AbstractGameEffect> buffs = [];
    private GameEffectCreation creation = null!;

    public override void OnAwake()
    {
        base.OnAwake();
        creation = new() { skillAssistType = AddEffectType.AddBuff, paramArray = [buffID], targetType = targetType };
        MakeEffects(1);
    }

    public override void OnStart()
    {
        status = sustainedAction ? ActionStatus.Running : ActionStatus.Success;
        creation.triggerInfo = actionData.TriggerInfo;
        using var targets = actionData.GetTargets(targetType);
        // The pool grows but never shrinks: after a run with 3 targets, one with 2 uses the first
        // two effects again.
        MakeEffects(targets.Items.Count);
        for (var i = 0; i < targets.Items.Count; i++)
        {
            buffs[i].Init(targets.Items[i].Entity, actionData.Caster.Entity, actionData.SourceData, null);
            buffs[i].Cast();
        }
    }

    public override ActionStatus OnUpdate() =>
        buffs.Exists(effect => effect.IsCasting) ? ActionStatus.Running : ActionStatus.Success;

    public override void OnEnd() => buffs.ForEach(effect => effect.Stop());

    public override string ToString() => $"创建Buff:{buffID}";

    private void MakeEffects(int count)
    {
        while (buffs.Count < count)
            buffs.Add(new CreateBuffSustainingEffect { followBuff = sustainedAction }.SetCreation(creation));
    }
}
