namespace Tideward.Map;

/// <summary>The ground that can be walked on lights up while time stands still for a route.</summary>
public sealed class WalkableLight : Component
{
    private const float Strength = 0.17f, RatePerSecond = 8;

    private float shown;

    [Part(".")] private MeshDrawer drawer = null!;

    /// <summary>The ground has changed.</summary>
    public void Refresh() => drawer.Mesh = Walkable.Triangulate();

    protected override void OnStep()
    {
        var isLit = NavController.instance is { workingPeriod: MapPeriod.Running, NavTimeScale: 0 };
        shown += ((isLit ? Strength : 0) - shown) * (1 - MathF.Exp(-RatePerSecond * Clock.RealDelta));
        drawer.Enabled = shown > 0.005f;
        drawer.Color = Color.White.WithAlpha(shown);
    }
}
