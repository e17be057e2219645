namespace Tideward.Tests.Battles;

/// <summary>A battle test with a finger on the controlled pilot's trigger.</summary>
public abstract class ArmedTest : BattleTest
{
    protected static BaseShootFSM Weapon => Pilot.equipManager.AttackFSMs[0];

    protected static void PullTrigger() => InputFeed.Press(Key.J);

    protected static void LetGo() => InputFeed.Release(Key.J);

    protected static void OnShot(BaseUnit unit, Action<BaseBullet> heard) =>
        unit.eventDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, (_, bullet) => heard(bullet));

    protected MonsterUnit Ahead(int monster, float distance) => Spawn(monster, Pilot.Position.X + distance, Pilot.Position.Z);

    /// <summary>Fires a single bullet, and switches the weapon off.</summary>
    protected BaseBullet FireOnce()
    {
        BaseBullet? fired = null;
        OnShot(Pilot, bullet =>
        {
            fired = bullet;
            Weapon.SetEnabled(false);
        });
        PullTrigger();
        Until(() => fired is not null);
        return fired!;
    }
}
