/*
 * Redraws a strip of water along one edge of the map in every step, as rows of vertices that run
 * from the foam out to sea. Cover sets the flooded part and its side, and switches the drawer off
 * when that part is empty, which also stops the rebuilding. At turns shore coordinates into places
 * on the map.
 */
namespace Tideward.Map;

/// <summary>Water that has come in over an edge of the map, with shallows and foam in slow waves.</summary>
public sealed class TideWater : Component
{
    private const float Step = 0.4f, Rim = 12, WaveHeight = 0.16f, WavesPerSecond = 0.9f;

    private static readonly Color Deep = Color.FromHex(0x3F8FA0).WithAlpha(0.88f);
    private static readonly Color Shallow = Color.FromHex(0x8CCBC4).WithAlpha(0.6f);
    private static readonly Color Foam = Color.FromHex(0xF8F3E7);

    /// <summary>From the foam out to the sea.</summary>
    private static readonly (float Depth, Color Color)[] Bands =
        [(0, Foam), (0.09f, Foam), (0.09f, Shallow), (0.55f, Shallow), (0.55f, Deep), (Rim, Deep)];

    private Rect wet;
    private MapEdge edge;

    [Part(".")] private MeshDrawer drawer = null!;

    /// <param name="covered">The part of the map that lies under water; an empty one is dry.</param>
    public void Cover(Rect covered, MapEdge side)
    {
        (wet, edge) = (covered, side);
        drawer.Enabled = !wet.IsEmpty;
    }

    protected override void OnCreate() => drawer.Mesh = new Mesh();

    protected override void OnStep()
    {
        if (!drawer.Enabled)
            return;
        var mesh = drawer.Mesh;
        mesh.Clear();
        var isUpright = edge is MapEdge.Left or MapEdge.Right;
        var (from, to) = isUpright ? (wet.Y - Rim, wet.YMax + Rim) : (wet.X - Rim, wet.XMax + Rim);
        // Time wraps after one full wave, about 7 seconds, when the phase has reached Tau and the
        // sine goes on without a jump.
        var phase = Clock.TimeWithin(MathF.Tau / WavesPerSecond) * WavesPerSecond;
        for (var along = from; along < to; along += Step)
        {
            // Only the first sine moves; the second bends the shore in a fixed shape. Together
            // they shift it by at most 0.32 either way.
            var wave = WaveHeight * (MathF.Sin(along * 1.1f + phase) + MathF.Sin(along * 0.37f));
            foreach (var (depth, color) in Bands)
                mesh.Vertices.Add(new Vertex(At(along, wave - depth), Vector2.Zero, color));
            // The first row has no row before it to join.
            if (along == from)
                continue;
            var here = mesh.Vertices.Count - Bands.Length;
            // Bands go in pairs, each a strip between two depths. Entries 1 and 2 share the depth
            // 0.09, so foam meets shallows in a hard edge and nothing is drawn between them.
            for (var band = 0; band < Bands.Length; band += 2)
            {
                foreach (var corner in (ReadOnlySpan<int>)[0, 1, 1 - Bands.Length, 0, 1 - Bands.Length, -Bands.Length])
                    mesh.Indices.Add(here + band + corner);
            }
        }
    }

    /// <summary>
    /// Inland is measured from the shore towards dry ground, so a negative value lies in the water,
    /// whichever edge it came over.
    /// </summary>
    private Vector3 At(float along, float inland) => edge switch
    {
        MapEdge.Left => new(wet.XMax + inland, 0, along),
        MapEdge.Right => new(wet.X - inland, 0, along),
        MapEdge.Top => new(along, 0, wet.Y - inland),
        _ => new(along, 0, wet.YMax + inland),
    };
}
