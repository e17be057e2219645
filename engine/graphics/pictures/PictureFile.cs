/*
 * Finds a PNG's size from its first bytes, decodes it for the card, cuts small squares out of it
 * and writes pixels to disk. A texture asks for the size when it is loaded and decodes later,
 * perhaps on another thread, so a file can pass the first check and still prove damaged. Decoding
 * then yields a chequerboard, while a thumbnail comes back null.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tideward.Engine.Graphics;

/// <summary>Reads and writes PNG files.</summary>
internal static class PictureFile
{
    /// <summary>
    /// Eight bytes of signature, four of chunk length, four of chunk type, then four each of width
    /// and height.
    /// </summary>
    private const int HeaderLength = 24;
    private const int LargestSide = 16384;
    private const int ChequerSide = 16;

    private static ReadOnlySpan<byte> Signature => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    /// <summary>Reads the header alone; null when it is not that of a picture.</summary>
    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> file)
    {
        if (file.Length < HeaderLength || !file.StartsWith(Signature))
            return null;

        var width = BinaryPrimitives.ReadInt32BigEndian(file[16..]);
        var height = BinaryPrimitives.ReadInt32BigEndian(file[20..]);
        // Sizes are read as signed, so one with its top bit set turns negative and is refused as
        // zero is.
        return width is > 0 and <= LargestSide && height is > 0 and <= LargestSide ? (width, height) : null;
    }

    /// <summary>Rows from the bottom up, colours multiplied by alpha. A damaged file gives a chequerboard.</summary>
    public static unsafe MipChain Decode(byte[] file, int width, int height, bool hasHalves, string path)
    {
        var chain = new MipChain(width, height, hasHalves);
        var format = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        // There is no codec when the data is not recognised, as with an empty file; that counts as
        // invalid input.
        var result = codec?.GetPixels(format, (nint)chain.First) ?? SKCodecResult.InvalidInput;
        if (result == SKCodecResult.Success)
        {
            TurnOver(chain.Picture, format.RowBytes);
        }
        else
        {
            Log.Error($"{path}: The picture is damaged ({result}).");
            // Covers whatever rows a broken file gave before it failed.
            Chequer(chain.Picture, width);
        }

        chain.FillHalves();
        return chain;
    }

    /// <summary>That part of the picture as a square of plain RGBA, rows from the top down; null when damaged.</summary>
    public static byte[]? Thumbnail(byte[] file, Rect uv, int side)
    {
        using var picture = SKBitmap.Decode(file);
        using var part = new SKBitmap();
        // Texture points count from the bottom and bitmap rows from the top, so the part starts at
        // 1 - YMax: a sprite in the upper half, with YMax 1, starts at row 0.
        if (picture is null || !picture.ExtractSubset(part, SKRectI.Round(SKRect.Create(
            uv.X * picture.Width, (1 - uv.YMax) * picture.Height, uv.Width * picture.Width, uv.Height * picture.Height))))
            return null;

        var format = new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var small = part.Resize(format, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return small?.Bytes;
    }

    public static void Chequer(Span<byte> rgba, int width)
    {
        var pixels = MemoryMarshal.Cast<byte, Rgba>(rgba);
        for (var i = 0; i < pixels.Length; i++)
        {
            // Column and row are counted in squares of 16. With a width of 64, pixel 16 gives 1 +
            // 0 and is dark; pixel 1040, at column 16 of row 16, gives 1 + 1 and is loud.
            var isLoud = (i % width / ChequerSide + i / width / ChequerSide) % 2 == 0;
            pixels[i] = isLoud ? new Rgba(255, 0, 200, 255) : new Rgba(26, 33, 56, 255);
        }
    }

    /// <summary>Writes opaque pixels whose rows run from the top down.</summary>
    public static void Write(string path, ReadOnlySpan<Rgba> pixels, int width, int height)
    {
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        MemoryMarshal.AsBytes(pixels).CopyTo(bitmap.GetPixelSpan());
        using var stream = File.Create(path);
        bitmap.Encode(stream, SKEncodedImageFormat.Png, 100);
    }

    private static void TurnOver(Span<byte> rows, int rowLength)
    {
        var spare = new byte[rowLength];
        // Swaps rows from both ends until they meet; with an odd number the middle one stays.
        for (int top = 0, bottom = rows.Length - rowLength; top < bottom; top += rowLength, bottom -= rowLength)
        {
            rows.Slice(top, rowLength).CopyTo(spare);
            rows.Slice(bottom, rowLength).CopyTo(rows[top..]);
            spare.CopyTo(rows[bottom..]);
        }
    }
}
