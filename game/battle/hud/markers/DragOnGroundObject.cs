namespace Tideward.Battles.Hud;

/// <summary>
/// A mark on the ground that follows the pointer from the moment it is switched on, until that is released. It keeps to where one
/// can walk.
/// </summary>
public sealed class DragOnGroundObject : Component
{
    /// <summary>How far from the pointer the nearest walkable ground is looked for.</summary>
    private const float Reach = 10;

    private Drawer[] renderers = [];

    /// <summary>Whether it follows the pointer.</summary>
    public bool IsDrag { get; set; }

    public Vector3 Position
    {
        get => Node.Position;
        set => Node.Position = value;
    }

    public bool Visible
    {
        get;
        set
        {
            field = value;
            foreach (var drawer in renderers)
                drawer.Enabled = value;
        }
    }

    protected override void OnCreate() => renderers = Node.GetAllBelow<Drawer>();

    protected override void OnEnable() => IsDrag = true;

    protected override void OnDisable() => IsDrag = Visible = false;

    protected override void OnStep()
    {
        if (!IsDrag)
            return;
        Visible = true;
        if (Battle.GetGroundPositionByScreenPosition(Input.Pointer) is var point && point != Vector3.Zero)
            Position = GameTools.GetPositionEnableToMoveInRange(point, Reach);
        IsDrag = !Input.PointerWentUp;
    }
}
