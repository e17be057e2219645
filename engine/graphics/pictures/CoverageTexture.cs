using System.Buffers;
using Silk.NET.OpenGL;

namespace Tideward.Engine.Graphics;

/// <summary>
/// White shapes, such as glyphs, in a quarter of the room of a picture. They are kept on the card alone, so they are lost with
/// the window; what was never written is undefined.
/// </summary>
internal sealed class CoverageTexture : Texture
{
    public CoverageTexture(int width, int height)
        : base(width, height) => IsWhite = true;

    /// <summary>Writes a rectangle given from the top left: a byte for each pixel, rows from the top down.</summary>
    public unsafe void Write(int x, int y, int width, int height, ReadOnlySpan<byte> coverage, int rowLength)
    {
        if (!Gpu.IsReady)
            return;

        var rows = ArrayPool<byte>.Shared.Rent(width * height);
        for (var row = 0; row < height; row++)
            coverage.Slice((height - 1 - row) * rowLength, width).CopyTo(rows.AsSpan(row * width));

        fixed (byte* first = rows)
        {
            Send(Id, 0, x, Height - y - height, width, height, PixelFormat.Red, first);
        }

        ArrayPool<byte>.Shared.Return(rows);
    }
}
