/*
 * Start works out the direction of the blow, takes a pooled reaction and hands it the row, the
 * shooter and the touch. Begin then judges how strong the hit is, flashes the target and freezes
 * it for the hit-stop. From there Battle.OnUpdate drives Step, which waits for the stop to end,
 * lets Recoil choose a throw, a knock or nothing, and waits until that move is over. The object
 * then unsubscribes and returns to the pool, so its fields belong to one hit at a time.
 */
namespace Tideward.Battles.Weapons;

/// <summary>
/// What a hit does to the body of its target: the flash, the stop, the knock. It outlives the bullet, whose pooled object may
/// already fly again, so it keeps nothing of the bullet but the row.
/// </summary>
public sealed class HitReaction
{
    /// <summary>The share of their power with which the smallest monsters stagger.</summary>
    private const float FodderPower = 0.1f;

    private const float FlinchUnits = 0.5f;
    private const float DeathKnockSpeed = 50;
    private const int DeathKnockDamping = 500;
    private const float DeathFlashSeconds = 0.5f;

    /// <summary>The share of the knock for which the flash lasts at least.</summary>
    private const float FlashShare = 0.4f;

    private static readonly Color StrongFlash = new(1, 0, 0, 0.4f);

    /// <summary>
    /// Made once for each object, so that subscribing for another hit allocates no new delegate.
    /// </summary>
    private readonly Action step;
    private BulletData row = null!;
    private BaseUnit shooter = null!;
    private BulletDamage.CollisionInfo touch;
    /// <summary>
    /// Judged once when the hit lands; isDead stays true here even if the target is revived during
    /// the hit-stop.
    /// </summary>
    private bool isDead, isKnocked, isBreak, hasRecoiled;
    private float hitTime, stopEnd;
    private UnitMove? move;

    private HitReaction() => step = Step;

    private BaseUnit Target => touch.hitUnit;
    private BeatMoveBackStruct Knock => row.beatBackData;

    public static void Start(BulletDamage source, DamageEffect damage, BulletDamage.CollisionInfo touch)
    {
        var target = touch.hitUnit;
        // A target at exactly the same X as the bullet counts as hit towards the left.
        var away = target.Position.X > source.Node.Position.X ? FaceDirectionType.Right : FaceDirectionType.Left;
        var followsBullet = source.bulletInfo.data.followBulletDirection && source.faceDirection != FaceDirectionType.None;
        target.lastHitDirect = followsBullet ? source.faceDirection : away;

        var reaction = BattleInstancePool.Spawn<HitReaction>();
        reaction.row = source.bulletInfo.data;
        reaction.shooter = source.bulletInfo.owner;
        reaction.touch = touch;
        reaction.Begin(damage);
    }

    private void Begin(DamageEffect damage)
    {
        isDead = Target.isDead;
        isBreak = damage.isBreak;
        // A pooled object still holds the values of its last hit; without this reset it would skip
        // the recoil or wait for an old move.
        hasRecoiled = false;
        move = null;
        var isFodder = shooter is MonsterUnit { monsterData.MonsterType: MonsterType.Fodder };
        // A fodder shooter with power level 5 counts as 0.5, which does not overpower a solidness
        // of 1.
        var overpowers = damage.DamageData.powerLevel * (isFodder ? FodderPower : 1) > Target.equipManager.Solidness;
        var staggers = isDead || (overpowers && Target.canBeatBack && !Target.stateManager[UnitStates.SuperArmor]);
        // StaggerProtect spares a living target the knock, but not the hit-stop, which depends on
        // staggers alone.
        isKnocked = isDead || (staggers && !Target.stateManager[UnitStates.StaggerProtect]);
        hitTime = Knock.GetDurTime(isDead ? 0 : Target.hitBackResist);

        Target.isHurting = true;
        Flash(overpowers && Target.hitBackResist < 1);
        if (!damage.blocked)
            Target.equipManager.Flinch((int)Target.lastHitDirect * FlinchUnits);
        var stop = staggers ? Knock.freezingDurationEnemy : 0;
        Target.BattleTime.Freeze(stop);
        stopEnd = Battle.Time + stop;
        // Subscribes before the first Step, because without a hit-stop that call may already
        // finish and despawn. The other way round, a pooled object would stay subscribed.
        Battle.OnUpdate += step;
        Step();
    }

    // First the hit-stop, then the knock.
    private void Step()
    {
        if (Battle.Time < stopEnd)
            return;
        // Not the opposite of isDead: a killed unit still recoils, as Recoil throws the dead. A
        // target that is gone skips this, and the reaction ends below.
        if (!hasRecoiled && Target.IsAlive())
            Recoil();
        if (move is { IsGone: false, Enabled: true })
            return;

        Target.isHurting = false;
        Battle.OnUpdate -= step;
        BattleInstancePool.Despawn(this);
    }

    private void Recoil()
    {
        hasRecoiled = true;
        // Stretches the hit animation to the length of the knock: a hitTime of 0.5 and an
        // animation of 0.3 freeze it for 0.2 seconds.
        if (isKnocked)
            Target.BattleTime.Freeze(hitTime - Target.equipManager.GetAnimationLength("hit", useTimeScale: true));
        if (isBreak)
            Target.CreateDeadEffect();
        if (isDead)
            move = ThrowTheDead();
        else if (isKnocked && Target.hitBackResist < 1)
            move = KnockBack();
    }

    /// <summary>
    /// Reads hitTime, so Begin has to set that first. A strong hit with a knock of 1 second flashes
    /// for at least 0.4, or longer if the row says so; a death ignores both.
    /// </summary>
    private void Flash(bool isStrong)
    {
        var grey = Target.camp == Camp.Player ? 0.1f : 0.25f;
        var colour = isDead || isStrong ? StrongFlash : new Color(grey, grey, grey, grey);
        var knockTime = isStrong ? hitTime : Knock.GetDurTime(0);
        var seconds = isDead ? DeathFlashSeconds : Math.Max(row.hurtEffectTime, knockTime * FlashShare);
        Target.equipManager.SetShakeColorMuit(Whim.Range(0.4f, 0.8f));
        Target.equipManager.AddAdditiveColorAnimation(
            SpineMovieClip.ColorAnimationType.LongTailFadeOut, colour * row.hurtEffectLevel, seconds, row.hurtEffectLevel, 1);
    }

    private UnitMove? ThrowTheDead()
    {
        if (row.deathAnimationDatas.Length > 0)
            return PlaySpecialDeath();
        if (Target.hitBackResist >= 1)
            return null;

        // The larger value wins on each axis: a row's 30 is raised to 50, while 80 stays.
        // Resistance below 1 does not weaken the throw.
        var knock = new BeatMoveBackStruct
        {
            BackSpeed = Vector3.Max(new Vector3(DeathKnockSpeed, 0, 0), Knock.BackSpeed),
            Damping = DeathKnockDamping,
            bombMode = Knock.bombMode,
        };
        return Push(knock, resistance: 0);
    }

    private LinearMove? PlaySpecialDeath()
    {
        // Something may have revived it during the hit-stop.
        var death = Target.isDead ? Target.PlaySpecialDeath(row.deathAnimationDatas) : null;
        // The test of flyTime also keeps the division below from dividing by zero. A distance of 6
        // in 0.5 seconds gives a speed of 12.
        if (death is not { flyTime: > 0, flyDistance: not 0 } || Target.hitBackResist >= 1)
            return null;

        var move = Target.moveManager.AddMove<LinearMove>();
        var speed = death.flyDistance / death.flyTime * (int)Target.lastHitDirect;
        move.StartMove(Vector3.UnitX * speed, death.flyTime, Target.hitBackResist);
        return move;
    }

    private UnitMove? KnockBack()
    {
        var knock = Knock;
        knock.BackSpeed.x *= 1 + shooter.propertys.battleProperty.hitBackPowerIncreaseRatio;
        // No damping means no knock, and with null the reaction ends in the same Step.
        return knock.Damping == 0 ? null : Push(knock, Target.hitBackResist);
    }

    private MoveBeatBack Push(BeatMoveBackStruct knock, float resistance)
    {
        var move = Target.moveManager.AddMove<MoveBeatBack>();
        move.Play(knock, (int)Target.lastHitDirect, resistance, shooter, touch);
        return move;
    }
}
