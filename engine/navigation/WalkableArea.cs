namespace Tideward.Engine.Navigation;

/// <summary>A polygon of walkable ground with holes, flat at the height of its node, in the node's own x and z.</summary>
public sealed class WalkableArea : Component
{
    private (Matrix4x4 Placement, Vector2[]? Points, Vector2[][]? Holes) known;

    /// <summary>To change the shape, assign another array.</summary>
    public Vector2[] Points { get; set; } = [];

    public Vector2[][] Holes { get; set; } = [];

    protected override void OnEnable()
    {
        Walkable.Areas.Add(this);
        Walkable.Invalidate();
    }

    protected override void OnDisable()
    {
        Walkable.Areas.Remove(this);
        Walkable.Invalidate();
    }

    /// <summary>Whether it was moved or reshaped since the last call.</summary>
    internal bool CatchUp()
    {
        var now = (Node.WorldMatrix, Points, Holes);
        if (known == now)
            return false;
        known = now;
        return true;
    }

    internal void AddTo(Floor floor)
    {
        Add(floor, Points, isHole: false);
        foreach (var hole in Holes)
            Add(floor, hole, isHole: true);
    }

    private void Add(Floor floor, Vector2[] polygon, bool isHole)
    {
        Span<Vector2> placed = stackalloc Vector2[polygon.Length];
        for (var i = 0; i < polygon.Length; i++)
            placed[i] = Vector3.Transform(new Vector3(polygon[i].X, 0, polygon[i].Y), known.Placement).XZ();
        floor.Add(placed, isHole);
    }
}
