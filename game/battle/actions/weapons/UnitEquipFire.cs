namespace Tideward.Battles.ActionTree;

/// <summary>Fires one volley from a piece of the unit, a back mount as a rule. Its bullets share the skill's power.</summary>
public sealed class UnitEquipFire : UnitAction
{
    public EquipPartType equipType = EquipPartType.Bag;

    /// <summary>Goes on firing after the volley, until <see cref="limitTime"/>.</summary>
    public bool shooting;

    /// <summary>Seconds of the unit's own clock after which it ends in any case; 0 or less is never.</summary>
    public float limitTime = 10;

    public SkillPowerData? powerData;

    private BaseEquipFSM? fsm;
    private int roundsLeft;
    private float time;
    private Vector3 lastAim;

    private BaseShootFSM? Gun => fsm as BaseShootFSM;
    private IEventDispatcher UnitEvents => actionData.Target.eventDispatcher;
    private Action<BulletCreator, BaseBullet> OnBullet => field ??= CreateBulletHandler;
    private Func<Vector3> Aim => field ??= () => actionData.TargetPosition ?? lastAim;

    public override void OnStart()
    {
        fsm = actionData.Target.equipManager.GetFSMByEquipType(equipType);
        if (fsm is null or BaseShootFSM { defaultAttackComData: null })
        {
            Log.Error($"{actionData.Target} 没有指定类型{equipType}的部件,无法开火!");
            status = ActionStatus.Failure;
            return;
        }

        status = ActionStatus.Running;
        time = 0;
        if (Gun is not { } gun)
        {
            // It only moves as if it did, and has no bullets to wait for.
            roundsLeft = 0;
            fsm.Fire();
            return;
        }

        roundsLeft = 1;
        gun.IsVolleyOrdered = true;
        if (gun is { isBag: true, defaultAttackComData.BulletNum: >= 1 and < int.MaxValue and var magazine })
            actionData.DamageTimes = roundsLeft = magazine;

        // The unit hears of a bullet after its weapon has, so the skill's power replaces the weapon's.
        UnitEvents.AddListener(UnitEquipEvent.CREATE_BULLET, OnBullet);
    }

    public override ActionStatus OnUpdate()
    {
        var hasMore = shooting || roundsLeft > 0;
        if (actionData.Target.isDead || !(hasMore || Gun is { isInFiringState: true }))
            return ActionStatus.Success;

        // A unit that is staggered refuses, so the request is made until it is taken.
        if (hasMore && !fsm!.GetBool(EquipParameterName.Fire))
            fsm.Fire();

        time += UnitDelta;
        return RunsFor(limitTime, time);
    }

    public override void OnEnd()
    {
        UnitEvents.RemoveListener(UnitEquipEvent.CREATE_BULLET, OnBullet);
        LetGo();
        fsm = null;
    }

    public override string ToString() => $"装备开火:{equipType}";

    private void CreateBulletHandler(BulletCreator creator, BaseBullet bullet)
    {
        if (creator != Gun!.bulletCreator || bullet.info.isFake)
            return;

        bullet.SetDamageRatio(actionData.Target.propertys, actionData.GetPower(powerData));
        if (bullet.bulletMove is ISetTargetPosition move && actionData.TargetPosition is { } point)
        {
            lastAim = point;
            move.GetTargetPosition = Aim;
        }

        if (--roundsLeft <= 0 && !shooting)
            LetGo();
    }

    private void LetGo()
    {
        if (!fsm.IsAlive())
            return;

        Gun?.IsVolleyOrdered = false;
        fsm.StopFire();
    }
}
