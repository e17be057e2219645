/*
 * Builds a fan of light around an eye by casting rays over its angle and ending each where it
 * hits. The caller drives it through Refresh, which skips the work while the view is unchanged or
 * was rebuilt too recently. The mesh made on creation is cleared and refilled each time.
 */
namespace Tideward.Map;

/// <summary>The ground that a piece watches, as red light that ends at walls.</summary>
public sealed class SightCone : Component
{
    private const float DegreesPerRay = 4;
    private const float RimWidth = 0.07f;

    /// <summary>Every third frame is often enough for a sweeping view, and saves two thirds of the rays.</summary>
    private const int FramesPerLook = 3;

    private static readonly Color Light = Palette.Foe;
    private static readonly Color Near = Light.WithAlpha(0.5f), Far = Light.WithAlpha(0.2f);

    /// <summary>On sand the light is seen by its colour alone, which not every eye tells from the ground's.</summary>
    private static readonly Color Rim = Color.FromHex(0x8E1020).WithAlpha(0.95f);

    private (Vector3 Place, float Heading, float Range) built;
    private int lookedAt;

    [Part(".")] private MeshDrawer drawer = null!;

    public void Refresh(float range, float angle, Node eye)
    {
        var (place, heading) = (eye.Position, eye.Angles.Y);
        // A call skipped for its frame leaves built as it was, so a later call still notices the
        // change.
        if (built == (place, heading, range) || Clock.Frame - lookedAt < FramesPerLook)
            return;
        built = (place, heading, range);
        lookedAt = Clock.Frame;
        Build(place, heading, range, MathF.Min(angle, 360));
    }

    protected override void OnCreate() => drawer.Mesh = new Mesh();

    protected override void OnEnable() => built = default;

    private void Build(Vector3 place, float heading, float range, float angle)
    {
        var mesh = drawer.Mesh;
        mesh.Clear();
        mesh.Vertices.Add(new Vertex(Vector3.Zero, Vector2.Zero, Near));
        // An angle of 90 gives 22.5, rounded up to 23 steps, so 24 rays stand about 3.9 degrees
        // apart, both borders included.
        var rays = (int)MathF.Ceiling(angle / DegreesPerRay);
        for (var ray = 0; ray <= rays; ray++)
        {
            var (sine, cosine) = MathF.SinCos((heading - angle / 2 + angle * ray / rays) * Maths.ToRadians);
            var way = new Vector3(sine, 0, cosine);
            var hit = Walkable.Raycast(place, place + way * range);
            var end = way * hit.Distance;
            mesh.Vertices.Add(new Vertex(end, Vector2.Zero, Color.Lerp(Near, Far, hit.Distance / range)));
            // The rim needs its own vertices at the same spot, since colour belongs to the vertex
            // and shared ones would blend it into the light.
            mesh.Vertices.Add(new Vertex(end, Vector2.Zero, Rim));
            mesh.Vertices.Add(new Vertex(end - way * RimWidth, Vector2.Zero, Rim));
            if (ray == 0)
                continue;
            // Vertex 0 is the centre and each ray adds three: light, outer rim, inner rim. Ray 2
            // starts at 7, and the ray before it at 4.
            var here = ray * 3 + 1;
            mesh.Indices.Add(0);
            mesh.Indices.Add(here - 3);
            mesh.Indices.Add(here);
            // Rim pieces end only at even rays that hit nothing, which makes a dashed line that
            // leaves out walls.
            if (ray % 2 != 0 || hit.Hit)
                continue;
            foreach (var corner in (ReadOnlySpan<int>)[here - 2, here + 1, here + 2, here - 2, here + 2, here - 1])
                mesh.Indices.Add(corner);
        }
    }
}
