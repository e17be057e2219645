namespace Tideward.Map;

/// <summary>The rim of what works on a part of the map, which grows and shrinks.</summary>
public sealed class DotLineCircle : Component
{
    private const int CirclePoints = 72;

    private float shown;

    [Part(".")] private LineDrawer line = null!;

    public float Range { get; private set; }

    public Color Color { set => line.StartColor = line.EndColor = value; }

    /// <summary>The range takes effect at once, however long the circle takes to show it.</summary>
    public void SetRange(float range, float seconds)
    {
        if (Range == range)
            return;
        Range = range;
        Tweens.StopAll(line);
        if (seconds == 0)
            Draw(range);
        else
            Tween.To(shown, range, seconds, Draw).On(line);
    }

    private void Draw(float radius)
    {
        shown = radius;
        line.Points.Clear();
        for (var i = 0; i <= CirclePoints && radius > 0; i++)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * i / CirclePoints);
            line.Points.Add(new Vector3(sine, 0, cosine) * radius);
        }
    }
}
