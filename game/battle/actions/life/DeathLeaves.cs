namespace Tideward.Battles.ActionTree;

/// <summary>Keeps its targets from dying while it runs.</summary>
public sealed class DeathImmune : HoldingAction
{
    /// <summary>The life that a deadly hit leaves them.</summary>
    public int minHP = 1;

    public override string ToString() => "免疫死亡";

    protected override void Hold(BaseUnit unit) => unit.eventDispatcher.AddListener(UnitEvent.GOING_TO_DIE, Save);

    protected override void Release(BaseUnit unit) => unit.eventDispatcher.RemoveListener(UnitEvent.GOING_TO_DIE, Save);

    private void Save(UnitEvent dying)
    {
        dying.isDead = false;
        dying.HP = minHP;
    }
}

/// <summary>Kills its targets, and waits for those whom something keeps alive.</summary>
public sealed class UnitDie : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.Caster;

    /// <summary>Whether they explode. If not, they are gone at once, and nothing can react to their death.</summary>
    public bool playDeadAnimation;

    public override void OnStart() => status = ActionStatus.Running;

    public override ActionStatus OnUpdate()
    {
        using var doomed = actionData.GetTargets(targetType);
        foreach (var unit in doomed)
        {
            if (unit.enableToDie > 0)
                return ActionStatus.Running;
            if (playDeadAnimation)
                unit.Die(null, forced: true);
            else
                unit.DieCompel(null, isExplode: false, immediately: true);
        }

        return ActionStatus.Success;
    }

    public override string ToString() => "立即死亡";
}

/// <summary>Gives the unit more life for good, and fills it up.</summary>
public sealed class UnitChangeMaxLife : UnitAction
{
    public int life;

    /// <summary>A share of what it has, on top of <see cref="life"/>.</summary>
    public float ratio;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        var hp = actionData.Target.HPData;
        hp.AddMaxHp((int)MathF.Round(ratio * hp.MaxHP) + life);
        hp.Reset();
    }

    public override string ToString() => $"MaxHP:{life}+{ratio * 100}%";
}
