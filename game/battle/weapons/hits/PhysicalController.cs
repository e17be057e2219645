namespace Tideward.Battles.Weapons;

/// <summary>A unit is touched at a point, by a box.</summary>
public delegate void HitUnitDelegate(BaseUnit unit, Vector3 hitPoint, Bounds hitBounds);

/// <summary>Says, when asked, which units the box of a bullet or a blast touches, in the order in which it meets them.</summary>
public sealed class PhysicalController : Component
{
    private static readonly List<HitShape> Touched = [];

    private BoxShape? hitCollider;

    public event HitUnitDelegate? OnHitUnit;

    public event HitUnitDelegate? OnHitAlly;

    public Camp Camp { get; set; }
    public FaceDirectionType faceDirection { get; set; }

    /// <summary>Nearest first, in place of the order of flight.</summary>
    public bool bombMode { get; set; }

    /// <summary>Takes the place of the node's own box.</summary>
    public HitArea? hitArea { get; set; }

    public Bounds Bounds => hitArea?.Fit(OwnBox) ?? OwnBox;

    private Bounds OwnBox => hitCollider is null
        ? new Bounds(Node.Position, Vector3.Zero)
        : new Bounds(hitCollider.Center, hitCollider.Size).Transformed(Node.WorldMatrix);

    /// <summary>
    /// Tests the box and the space that it swept from <paramref name="travelled"/> back, so that it jumps over nothing.
    /// </summary>
    public void ForceUpdate(Vector3 travelled = default)
    {
        var box = Bounds;
        var start = box with { Center = box.Center - travelled };
        HitShapes.Overlap(box.Including(start), Touched);
        if (Touched.Count == 0)
            return;

        var camps = Battle.instance.campManager;
        using var hostile = BattleInstancePool.Lend<BaseUnit>();
        using var allied = BattleInstancePool.Lend<BaseUnit>();
        foreach (var shape in Touched)
        {
            if (shape.Node.Get<RoleSubCollider>()?.unit is not { isDead: false } unit)
                continue;

            if (camps.IsOpponent(Camp, unit.camp) && !unit.isInvincible)
                InsertInOrder(hostile.Items, unit, box.Center);

            if (camps.IsAlly(Camp, unit.camp))
                allied.Items.Add(unit);
        }

        Touched.Clear();
        foreach (var unit in hostile)
            OnHitUnit?.Invoke(unit, unit.GetBounds().ClosestPoint(start.Center), box);

        foreach (var unit in allied)
            OnHitAlly?.Invoke(unit, unit.GetBounds().ClosestPoint(box.Center), box);
    }

    protected override void OnCreate()
    {
        // Only its measures are used. If it were switched on, hundreds of bullets would slow down each other's queries.
        hitCollider = Node.Get<BoxShape>();
        hitCollider?.Enabled = false;
    }

    private void InsertInOrder(List<BaseUnit> hostile, BaseUnit unit, Vector3 centre)
    {
        var rank = RankOf(unit, centre);
        var place = hostile.Count;
        while (place > 0 && RankOf(hostile[place - 1], centre) > rank)
            place--;

        hostile.Insert(place, unit);
    }

    private float RankOf(BaseUnit unit, Vector3 centre) => bombMode
        ? Vector3.DistanceSquared(unit.Position, centre)
        : faceDirection == FaceDirectionType.Right ? unit.Position.X : -unit.Position.X;
}
