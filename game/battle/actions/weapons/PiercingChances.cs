namespace Tideward.Battles.ActionTree;

/// <summary>Lets some bullets of the unit pierce further while it runs.</summary>
public abstract class PiercingChance : UnitAction
{
    /// <summary>In a hundred.</summary>
    public int probability = 1;

    /// <summary>How many more they hit.</summary>
    public int attackTimesIncrease = 1;

    /// <summary>Whose bullets; none means all.</summary>
    public List<SourceType> bulletSources = [SourceType.Weapon];

    public override ActionStatus OnUpdate() => ActionStatus.Running;

    protected void Try(BulletDamage? bullet)
    {
        if (bullet is not { isBulletPenetrationEnabled: true, bulletInfo: var info } || !GameTools.Probability(probability))
            return;
        if (bulletSources.Count == 0
            || GameTools.IsBulletInSourceTypes(info.bulletSourceData?.sourceType ?? SourceType.None, bulletSources))
        {
            bullet.AddHitTimes(attackTimesIncrease);
        }
    }
}

/// <summary>It is drawn for each bullet that is fired.</summary>
public sealed class UnitProbabilityBulletHitTimesChangeOnCreateBullet : PiercingChance
{
    public override void OnStart()
    {
        status = ActionStatus.Running;
        actionData.Target.eventDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, OnBullet);
    }

    public override void OnEnd() => actionData.Target.eventDispatcher.RemoveListener(UnitEquipEvent.CREATE_BULLET, OnBullet);

    public override string ToString() => "几率创建穿透子弹";

    // The unit is told before the bullet is armed.
    private void OnBullet(BulletCreator creator, BaseBullet bullet)
    {
        if (bullet.bulletDamage is not { } damage)
            return;
        damage.isBulletPenetrationEnabled = bullet.bulletMove?.GetType() == typeof(BulletLinearMove);
        Try(damage);
    }
}

/// <summary>It is drawn for each hit.</summary>
public sealed class UnitProbabilityBulletHitTimesChangeOnHit : PiercingChance
{
    public override void OnStart()
    {
        status = ActionStatus.Running;
        actionData.Target.eventDispatcher.AddListener(UnitEvent.HURT_ENEMY, OnHit);
    }

    public override void OnEnd() => actionData.Target.eventDispatcher.RemoveListener(UnitEvent.HURT_ENEMY, OnHit);

    public override string ToString() => "子弹击中几率穿透";

    private void OnHit(UnitEvent hit) => Try(hit.hurtData?.BulletDamage);
}
