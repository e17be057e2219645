namespace Tideward.Media;

/// <summary>Lets the particles beside it burst out all over a drawn thing.</summary>
public sealed class MeshPartical : Component
{
    /// <summary>Makes them larger, faster and more.</summary>
    public float scale = 1;

    public float countScale = 1;

    /// <summary>Only along x.</summary>
    public Vector3 speed;

    public int burstCount = 50;

    [Part(".")] private Particles ps = null!;
    [Part] private Drawer meshRenderer = null!;

    private Spread baseSize, baseSpeed;

    public void Play()
    {
        ps.Stop();
        ps.Size = Times(baseSize, scale);
        ps.Speed = Times(baseSpeed, scale);
        ps.Box = meshRenderer.Bounds.Size / Node.WorldScale;
        ps.Drift = speed.X * scale;
        ps.Burst = (int)(scale * burstCount * countScale);
        ps.Limit = Math.Max(ps.Limit, ps.Burst);
        ps.Play();
    }

    protected override void OnCreate() => (baseSize, baseSpeed) = (ps.Size, ps.Speed);

    private static Spread Times(Spread spread, float factor) => new(spread.Min * factor, spread.Max * factor);
}
