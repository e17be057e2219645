namespace Tideward.Features.Recruiting;

/// <summary>Scraps of signal flags that rain over its box for as long as it is shown.</summary>
public sealed class Confetti : Graphic
{
    private const float Width = 14, Height = 8;

    public int count = 46;

    /// <summary>Units a second.</summary>
    public float fall = 120;

    public Color[] colors = [];

    private float time;

    protected override void OnEnable() => time = 0;

    protected override void OnStep()
    {
        time += Clock.Delta;
        MarkDirty();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        for (var i = 0; i < count && colors.Length > 0; i++)
        {
            // Places that look thrown, but cost no memory: the golden ratio never repeats itself.
            var share = i * 0.618f % 1;
            var pace = fall * (0.7f + i * 0.37f % 1 * 0.6f);
            var fallen = time * pace - i * 0.754f % 1 * rect.Height;
            if (fallen < 0)
                continue;
            var sway = MathF.Sin(time * 2 + i) * 12;
            var middle = new Vector2(rect.X + share * rect.Width + sway, rect.YMax - fallen % (rect.Height + Height * 2) + Height);
            var (sin, cos) = MathF.SinCos(time * (1 + i % 3) + i);
            var along = new Vector2(cos, sin) * Width / 2;

            // A scrap that turns over seems to grow thin.
            var across = new Vector2(-sin, cos) * Height / 2 * MathF.Cos(time * 3 + i * 2);
            var color = colors[i % colors.Length];
            mesh.AddPolygon(
            [
                new(middle - along + across, color, default), new(middle + along + across, color, default),
                new(middle + along - across, color, default), new(middle - along - across, color, default),
            ]);
        }
    }
}
