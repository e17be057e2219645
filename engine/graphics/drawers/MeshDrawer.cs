using System.Runtime.InteropServices;

namespace Tideward.Engine.Graphics;

/// <summary>Draws a mesh with its material's main texture. Until it is given one, the mesh is a square of one unit.</summary>
public sealed class MeshDrawer : Drawer
{
    private static readonly Mesh SharedSquare = Mesh.Square();

    private Vertex[] shifted = [];

    public Mesh Mesh { get; set; } = SharedSquare;
    public Color Color { get; set; } = Color.White;

    /// <summary>Multiplies the texture points. Beyond 0 to 1 a texture repeats if it is set to.</summary>
    public Vector2 TextureScale { get; set; } = Vector2.One;

    public Vector2 TextureOffset { get; set; }

    public override Bounds Bounds => Mesh.Bounds.Transformed(Node.WorldMatrix);

    protected internal override void Draw(Batcher batcher)
    {
        var corners = CollectionsMarshal.AsSpan(Mesh.Vertices);
        if (TextureScale != Vector2.One || TextureOffset != Vector2.Zero)
            corners = Shift(corners);

        batcher.Use(null, Material, Values);
        batcher.Triangles(corners, CollectionsMarshal.AsSpan(Mesh.Indices), Node.WorldMatrix, Color);
    }

    private Span<Vertex> Shift(ReadOnlySpan<Vertex> corners)
    {
        if (shifted.Length < corners.Length)
            shifted = new Vertex[corners.Length];

        for (var i = 0; i < corners.Length; i++)
            shifted[i] = corners[i] with { Uv = corners[i].Uv * TextureScale + TextureOffset };

        return shifted.AsSpan(0, corners.Length);
    }
}
