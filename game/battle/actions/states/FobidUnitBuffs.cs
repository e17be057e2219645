namespace Tideward.Battles.ActionTree;

/// <summary>Takes some buffs off its targets and keeps them off.</summary>
public sealed class FobidUnitBuffs : HoldingAction
{
    public List<int> buffIDs = [];

    /// <summary>Seconds; 0 lasts until the parent ends the node.</summary>
    public float duration;

    protected override float Limit => duration;

    public override ActionStatus OnUpdate() => HoldsNobody ? ActionStatus.Failure : base.OnUpdate();

    public override string ToString() => "禁止添加Buff";

    protected override void Hold(BaseUnit unit) => buffIDs.ForEach(id => unit.buffManager.ForbidBuff(id));

    protected override void Release(BaseUnit unit) => buffIDs.ForEach(id => unit.buffManager.UnfobidBuff(id));
}
