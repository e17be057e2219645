namespace Tideward.Battles.ActionTree;

/// <summary>Gives its targets a buff.</summary>
public sealed class CreateBuff : UnitAction
{
    [RefersTo(typeof(BuffData))]
    public int buffID;
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    /// <summary>The node lasts as long as the buffs, and takes them off when it is cut short.</summary>
    public bool sustainedAction;

    private readonly List<IGameEffect> buffs = [];

    public override void OnStart()
    {
        status = sustainedAction ? ActionStatus.Running : ActionStatus.Success;
        var creation = new GameEffectCreation
        {
            skillAssistType = AddEffectType.AddBuff,
            paramArray = [buffID],
            targetType = targetType,
            triggerInfo = actionData.TriggerInfo,
        };
        using var targets = actionData.GetTargets(targetType);
        foreach (var unit in targets)
        {
            var effect = new CreateBuffSustainingEffect { followBuff = sustainedAction }.SetCreation(creation);
            effect.Init(unit.Entity, actionData.Caster.Entity, actionData.SourceData, null);
            effect.Cast();
            buffs.Add(effect);
        }
    }

    public override ActionStatus OnUpdate() =>
        buffs.Exists(effect => effect.IsCasting) ? ActionStatus.Running : ActionStatus.Success;

    public override void OnEnd()
    {
        buffs.ForEach(effect => effect.Stop());
        buffs.Clear();
    }

    public override string ToString() => $"创建Buff:{buffID}";
}
