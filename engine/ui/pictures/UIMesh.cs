using System.Runtime.InteropServices;

namespace Tideward.Engine.UI;

/// <summary>A corner of a graphic, in its node's space.</summary>
public record struct UIVertex(Vector2 Position, Color Color, Vector2 Uv)
{
    public static UIVertex Lerp(in UIVertex from, in UIVertex to, float share) => new(
        Vector2.Lerp(from.Position, to.Position, share),
        Color.Lerp(from.Color, to.Color, share),
        Vector2.Lerp(from.Uv, to.Uv, share));

    internal readonly Vertex Placed(in Matrix4x4 world, Color tint) =>
        new(Vector3.Transform(new Vector3(Position, 0), world), Uv, Color * tint);
}

/// <summary>The triangles of a graphic. A quad is four vertices: top left, top right, bottom right, bottom left.</summary>
public sealed class UIMesh(int roomForQuads = 0)
{
    private readonly List<UIVertex> vertices = new(roomForQuads * 4);
    private readonly List<int> indices = new(roomForQuads * 6);

    /// <summary>Writable, until the next vertex is added.</summary>
    public Span<UIVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    /// <summary>Until it is cleared, shaders can tell where in its quad a pixel lies.</summary>
    public bool MarksCorners { get; set; }

    public void Clear()
    {
        MarksCorners = false;
        vertices.Clear();
        indices.Clear();
    }

    /// <summary>Returns the index of the vertex.</summary>
    public int Add(in UIVertex vertex)
    {
        vertices.Add(vertex);
        return vertices.Count - 1;
    }

    public void AddTriangle(int a, int b, int c) => indices.AddRange(a, b, c);

    /// <summary>Adds a convex polygon.</summary>
    public void AddPolygon(ReadOnlySpan<UIVertex> corners)
    {
        var first = vertices.Count;
        vertices.AddRange(corners);
        for (var i = 2; i < corners.Length; i++)
            AddTriangle(first, first + i - 1, first + i);
    }

    public void AddQuad(Rect rect, Rect uv, Color color) => AddPolygon(
    [
        new(new Vector2(rect.Min.X, rect.Max.Y), color, new Vector2(uv.X, uv.YMax)),
        new(rect.Max, color, uv.Max),
        new(new Vector2(rect.Max.X, rect.Min.Y), color, new Vector2(uv.XMax, uv.Y)),
        new(rect.Min, color, uv.Min),
    ]);

    /// <summary>Adds those parts of another mesh that lie on the inner side of all the cuts.</summary>
    public void AddCut(UIMesh source, params ReadOnlySpan<HalfPlane> cuts)
    {
        Span<UIVertex> polygon = stackalloc UIVertex[3 + cuts.Length];
        Span<UIVertex> kept = stackalloc UIVertex[3 + cuts.Length];
        for (var i = 0; i < source.indices.Count; i += 3)
        {
            var count = 3;
            for (var corner = 0; corner < count; corner++)
                polygon[corner] = source.vertices[source.indices[i + corner]];
            foreach (var cut in cuts)
            {
                count = cut.Apply(polygon[..count], kept);
                kept[..count].CopyTo(polygon);
            }

            if (count >= 3)
                AddPolygon(polygon[..count]);
        }
    }

    /// <summary>
    /// Sends the mesh to the batcher, whose look the caller has chosen. Two triangles that form a quad go as one.
    /// </summary>
    internal void Draw(Batcher batcher, in Matrix4x4 world, Color tint)
    {
        var corners = Vertices;
        var order = Indices;
        for (var i = 0; i < order.Length; i += 3)
        {
            var (a, b, c) = (order[i], order[i + 1], order[i + 2]);
            var joinsNext = i + 5 < order.Length && order[i + 3] == a && order[i + 4] == c;
            var d = joinsNext ? order[i + 5] : c;
            if (joinsNext)
                i += 3;
            var quad = batcher.Quads(1);
            quad[0] = corners[a].Placed(world, tint);
            quad[1] = corners[b].Placed(world, tint);
            quad[2] = corners[c].Placed(world, tint);
            quad[3] = corners[d].Placed(world, tint);
            if (MarksCorners)
                MarkCorners(quad);
        }
    }

    // An added colour without strength changes no pixel, so its channels are free to carry the marks.
    private static void MarkCorners(Span<Vertex> quad)
    {
        quad[0].Added = new Rgba(0, 255, 0, 0);
        quad[1].Added = new Rgba(255, 255, 0, 0);
        quad[2].Added = new Rgba(255, 0, 0, 0);
    }
}
