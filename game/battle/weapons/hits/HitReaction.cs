namespace Tideward.Battles.Weapons;

/// <summary>
/// What a hit does to the body of its target: the flash, the stop, the knock. It outlives the bullet, whose pooled object
/// may fly again meanwhile, so it keeps nothing of it but the record.
/// </summary>
public sealed class HitReaction(BulletInfo info, DamageEffect damage, BulletDamage.CollisionInfo touch)
{
    /// <summary>The share of their power with which the smallest monsters stagger.</summary>
    private const float FodderPower = 0.1f;

    private const float DeathKnockSpeed = 50;
    private const int DeathKnockDamping = 500;
    private const float DeathFlashSeconds = 0.5f;

    /// <summary>The share of the knock for which the flash lasts at least.</summary>
    private const float FlashShare = 0.4f;

    private static readonly Color StrongFlash = new(1, 0, 0, 0.4f);

    private BaseUnit Target => touch.hitUnit;
    private BaseUnit Shooter => info.owner;
    private BeatMoveBackStruct Knock => info.data.beatBackData;

    public static void Start(BulletDamage source, DamageEffect damage, BulletDamage.CollisionInfo touch)
    {
        var target = touch.hitUnit;
        var away = target.Position.X > source.Node.Position.X ? FaceDirectionType.Right : FaceDirectionType.Left;
        var followsBullet = source.bulletInfo.data.followBulletDirection && source.faceDirection != FaceDirectionType.None;
        target.lastHitDirect = followsBullet ? source.faceDirection : away;
        Battle.StartBattleCoroutine(new HitReaction(source.bulletInfo, damage, touch).Play());
    }

    /// <summary>Stops the time of a unit or a bullet for a moment. Stops that overlap last until the last has ended.</summary>
    public static Routine? Freeze(ITimescale time, float seconds) =>
        seconds > 0 ? Battle.StartBattleCoroutine(HoldStill(time, seconds)) : null;

    private static IEnumerator<Wait> HoldStill(ITimescale time, float seconds)
    {
        time.SetFreezing(true);
        for (var left = seconds; left > 0; left -= Clock.Delta)
            yield return Wait.Frame;

        time.SetFreezing(false);
    }

    private IEnumerator<Wait> Play()
    {
        var isDead = Target.isDead;
        var isFodder = Shooter is MonsterUnit { monsterData.MonsterType: MonsterType.Fodder };
        var overpowers = info.damageInfo.powerLevel * (isFodder ? FodderPower : 1) > Target.equipManager.Solidness;
        var staggers = isDead || (overpowers && Target.canBeatBack && !Target.stateManager[UnitStates.SuperArmor]);
        var isProtected = !isDead && Target.stateManager[UnitStates.StaggerProtect];
        var hitTime = Knock.GetDurTime(isDead ? 0 : Target.hitBackResist);

        Target.isHurting = true;
        Flash(isDead, overpowers && Target.hitBackResist < 1, hitTime);
        if (staggers && Freeze(Target.BattleTime, Knock.freezingDurationEnemy) is { } stop)
            yield return Wait.For(stop);

        if (!Target.IsAlive())
            yield break;

        if (staggers && !isProtected)
            Freeze(Target.BattleTime, hitTime - Target.equipManager.GetAnimationLength("hit"));

        if (damage.isBreak)
            Target.CreateDeadEffect();

        damage.isBreak = false;
        var move = isDead ? ThrowTheDead() : staggers && !isProtected && Target.hitBackResist < 1 ? KnockBack() : null;
        while (move.IsAlive())
            yield return Wait.Frame;

        Target.isHurting = false;
    }

    private void Flash(bool isDead, bool isStrong, float hitTime)
    {
        var row = info.data;
        var grey = Target.camp == Camp.Player ? 0.1f : 0.25f;
        var colour = isDead || isStrong ? StrongFlash : new Color(grey, grey, grey, grey);
        var knockTime = isStrong ? hitTime : Knock.GetDurTime(0);
        var seconds = isDead ? DeathFlashSeconds : Math.Max(row.hurtEffectTime, knockTime * FlashShare);
        Target.equipManager.SetShakeColorMuit(Whim.Range(0.4f, 0.8f));
        Target.equipManager.AddAdditiveColorAnimation(
            SpineMovieClip.ColorAnimationType.LongTailFadeOut, colour * row.hurtEffectLevel, seconds, row.hurtEffectLevel, 1);
    }

    private Component? ThrowTheDead()
    {
        if (info.data.deathAnimationDatas.Length > 0)
            return PlaySpecialDeath();

        var knock = new BeatMoveBackStruct
        {
            BackSpeed = Vector3.Max(new Vector3(DeathKnockSpeed, 0, 0), Knock.BackSpeed),
            Damping = DeathKnockDamping,
            bombMode = Knock.bombMode,
        };
        return Push(knock, Target.hitBackResist < 1 ? 0 : 1);
    }

    private LinearMove? PlaySpecialDeath()
    {
        // Somebody may have revived it during the hit-stop.
        var death = Target.isDead ? Array.Find(info.data.deathAnimationDatas, Target.PlaySpecialDeath) : null;
        if (death is not { flyTime: > 0, flyDistance: not 0 } || Target.hitBackResist >= 1)
            return null;

        var move = Target.moveManager.AddMove<LinearMove>();
        var speed = death.flyDistance / death.flyTime * (int)Target.lastHitDirect;
        move.StartMove(Vector3.UnitX * speed, death.flyTime, Target.hitBackResist);
        return move;
    }

    private Component? KnockBack()
    {
        var knock = Knock;
        knock.BackSpeed.x *= 1 + Shooter.propertys.battleProperty.hitBackPowerIncreaseRatio;
        return knock.Damping == 0 ? null : Push(knock, Target.hitBackResist);
    }

    private MoveBeatBack Push(BeatMoveBackStruct knock, float resistance)
    {
        var move = Target.moveManager.AddMove<MoveBeatBack>();
        move.Play(knock, (int)Target.lastHitDirect, resistance, Shooter, touch);
        return move;
    }
}
