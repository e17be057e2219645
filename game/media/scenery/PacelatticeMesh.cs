namespace Tideward.Media;

/// <summary>Lets a lattice of dots waver, and tells the lines between them, which a shader draws, how.</summary>
public sealed class PacelatticeMesh : Component
{
    private const float Pace = 0.5f;

    private static readonly ShaderName CurrentTime = "_CurrentTime", ShakePower = "_ShakePower", ShakeParams = "_ShakeParams";

    public float shakePower = 0.02f;

    /// <summary>Frequency and phase of two waves on top of the first.</summary>
    public Vector4 shakeParams = new(2, 0.5f, 2, 0.5f);

    [Part(".", Optional = true)] private Drawer? lines = null;

    private readonly List<(Node Dot, Vector2 Base)> dots = [];
    private float time;

    /// <summary>Where a dot is that has this place in the lattice.</summary>
    public Vector2 Waver(Vector2 place)
    {
        var a = place.X + place.Y + time;
        var p = shakeParams;
        var (b, c) = (a * p.X + p.Y, a * p.Z + p.W);
        var offset = new Vector2(MathF.Sin(a), MathF.Cos(a)) + new Vector2(MathF.Cos(b), MathF.Sin(b))
            + new Vector2(MathF.Sin(c), MathF.Cos(c));
        return place + offset * shakePower;
    }

    protected override void OnEnable()
    {
        dots.Clear();
        foreach (var dot in Node.GetAllBelow<SpriteDrawer>())
            dots.Add((dot.Node, dot.Node.LocalPosition.XY()));
    }

    protected override void OnStep()
    {
        time += Clock.Delta * Pace;
        if (lines is not null)
        {
            lines.OwnValues.Set(CurrentTime, time);
            lines.OwnValues.Set(ShakePower, shakePower);
            lines.OwnValues.Set(ShakeParams, shakeParams);
        }

        foreach (var (dot, place) in dots)
            dot.LocalPosition = new Vector3(Waver(place), 0);
    }
}
