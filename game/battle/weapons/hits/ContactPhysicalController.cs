/*
 * Listens to its node's shape as a trigger and passes on only living, vulnerable opponents of
 * Camp.
 */
namespace Tideward.Battles.Weapons;

/// <summary>Reports each hostile unit once, when it first touches the node's shape: for traps.</summary>
public sealed class ContactPhysicalController : Component
{
    [Part(".")] private HitShape hitCollider = null!;

    public event HitUnitDelegate? OnHitUnit;

    public Camp Camp { get; set; }

    protected override void OnCreate()
    {
        hitCollider.IsTrigger = true;
        hitCollider.Entered += Meet;
    }

    protected override void OnEnable() => hitCollider.Enabled = true;

    protected override void OnDisable() => hitCollider.Enabled = false;

    private void Meet(HitShape other)
    {
        // Shapes without a unit behind them are ignored. The reported point is the one on the
        // other shape nearest to this shape's centre.
        if (other.Node.Get<RoleSubCollider>()?.unit is { isDead: false, isInvincible: false } unit && unit.IsOpponent(Camp))
            OnHitUnit?.Invoke(unit, other.ClosestPoint(hitCollider.Bounds.Center), other.Bounds);
    }
}
