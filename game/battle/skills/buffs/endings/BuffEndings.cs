namespace Tideward.Battles.Skills;

/// <summary>The buff ends with another that the holder has at its start. Without that one, the rule never fires.</summary>
public sealed class SpecialBuffEndTrigger : BuffEndTrigger
{
    private IBuff? watched;

    public override void RemoveEvent() => watched?.OnEnd -= Follow;

    protected override void Init()
    {
        watched = Holder.buffManager.GetBuffByID(Param);
        watched?.OnEnd += Follow;
    }

    private void Follow(IBuff ended) => Buff.Stop();
}

/// <summary>The buff ends when its holder is rid of all buffs of a kind.</summary>
public sealed class StateEndTrigger() : BuffEndTrigger<IBuff>(UnitEvent.REMOVE_BUFF)
{
    protected override bool Ends(IBuff removed) => !Holder.buffManager.HasBuffOfType((BuffEffectType)Param);
}

/// <summary>The buff ends when it reaches a number of stacks; 0 stands for its limit.</summary>
public sealed class OverlayNumberTrigger() : BuffEndTrigger<IBuff>(UnitEvent.ADD_BUFF)
{
    protected override bool Ends(IBuff added) =>
        added.ID == Buff.ID && added.OverlayNumber >= (Param > 0 ? Param : Buff.Info.OverlayLimit);
}
