namespace Tideward.UI;

/// <summary>
/// A filled shape with a corner for each of five values, which glides from one shape to the next. Its box is as wide as the
/// chart's radius; the corners follow clockwise from the top.
/// </summary>
public sealed class GarageProperties : Graphic
{
    private const int Corners = 5;

    /// <summary>The value that reaches the radius. A higher one reaches beyond it.</summary>
    private const float FullStrength = 100;

    private const float EdgeWidth = 2.4f;

    /// <summary>The outside of the edge fades over this width; a bare polygon would show its pixels.</summary>
    private const float Feather = 0.9f;

    private readonly float[] attributes = new float[Corners];

    /// <summary>The values, beside their corners.</summary>
    public Label? en, atk, dodge, crit, def;

    public Color edge = Color.White;

    /// <summary>The present height of each corner.</summary>
    public IReadOnlyList<float> Attributes => attributes;

    /// <summary>A value of 1 appears as <paramref name="temp"/> percent.</summary>
    public void DOAttributes(IReadOnlyList<float> list, float duration, int temp)
    {
        var (from, to) = ((float[])attributes.Clone(), TargetOf(list, temp));
        Tweens.StopAll(this);
        Tween.To(0, 1, duration, progress =>
        {
            for (var i = 0; i < Corners; i++)
                attributes[i] = Maths.Lerp(from[i], to[i], progress);
            MarkDirty();
        }).On(this).InRealTime();
    }

    public void SetAttributes(IReadOnlyList<float> list, int temp)
    {
        Tweens.StopAll(this);
        TargetOf(list, temp).CopyTo(attributes, 0);
        MarkDirty();
    }

    /// <summary>Endurance, attack, dodge, crit, armour: not the order of the corners.</summary>
    public void SetText(IReadOnlyList<float> list)
    {
        foreach (var (label, value) in new[] { en, atk, dodge, crit, def }.Zip(list))
            label?.SetNumber(value, "#,00");
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        mesh.Add(new UIVertex(rect.Center, Color, default));
        for (var i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Corners);
            var reach = attributes[i] / FullStrength * rect.Width;
            Add(reach, Color);
            Add(reach, edge);
            Add(reach + EdgeWidth, edge);
            Add(reach + EdgeWidth + Feather, edge with { A = 0 });

            void Add(float distance, Color color) =>
                mesh.Add(new UIVertex(rect.Center + new Vector2(sin, cos) * distance, color, default));
        }

        const int rings = 4;
        for (var i = 0; i < Corners; i++)
        {
            var (here, next) = (1 + i * rings, 1 + (i + 1) % Corners * rings);
            mesh.AddTriangle(0, here, next);
            for (var ring = 1; ring < rings - 1; ring++)
            {
                mesh.AddTriangle(here + ring, here + ring + 1, next + ring + 1);
                mesh.AddTriangle(here + ring, next + ring + 1, next + ring);
            }
        }
    }

    private static float[] TargetOf(IReadOnlyList<float> list, int temp)
    {
        if (list.Count != Corners)
            Log.Error("错误的五围属性");
        return [.. Enumerable.Range(0, Corners).Select(i => MathF.Round((i < list.Count ? list[i] : 0) * temp))];
    }
}
