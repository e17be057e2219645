/*
 * Gives shells back by waiting to see whether they hurt anybody. Follow hooks the shells of the
 * main weapon as they are fired, and the burst of each puts a due time into the queue. A
 * HURT_ENEMY event empties the queue, while OnUpdate returns one bullet for each entry that comes
 * due.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>While it runs, a shell of the main weapon that has hit nothing goes back into the magazine.</summary>
public sealed class UnitTakesBackMisses : UnitAction
{
    /// <summary>Seconds after its burst in which a shell may still hurt somebody.</summary>
    private const float BlastSeconds = 0.3f;

    private readonly Queue<float> misses = [];
    private float time;
    /// <summary>
    /// The weapon that fired the latest followed shell; refunds go to it.
    /// </summary>
    private BaseShootFSM? weapon;

    private IEventDispatcher UnitEvents => actionData.Target.eventDispatcher;
    private Action<BulletCreator, BaseBullet> OnShot => field ??= Follow;
    /// <summary>
    /// The clock is read at the burst, not at the shot: a burst at 2.0 is due at 2.3, and a hit at
    /// 2.1 cancels it.
    /// </summary>
    private Action<BaseBullet> OnBurst => field ??= _ => misses.Enqueue(time + BlastSeconds);
    private Action<UnitEvent> OnHit => field ??= _ => misses.Clear();

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        UnitEvents.AddListener(UnitEquipEvent.CREATE_BULLET, OnShot);
        UnitEvents.AddListener(UnitEvent.HURT_ENEMY, OnHit);
    }

    public override ActionStatus OnUpdate()
    {
        time += UnitDelta;
        // Entries are queued in order of time with the same delay, so the head is the earliest and
        // the loop can stop at the first that is not due.
        while (misses.TryPeek(out var due) && time >= due)
        {
            misses.Dequeue();
            weapon?.IncreaseBulletNum();
        }

        return ActionStatus.Running;
    }

    public override void OnEnd()
    {
        UnitEvents.RemoveListener(UnitEquipEvent.CREATE_BULLET, OnShot);
        UnitEvents.RemoveListener(UnitEvent.HURT_ENEMY, OnHit);
        misses.Clear();
    }

    public override string ToString() => "未命中的炮弹退回弹匣";

    private void Follow(BulletCreator gun, BaseBullet shell)
    {
        if (gun.weapon is not { isWeapon: true } fired || shell.type is not (BulletType.Cannonball or BulletType.Bomb))
            return;
        weapon = fired;
        shell.OnDestroySelf += OnBurst;
    }
}
