/*
 * Builds a flat ring from separate four-cornered pieces when the component starts, and on a call
 * to Build replaces it with a new mesh.
 */
namespace Tideward.Media;

/// <summary>Gives the mesh beside it the shape of a ring, the first of its pieces straight up.</summary>
public sealed class StarMeshCreater : Component
{
    public int count = 8;
    public float inRadius = 1, outRadius = 2;

    [Part(".")] private MeshDrawer drawer = null!;

    public void Build()
    {
        var mesh = drawer.Mesh = new Mesh();
        for (var i = 0; i < count; i++)
        {
            var (first, last) = (Direction(i), Direction(i + 1));
            foreach (var corner in (ReadOnlySpan<Vector2>)[first * inRadius, last * inRadius, first * outRadius,
                last * outRadius])
                mesh.Vertices.Add(new Vertex(new Vector3(corner, 0), corner, Rgba.White));
            // Piece 2 owns vertices 8 to 11, inner pair first, giving the triangles 8, 10, 9 and
            // 9, 10, 11.
            var start = 4 * i;
            mesh.Indices.AddRange(start, start + 2, start + 1, start + 1, start + 2, start + 3);
        }
    }

    protected override void OnStart() => Build();

    private Vector2 Direction(int piece)
    {
        // Sine as x runs clockwise: of 8 pieces, piece 2 points to (1, 0).
        var (sin, cos) = MathF.SinCos(piece * MathF.Tau / count);
        return new Vector2(sin, cos);
    }
}
