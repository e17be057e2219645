/*
 * Events of the owner tell which bullet it created last and whom it hit, and each late step
 * redraws the line from its hand bone to the far end. The line stays empty if the owner is dead or
 * either end is missing.
 */
namespace Tideward.Battles.Units;

/// <summary>The rope between a monster and the noose that it has thrown, and later the pilot whom the noose hauls in.</summary>
public sealed class MooringRope : Component
{
    private const float HaulSeconds = 0.5f;

    private BaseUnit owner = null!;
    private LineDrawer line = null!;
    private BaseBullet? noose;
    private BaseUnit? caught;
    private float haulEnd;

    /// <summary>
    /// After a hit at 12 seconds the victim holds the rope until 12.5. The owner check drops a
    /// bullet that now belongs to another unit.
    /// </summary>
    private Vector3? FarEnd =>
        Battle.Time < haulEnd && caught.IsAlive() ? caught.mainSubCollider.bounds.Center
        : noose.IsAlive() && !noose.isDead && noose.info.owner == owner ? noose.Node.Position
        : null;

    protected override void OnStart()
    {
        owner = Node.GetAbove<BaseUnit>()!;
        line = Node.Get<LineDrawer>()!;
        owner.eventDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, (_, thrown) => noose = thrown);
        owner.eventDispatcher.AddListener(UnitEvent.HURT_ENEMY, Catch);
    }

    protected override void OnLateStep()
    {
        line.Points.Clear();
        if (!owner.isDead && FarEnd is { } far && owner.equipManager.GetBone("fire_1", false) is { } hand)
            line.SetPoints(hand.WorldPosition, far);
    }

    private void Catch(UnitEvent hit)
    {
        noose = null;
        caught = hit.unit;
        haulEnd = Battle.Time + HaulSeconds;
    }
}
