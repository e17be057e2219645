/*
 * Draws a red rim that fades towards the middle of the page and pulses while the component is
 * enabled. OnStep turns map time into Alpha, which Build multiplies into the colour of the outer
 * corners.
 */
namespace Tideward.Map;

/// <summary>The edge of the screen pulses red, at the pace of the map, while a post or an escort is in danger.</summary>
public sealed class EdgeWarning : Graphic
{
    private const float Depth = 70, MostAlpha = 0.75f;

    private static readonly Color Red = Palette.Alarm;

    private float time;

    public EdgeWarning() => Hittable = false;

    protected override void OnEnable()
    {
        base.OnEnable();
        // Each warning starts unseen, at the beginning of a pulse.
        time = 0;
    }

    protected override void OnStep()
    {
        time += NavController.instance?.NavDeltaTime ?? 0;
        // Alpha is 0 at time 0, 1 at 1 and 0 again at 2. Without a controller time does not
        // advance, and the pulse holds.
        Alpha = 0.5f - 0.5f * MathF.Cos(MathF.PI * time);
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        Vector2[] outer = [rect.Min, new(rect.XMax, rect.Y), rect.Max, new(rect.X, rect.YMax)];
        var inset = new Vector2(Depth);
        Vector2[] inner =
            [rect.Min + inset, new(rect.XMax - Depth, rect.Y + Depth), rect.Max - inset, new(rect.X + Depth, rect.YMax - Depth)];
        for (var side = 0; side < 4; side++)
        {
            // Both arrays go round in the same order, and the last side closes with corner 0.
            var next = (side + 1) % 4;
            mesh.AddPolygon([Rim(outer[side]), Rim(outer[next]), Clear(inner[next]), Clear(inner[side])]);
        }

        UIVertex Rim(Vector2 at) => new(at, Red.WithAlpha(Alpha * MostAlpha), default);
        UIVertex Clear(Vector2 at) => new(at, Red.WithAlpha(0), default);
    }
}
