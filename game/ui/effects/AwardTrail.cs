namespace Tideward.UI;

/// <summary>The band of light that a flying reward draws behind it: narrow and faint where it comes from, full where it is.</summary>
public sealed class AwardTrail : Graphic
{
    private const int Steps = 14;

    /// <summary>Without them the edges of a bare polygon would show its pixels.</summary>
    private const float Feather = 1.5f;

    public float Thickness = 17;

    private readonly Vector2[] places = new Vector2[Steps + 1];

    /// <param name="way">A place for each share of the flight.</param>
    /// <param name="from">Where the band begins.</param>
    /// <param name="to">Where the reward is.</param>
    public void Lay(Func<float, Vector2> way, float from, float to)
    {
        for (var step = 0; step <= Steps; step++)
            places[step] = way(Maths.Lerp(from, to, (float)step / Steps));
        MarkDirty();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        for (var step = 0; step < Steps; step++)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                mesh.AddPolygon([At(step, 0, 1), At(step, side, 1), At(step + 1, side, 1), At(step + 1, 0, 1)]);
                mesh.AddPolygon(
                    [At(step, side, 1), At(step, side, 0, Feather), At(step + 1, side, 0, Feather), At(step + 1, side, 1)]);
            }
        }
    }

    private UIVertex At(int step, int side, float alpha, float beyond = 0)
    {
        var way = (places[Math.Min(step + 1, Steps)] - places[Math.Max(step - 1, 0)]).Normalized();
        var share = (float)step / Steps;
        var offset = side * (share * Thickness / 2 + beyond);
        return new(places[step] + new Vector2(-way.Y, way.X) * offset, Color with { A = Color.A * alpha * share }, default);
    }
}
