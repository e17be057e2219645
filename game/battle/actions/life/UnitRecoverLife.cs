namespace Tideward.Battles.ActionTree;

/// <summary>Heals its targets, or takes HP from them when the amount is negative.</summary>
public sealed class UnitRecoverLife : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.Caster;
    public float life;

    /// <summary>A share of the target's maximum HP, on top of <see cref="life"/>.</summary>
    public float lifeRatio;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        using var targets = actionData.GetTargets(targetType);
        foreach (var unit in targets)
        {
            var amount = life + (int)(unit.HPData.MaxHP * lifeRatio);
            if (amount > 0 && !unit.isDead)
                Heal(unit, amount);
            else if (amount < 0)
                Life.Lose(unit, (int)MathF.Round(-amount), actionData.Caster);
        }
    }

    public override string ToString() => $"回复HP{life}+{lifeRatio}%";

    private void Heal(BaseUnit unit, float amount)
    {
        var healer = actionData.Caster;
        using var treatment = UnitEvent.Take(UnitEvent.TREAT_UNIT, healer);
        treatment.HP = Life.Heal(unit, Life.Treated(amount, unit, healer), healer);
        treatment.skillID = actionData.SourceData?.skillID ?? 0;
        treatment.unit = unit;
        treatment.Send();
    }
}
