namespace Tideward.Battles.ActionTree;

/// <summary>Gives the unit a shield, and lasts until that breaks. The shield has no time limit of its own.</summary>
public sealed class UnitAddShield : HoldingAction
{
    public ShieldEffect.ShieldEffectData shieldEffectData = new();

    private readonly Dictionary<BaseUnit, ShieldEffect> shields = [];
    private int standing;

    public override void OnStart()
    {
        shieldEffectData.shieldDuration = 0;
        standing = 0;
        base.OnStart();
    }

    public override ActionStatus OnUpdate() => standing > 0 ? ActionStatus.Running : ActionStatus.Success;

    public override string ToString() => $"护盾:{shieldEffectData.shieldValue} 减伤:{shieldEffectData.damageReduceRatio}";

    protected override void Hold(BaseUnit unit)
    {
        var shield = shields[unit] = (ShieldEffect)EffectData.GetEffectInstance(shieldEffectData, null, unit.Node)!;
        shield.eventDispatcher.AddListener<ShieldEffect>(ShieldEffect.SHIELD_BREAK, Broken);
        standing++;
        shield.Cast(unit.Node);
    }

    protected override void Release(BaseUnit unit)
    {
        if (!shields.Remove(unit, out var shield) || !shield.IsAlive())
            return;
        shield.eventDispatcher.RemoveListener<ShieldEffect>(ShieldEffect.SHIELD_BREAK, Broken);
        shield.Reverse(unit.Node);
        shield.Destroy();
    }

    private void Broken(ShieldEffect shield)
    {
        standing--;
        shield.Destroy();
    }
}
