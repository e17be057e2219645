namespace Tideward.Tests.Battles;

/// <summary>A battle test with a finger on the controlled pilot's trigger.</summary>
public abstract class ArmedTest : BattleTest
{
    protected const int Mio = 1;
    protected const int Sable = 2;
    protected const int Wren = 3;
    protected const int Oda = 4;
    protected const int Tamsin = 5;
    protected const int Yun = 6;
    protected const int Ruby = 7;
    protected const int Hermit = 2001;

    protected static BaseShootFSM Weapon => Pilot.equipManager.AttackFSMs[0];

    protected static void PullTrigger() => InputFeed.Press(Key.J);

    protected static void LetGo() => InputFeed.Release(Key.J);

    protected static void OnShot(BaseUnit unit, Action<BaseBullet> heard) =>
        unit.eventDispatcher.AddListener<BulletCreator, BaseBullet>(UnitEquipEvent.CREATE_BULLET, (_, bullet) => heard(bullet));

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
