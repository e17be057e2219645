/*
 * Keeps one vertex array on the graphics card, with a vertex buffer that is rewritten and an index
 * buffer that stays fixed. Fill uploads corners and must come before Draw, since it alone builds
 * the buffers, at first use and again whenever Gpu.Context has changed. Draw then picks a run of
 * quads out of the last upload.
 */
using Silk.NET.OpenGL;

namespace Tideward.Engine.Graphics;

/// <summary>Vertex storage on the graphics card, four vertices to a quad.</summary>
internal sealed unsafe class QuadBuffer
{
    /// <summary>In quads. Sixteen-bit indices would reach four times as many.</summary>
    public const int Capacity = 4096;

    private const int IndicesOfQuad = 6;

    private uint array;
    private uint vertices;
    private int context;

    /// <summary>
    /// Writes from the start of the buffer, over the previous corners. More than Capacity * 4
    /// corners would not fit the storage.
    /// </summary>
    public void Fill(ReadOnlySpan<Vertex> corners)
    {
        if (context != Gpu.Context)
            Create();

        Gpu.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        fixed (Vertex* first = corners)
        {
            Gpu.Gl.BufferSubData(BufferTargetARB.ArrayBuffer, 0, (nuint)(corners.Length * sizeof(Vertex)), first);
        }
    }

    public void Draw(int firstQuad, int quads)
    {
        Gpu.Gl.BindVertexArray(array);
        // The last argument is a byte offset into the bound index buffer: quad 10 starts at 10 * 6
        // * 2 = 120.
        Gpu.Gl.DrawElements(
            PrimitiveType.Triangles, (uint)(quads * IndicesOfQuad), DrawElementsType.UnsignedShort,
            (void*)(firstQuad * IndicesOfQuad * sizeof(ushort)));
    }

    private void Create()
    {
        context = Gpu.Context;
        array = Gpu.Gl.GenVertexArray();
        Gpu.Gl.BindVertexArray(array);
        vertices = Gpu.Gl.GenBuffer();
        Gpu.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        Gpu.Gl.BufferData(
            BufferTargetARB.ArrayBuffer, (nuint)(Capacity * 4 * sizeof(Vertex)), null, BufferUsageARB.DynamicDraw);
        // Offsets follow the field order of Vertex: 12 bytes of position, 8 of texture point, then
        // 4 for each colour. Change both together.
        Describe(0, 3, VertexAttribPointerType.Float, 0);
        Describe(1, 2, VertexAttribPointerType.Float, 12);
        Describe(2, 4, VertexAttribPointerType.UnsignedByte, 20);
        Describe(3, 4, VertexAttribPointerType.UnsignedByte, 24);

        ReadOnlySpan<int> twoTriangles = [0, 1, 2, 0, 2, 3];
        var indices = new ushort[Capacity * IndicesOfQuad];
        // Index 7 belongs to quad 1 and gives 4 + 1 = 5.
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(i / IndicesOfQuad * 4 + twoTriangles[i % IndicesOfQuad]);

        // The vertex array remembers this binding, so it must still be bound here.
        Gpu.Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, Gpu.Gl.GenBuffer());
        fixed (ushort* first = indices)
        {
            Gpu.Gl.BufferData(
                BufferTargetARB.ElementArrayBuffer, (nuint)(indices.Length * sizeof(ushort)), first, BufferUsageARB.StaticDraw);
        }
    }

    private static void Describe(uint slot, int numbers, VertexAttribPointerType type, int offset)
    {
        // Colour bytes reach the shader as 0 to 1.
        var isShare = type == VertexAttribPointerType.UnsignedByte;
        Gpu.Gl.VertexAttribPointer(slot, numbers, type, isShare, (uint)sizeof(Vertex), (void*)offset);
        Gpu.Gl.EnableVertexAttribArray(slot);
    }
}
