namespace Tideward.Engine.Physics;

/// <summary>
/// A shape that the queries of <see cref="HitShapes"/> find while it runs, on the layer of its node.
/// Shapes only answer questions: nothing is pushed and nothing falls.
/// </summary>
public abstract class HitShape : Component
{
    private Bounds bounds;
    private bool isStale = true;

    /// <summary>Only a trigger raises <see cref="Entered"/> and <see cref="Exited"/>. Queries find it all the same.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>The axis-aligned box around the shape, in the world, as it stands now.</summary>
    public Bounds Bounds
    {
        get
        {
            // Before it is created a shape hears of no move, so it cannot keep its answer.
            if (isStale)
            {
                bounds = Measure();
                isStale = !IsCreated;
            }

            return bounds;
        }
    }

    /// <summary>Its place in <see cref="ShapeIndex"/> while it runs.</summary>
    internal int Slot { get; set; } = ShapeIndex.NoSlot;

    internal bool IsQueued { get; set; }

    internal bool HasListeners => Entered is not null || Exited is not null;

    private bool IsCreated { get; set; }

    /// <summary>Raised at a physics step, once for each shape that has come to touch this one.</summary>
    public event Action<HitShape>? Entered;

    /// <summary>Also raised for a shape that was switched off or destroyed while inside.</summary>
    public event Action<HitShape>? Exited;

    /// <summary>Where the ray first meets this shape, if it runs. A ray that starts inside meets it at once.</summary>
    public ShapeHit? Raycast(Ray ray, float length = float.PositiveInfinity) =>
        IsRunning && DistanceAlong(ray) is { } distance && distance <= length
            ? new ShapeHit(this, ray.At(distance), distance)
            : null;

    /// <summary>The point itself when it is inside.</summary>
    public abstract Vector3 ClosestPoint(Vector3 point);

    protected override void OnCreate()
    {
        Node.MatrixOutdated += Outdate;
        IsCreated = true;
    }

    protected override void OnEnable() => ShapeIndex.Add(this);

    protected override void OnDisable() => ShapeIndex.Remove(this);

    protected override void OnDestroy() => Node.MatrixOutdated -= Outdate;

    /// <summary>Asked only about boxes that touch <see cref="Bounds"/>.</summary>
    internal virtual bool Touches(in Bounds box) => true;

    internal void Tell(HitShape other, bool entered)
    {
        try
        {
            (entered ? Entered : Exited)?.Invoke(other);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, this);
        }
    }

    private protected abstract Bounds Measure();

    private protected abstract float? DistanceAlong(Ray ray);

    private protected void Reshape<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;
        stored = value;
        Outdate();
    }

    private void Outdate()
    {
        isStale = true;
        ShapeIndex.Queue(this);
    }
}
