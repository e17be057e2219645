namespace Tideward.Battles.ActionTree;

/// <summary>Takes some buffs off its targets and keeps them off.</summary>
public sealed class FobidUnitBuffs : HoldingAction
{
    public List<int> buffIDs = [];

    /// <summary>Seconds; 0 lasts until the parent ends the node.</summary>
    public float duration;

    private float time;

    public override void OnStart()
    {
        time = 0;
        base.OnStart();
    }

    public override ActionStatus OnUpdate()
    {
        time += actionData.Target.BattleTime.GetDeltaTime(false);
        return RunsFor(duration, time);
    }

    public override string ToString() => "禁止添加Buff";

    protected override void Hold(BaseUnit unit) => buffIDs.ForEach(id => unit.buffManager.ForbidBuff(id));

    protected override void Release(BaseUnit unit) => buffIDs.ForEach(id => unit.buffManager.UnfobidBuff(id));
}
