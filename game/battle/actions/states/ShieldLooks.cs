namespace Tideward.Battles.ActionTree;

/// <summary>Shows a shield on the unit for a time. It gives no protection.</summary>
public sealed class UnitAddReduceDamageShield : UnitAction
{
    public float duration = 5;

    /// <summary>Seconds before the looks appear.</summary>
    public float effectDelayTime = 0.3f;
    public ShieldEffectDisplayData[] effectDatas = [];

    private AddEffectsFollowUnit looks = null!;
    private float time;

    public override void OnAwake()
    {
        base.OnAwake();
        looks = new(effectDatas);
    }

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
    }

    public override ActionStatus OnUpdate()
    {
        var before = time;
        time += UnitDelta;
        if (before < effectDelayTime && time >= effectDelayTime)
            looks.AddEffects(actionData.Target);
        return time >= duration ? ActionStatus.Success : ActionStatus.Running;
    }

    public override void OnEnd() => looks.RemoveEffects();

    public override string ToString() => $"护盾效果:{duration}秒";
}

/// <summary>Takes a share off the damage of some kinds of bullets while it runs.</summary>
public sealed class UnitAddReduceSpecialBulletDamageShield : UnitAction
{
    public float damageReduceRatio = 1;

    /// <summary>A bullet is of several kinds at once. One that is also of an excluded kind keeps its damage.</summary>
    public BulletFilterType targetBulletTypes, excludeBulletTypes;
    public ShieldEffectDisplayData[] effectDatas = [];

    private AddEffectsFollowUnit looks = null!;

    public override void OnAwake()
    {
        base.OnAwake();
        looks = new(effectDatas);
    }

    public override void OnStart()
    {
        status = ActionStatus.Running;
        actionData.Target.eventDispatcher.AddListener(UnitEvent.TO_GET_HURT, Weaken);
        looks.AddEffects(actionData.Target);
    }

    public override ActionStatus OnUpdate() => ActionStatus.Running;

    public override void OnEnd()
    {
        actionData.Target.eventDispatcher.RemoveListener(UnitEvent.TO_GET_HURT, Weaken);
        looks.RemoveEffects();
    }

    public override string ToString() => $"减免指定子弹伤害{damageReduceRatio}";

    private void Weaken(UnitEvent hit)
    {
        if (hit.hurtData is not { DamageData.bulletFilterType: var kinds } hurt
            || (kinds & targetBulletTypes) == 0 || (kinds & excludeBulletTypes) != 0)
        {
            return;
        }

        hit.hurtValue = hurt.Damage = (int)((1 - damageReduceRatio) * hit.hurtValue);
    }
}
