namespace Tideward.Engine.Graphics;

/// <summary>The band that a moving node leaves behind. It starts at the node, and is empty each time it is switched on.</summary>
public sealed class TrailDrawer : RibbonDrawer
{
    private const int MostPoints = 32;

    private readonly Vector3[] points = new Vector3[MostPoints];
    private readonly float[] ages = new float[MostPoints];
    private int count;

    /// <summary>How long a point stays, in game time.</summary>
    public float Seconds { get; set; } = 0.3f;

    /// <summary>The least distance between two points.</summary>
    public float Spacing { get; set; } = 0.5f;

    /// <summary>When off, the trail no longer follows its node, and what is left of it fades.</summary>
    public bool Emitting { get; set; } = true;

    public void Clear() => count = 0;

    protected override void OnEnable()
    {
        base.OnEnable();
        Clear();
    }

    protected override void OnLateStep()
    {
        for (var i = 0; i < count; i++)
            ages[i] += Clock.Delta;

        while (count > 0 && ages[count - 1] > Seconds)
            count--;

        if (Emitting)
            Follow(Node.Position);
    }

    protected override ReadOnlySpan<Vector3> WorldPoints() => points.AsSpan(0, count);

    // The first point moves with the node until it is far enough from the second to be left behind.
    private void Follow(Vector3 position)
    {
        if (count < 2 || Vector3.Distance(points[0], points[1]) >= Spacing)
        {
            count = Math.Min(count + 1, MostPoints);
            Array.Copy(points, 0, points, 1, count - 1);
            Array.Copy(ages, 0, ages, 1, count - 1);
        }

        points[0] = position;
        ages[0] = 0;
    }
}
