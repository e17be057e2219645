namespace Tideward.Engine.Navigation;

/// <summary>A box that takes its footprint out of the walkable ground.</summary>
public sealed class Cutout : Component
{
    private (Matrix4x4 Placement, Vector3 Center, Vector3 Size, bool IsCutting) known;
    private Vector3 restingPlace;
    private float unsettledFor;

    public Vector3 Center { get; set; }

    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Whether it leaves the ground whole while it moves.</summary>
    public bool OnlyWhileStill { get; set; }

    /// <summary>The distance from which a shift counts as a move.</summary>
    public float MoveThreshold { get; set; } = 0.1f;

    /// <summary>Seconds without a move after which it is still again.</summary>
    public float TimeToStill { get; set; } = 0.5f;

    protected override void OnEnable()
    {
        restingPlace = Node.Position;
        unsettledFor = 0;
        Walkable.Cutouts.Add(this);
        Walkable.Invalidate();
    }

    protected override void OnStep()
    {
        unsettledFor -= Clock.Delta;
        if (Vector3.Distance(Node.Position, restingPlace) <= MoveThreshold)
            return;
        restingPlace = Node.Position;
        unsettledFor = TimeToStill;
    }

    protected override void OnDisable()
    {
        Walkable.Cutouts.Remove(this);
        Walkable.Invalidate();
    }

    /// <summary>Whether its cut has changed since the last call.</summary>
    internal bool CatchUp()
    {
        var now = OnlyWhileStill && unsettledFor > 0 ? default : (Node.WorldMatrix, Center, Size, true);
        if (known == now)
            return false;
        known = now;
        return true;
    }

    internal void AddTo(Floor floor)
    {
        if (known.IsCutting)
            floor.Add([Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1)], isHole: true);
    }

    private Vector2 Corner(float x, float z) =>
        Vector3.Transform(Center + Size * new Vector3(x, 0, z) / 2, known.Placement).XZ();
}
