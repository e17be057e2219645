using System.Buffers;
using Raylib_cs;

namespace Tideward.Engine.Graphics;

/// <summary>
/// White shapes, such as glyphs, in half the room of a picture. They are kept on the card alone, so they are lost with
/// the window; what was never written is undefined.
/// </summary>
internal sealed class CoverageTexture(int width, int height) : Texture(width, height)
{
    private protected override PixelFormat Format => PixelFormat.UncompressedGrayAlpha;

    /// <summary>Writes a rectangle given from the top left: a byte for each pixel, rows from the top down.</summary>
    public unsafe void Write(int x, int y, int width, int height, ReadOnlySpan<byte> coverage, int rowLength)
    {
        if (!Gpu.IsReady)
            return;

        // White multiplied by its alpha is the same byte twice.
        var pairs = ArrayPool<ushort>.Shared.Rent(width * height);
        for (var i = 0; i < width * height; i++)
            pairs[i] = (ushort)(coverage[(height - 1 - i / width) * rowLength + i % width] * 0x0101);

        fixed (ushort* first = pairs)
        {
            Rlgl.UpdateTexture(Id, x, Height - y - height, width, height, Format, first);
        }

        ArrayPool<ushort>.Shared.Return(pairs);
    }
}
