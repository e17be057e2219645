using Raylib_cs;

namespace Tideward.Engine.Graphics;

/// <summary>Vertex storage on the graphics card, four vertices to a quad.</summary>
internal sealed unsafe class QuadBuffer
{
    /// <summary>In quads. Sixteen-bit indices would reach four times as many.</summary>
    public const int Capacity = 4096;

    private const int Float = 0x1406;
    private const int UnsignedByte = 0x1401;

    private uint array;
    private uint vertices;
    private int context;

    public void Fill(ReadOnlySpan<Vertex> corners)
    {
        if (context != Gpu.Context)
            Create();

        fixed (Vertex* first = corners)
        {
            Rlgl.UpdateVertexBuffer(vertices, first, corners.Length * sizeof(Vertex), 0);
        }
    }

    public void Draw(int firstQuad, int quads)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(firstQuad * 6, quads * 6, null);
    }

    private void Create()
    {
        context = Gpu.Context;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        vertices = Rlgl.LoadVertexBuffer(null, Capacity * 4 * sizeof(Vertex), true);
        Describe(0, 3, Float, 0);
        Describe(1, 2, Float, 12);
        Describe(2, 4, UnsignedByte, 20);
        Describe(3, 4, UnsignedByte, 24);

        ReadOnlySpan<int> twoTriangles = [0, 1, 2, 0, 2, 3];
        var indices = new ushort[Capacity * 6];
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(i / 6 * 4 + twoTriangles[i % 6]);

        fixed (ushort* first = indices)
        {
            Rlgl.LoadVertexBufferElement(first, indices.Length * sizeof(ushort), false);
        }
    }

    private static void Describe(uint slot, int numbers, int type, int offset)
    {
        Rlgl.SetVertexAttribute(slot, numbers, type, type == UnsignedByte, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(slot);
    }
}
