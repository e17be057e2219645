/*
 * Keeps a box on a unit for hit tests, which all read the box's bounds. Init ties it to an owner,
 * listens for camp changes and places it; Follow then has to run after each move of the unit to
 * keep it in place. SpineArea chooses whether Follow uses the battle position or the bounds of a
 * skeleton slot. Clear undoes the tie, after which Follow does nothing.
 */
namespace Tideward.Battles.Units;

/// <summary>
/// A unit's hit box. It stays at the battle position while the figure shakes, or follows the skeleton's body area.
/// </summary>
public sealed class RoleSubCollider : Component, IComponent
{
    private static readonly Vector3 MechaSize = new(4.5f, 6, 3);

    private Slot? hitArea;
    /// <summary>
    /// The box's offset from the unit's position, kept so that it can be restored when SpineArea is
    /// turned off.
    /// </summary>
    private Vector3 standingCentre;

    /// <summary>Null once the unit is dead for good.</summary>
    public BaseUnit? unit { get; private set; }

    public BoxShape hitCollider { get; private set; } = null!;

    public Bounds bounds => hitCollider.Bounds;

    public Vector3 center => bounds.Center;

    public bool SpineArea
    {
        get => hitArea is not null;
        set
        {
            // Without a unit or the bone this stays null, so the property reads false even after
            // being set to true, and the box keeps its standing centre.
            hitArea = value
                ? unit?.equipManager.GetBone(UnitBone.BODY_AREA, false)?.skeletonAnimation.FindSlot(UnitBone.BODY_AREA)
                : null;
            if (value && hitArea is null)
                Log.Error($"单位{unit}没有身体区域{UnitBone.BODY_AREA}骨骼！");
            // Follow puts the node at the middle of the area itself, so an offset would shift the
            // box off it.
            hitCollider.Center = hitArea is null ? standingCentre : Vector3.Zero;
        }
    }

    /// <summary>Takes over the measures of the model's own box, if it still has one, and destroys that.</summary>
    public void Init(BaseUnit owner, BoxShape? boxCollider = null)
    {
        // Drops the listener on an earlier owner, whose camp changes would otherwise still reach
        // this box.
        Clear();
        unit = owner;
        if (boxCollider.IsAlive())
        {
            hitCollider.Center = standingCentre = boxCollider.Center;
            hitCollider.Size = boxCollider.Size;
            boxCollider.Destroy();
        }

        owner.eventDispatcher.AddListener(UnitEvent.CAMP_CHANGE, OnCampChange);
        // The event only tells of later changes, so the present camp's layer is taken here.
        TakeCampLayer();
        Follow();
    }

    public void Clear()
    {
        unit?.eventDispatcher.RemoveListener(UnitEvent.CAMP_CHANGE, OnCampChange);
        unit = null;
    }

    public bool ContainsPoint(Vector3 point) => bounds.Contains(point);

    public bool Intersects(Bounds other) => bounds.Intersects(other);

    public bool IntersectRay(Ray ray) => IntersectRay(ray, out _);

    public bool IntersectRay(Ray ray, out float distance) => bounds.Meets(ray, out distance);

    /// <summary>Called whenever the unit's node has been placed.</summary>
    internal void Follow()
    {
        if (unit is null)
            return;
        var place = unit.Position;
        if (hitArea is { Bounds: var area })
        {
            // The area gives place and size in x and y only; depth stays that of the unit and of
            // the box.
            place = area.Center with { Z = place.Z };
            // The box's size is scaled by its node, so the world size is divided by that scale:
            // width 6 at scale -2 gives -3, and Abs makes it 3.
            hitCollider.Size = Vector3.Abs(area.Size / Node.WorldScale) with { Z = hitCollider.Size.Z };
        }

        if (Node.Position != place)
            Node.Position = place;
    }

    protected override void OnCreate()
    {
        hitCollider = Node.GetOrAdd<BoxShape>();
        hitCollider.Size = MechaSize;
        // Half the height up, at y 3, so that the box of height 6 stands on the unit's position.
        hitCollider.Center = standingCentre = Vector3.UnitY * MechaSize.Y / 2;
    }

    protected override void OnEnable() => hitCollider.Enabled = true;

    protected override void OnDisable() => hitCollider.Enabled = false;

    private void OnCampChange(UnitEvent change) => TakeCampLayer();

    private void TakeCampLayer()
    {
        if (unit is not null && Battle.HasInstance)
            Battle.instance.campManager.SetLayerByCamp(Node, unit.camp);
    }
}
