namespace Tideward.Engine.Graphics;

/// <summary>Triangles made by code: vertices, and three indices for each triangle. Both may be rewritten at any time.</summary>
public sealed class Mesh
{
    public List<Vertex> Vertices { get; } = [];
    public List<int> Indices { get; } = [];

    public Bounds Bounds
    {
        get
        {
            var bounds = new Bounds(Vertices.Count > 0 ? Vertices[0].Position : Vector3.Zero, Vector3.Zero);
            foreach (var vertex in Vertices)
                bounds = bounds.Including(vertex.Position);

            return bounds;
        }
    }

    /// <summary>A square of one unit around the origin in the x-y plane, showing a whole texture.</summary>
    public static Mesh Square()
    {
        var mesh = new Mesh();
        foreach (var uv in (ReadOnlySpan<Vector2>)[new(0, 0), new(0, 1), new(1, 1), new(1, 0)])
            mesh.Vertices.Add(new Vertex(new Vector3(uv.X - 0.5f, uv.Y - 0.5f, 0), uv, Rgba.White));

        mesh.Indices.AddRange(0, 1, 2, 0, 2, 3);
        return mesh;
    }

    public void Clear()
    {
        Vertices.Clear();
        Indices.Clear();
    }

    /// <summary>Merges another mesh into this one, moved by a matrix.</summary>
    public void Append(Mesh other, in Matrix4x4 placement)
    {
        var first = Vertices.Count;
        foreach (var index in other.Indices)
            Indices.Add(first + index);

        foreach (var vertex in other.Vertices)
            Vertices.Add(vertex with { Position = Vector3.Transform(vertex.Position, placement) });
    }
}
