namespace Tideward.Battles.Effects;

/// <summary>Heals the caster by a share of the damage that triggered it. Parameter: the share.</summary>
public class RecoverHurtLifeEffect : OneShotEffect
{
    protected virtual float LeastHeal => 0;

    public override string ToString() => $"恢复生命受到伤害的{Param(0) * 100}%+0";

    protected override void OnCast()
    {
        var amount = Param(0) * (TriggerInfo?.damage ?? 0);
        if (amount == 0)
            return;
        Life.Heal(CasterUnit, MathF.Max(Life.Treated(amount, CasterUnit, CasterUnit), LeastHeal), CasterUnit);
        CallOnCastSucces();
    }
}

/// <summary>Heals the caster by a share of the damage it dealt, and by 1 at least.</summary>
public sealed class StealLifeEffect : RecoverHurtLifeEffect
{
    protected override float LeastHeal => 1;

    public override string ToString() => $"恢复生命造成伤害的{Param(0) * 100}%+0";
}

/// <summary>
/// Heals the target. Parameters: a share of its maximum HP, a number, and how far from the caster it may stand.
/// </summary>
public sealed class RecoverlLifeEffect : OneShotEffect
{
    public override string ToString() => $"恢复生命{Param(0) * 100}%+{IntParam(1)}";

    protected override void OnCast()
    {
        var amount = IntParam(1) + (int)(TargetUnit.HPData.MaxHP * Param(0));
        if (amount == 0 || Battle.GetGroundDistance(CasterUnit.Position, TargetUnit.Position) > Param(2))
            return;
        Life.Heal(TargetUnit, Life.Treated(amount, TargetUnit, CasterUnit), CasterUnit);
        CallOnCastSucces();
    }
}
