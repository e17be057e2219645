namespace Tideward.Battles.ActionTree;

/// <summary>Gives the unit a shield, and lasts until that breaks. The shield has no time limit of its own.</summary>
public sealed class UnitAddShield : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.BuffTarget;
    public ShieldEffect.ShieldEffectData shieldEffectData = new();

    // One for each target, in their order, kept for the next run.
    private readonly List<ShieldEffect> shields = [];
    private int standing;

    public override void OnAwake()
    {
        base.OnAwake();
        MakeShield();
    }

    public override void OnStart()
    {
        shieldEffectData.shieldDuration = 0;
        status = ActionStatus.Running;
        standing = 0;
        using var targets = actionData.GetTargets(targetType);
        while (shields.Count < targets.Items.Count)
            MakeShield();
        for (var index = 0; index < targets.Items.Count; index++)
        {
            shields[index].Cast(targets.Items[index].Node);
            standing += shields[index].IsCasting ? 1 : 0;
        }
    }

    public override ActionStatus OnUpdate() => standing > 0 ? ActionStatus.Running : ActionStatus.Success;

    public override void OnEnd()
    {
        foreach (var shield in shields)
            shield.Reverse(shield.Node);
    }

    public override string ToString() => $"护盾:{shieldEffectData.shieldValue} 减伤:{shieldEffectData.damageReduceRatio}";

    private void MakeShield()
    {
        var shield = (ShieldEffect)EffectData.GetEffectInstance(shieldEffectData, null, owner.Node);
        shield.eventDispatcher.AddListener(ShieldEffect.SHIELD_BREAK, _ => standing--);
        shields.Add(shield);
    }
}
