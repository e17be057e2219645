namespace Tideward.Features.Recruiting;

/// <summary>Scraps of signal flags that rain over its box for as long as it is shown.</summary>
public sealed class Confetti : Graphic
{
    private const float Width = 14, Height = 8;

    public int count = 46;

    /// <summary>Units a second.</summary>
    public float fall = 190;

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
            var pace = fall * (0.7f + Share(i, 1) * 0.6f);
            var fallen = time * pace - Share(i, 2) * rect.Height;
            if (fallen < 0)
                continue;
            var sway = MathF.Sin(time * 2 + i) * 12;
            var middle = new Vector2(
                rect.X + Share(i, 0) * rect.Width + sway, rect.YMax + Height - fallen % (rect.Height + Height * 2));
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

    /// <summary>A number from 0 to 1 that looks drawn, and is the same in every frame.</summary>
    private static float Share(int scrap, int what)
    {
        var noise = MathF.Sin(scrap * 12.9898f + what * 78.233f) * 43758.547f;
        return noise - MathF.Floor(noise);
    }
}
