using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tideward.Engine.Graphics;

/// <summary>
/// A picture, mostly followed by its halves down to one pixel, outside the garbage collector's heap. Halving on a worker thread
/// keeps that work out of the driver, which without a graphics card would do it while the frame waits.
/// </summary>
internal sealed unsafe class MipChain : IDisposable
{
    // The C library returns only blocks this large to the system when they are freed. Pages never touched cost nothing.
    private const long SmallestBlock = 33 << 20;

    private const int SliceBytes = 1 << 20;

    private readonly int width;
    private readonly int height;

    /// <summary>Whole rows of one level, from the bottom up.</summary>
    public readonly record struct Slice(int Level, int Width, int FirstRow, int Rows, nint Pixels)
    {
        public int Bytes => Width * Rows * sizeof(uint);
    }

    public MipChain(int width, int height, bool hasHalves)
    {
        (this.width, this.height) = (width, height);
        Levels = hasHalves ? BitOperations.Log2((uint)Math.Max(width, height)) + 1 : 1;
        var pixels = Enumerable.Range(0, Levels).Sum(level => (long)Side(width, level) * Side(height, level));
        First = (uint*)NativeMemory.Alloc((nuint)Math.Max(pixels * sizeof(uint), SmallestBlock));
    }

    public uint* First { get; }
    public int Levels { get; }

    /// <summary>
    /// It holds nothing but white shapes, such as icons. Multiplied by its alpha, each of their pixels is the same byte four times.
    /// </summary>
    public bool IsWhite { get; private set; }

    /// <summary>The picture at its full size.</summary>
    public Span<byte> Picture => new(First, width * height * sizeof(uint));

    public void FillHalves()
    {
        IsWhite = HasOnlyWhite();
        var source = First;
        for (var level = 0; level < Levels - 1; level++)
        {
            var sourceWidth = Side(width, level);
            var sourceHeight = Side(height, level);
            var target = source + sourceWidth * sourceHeight;
            Halve(source, sourceWidth, sourceHeight, target);
            source = target;
        }
    }

    /// <summary>All that is to be sent to the card, in parts that each take well under a frame.</summary>
    public IEnumerable<Slice> Slices()
    {
        var next = Start;
        for (var level = 0; level < Levels; level++)
        {
            var (levelWidth, levelHeight) = (Side(width, level), Side(height, level));
            var most = Math.Max(SliceBytes / (levelWidth * sizeof(uint)), 1);
            for (var row = 0; row < levelHeight; row += most)
            {
                var slice = new Slice(level, levelWidth, row, Math.Min(most, levelHeight - row), next);
                yield return slice;
                next += slice.Bytes;
            }
        }
    }

    public void Dispose() => NativeMemory.Free(First);

    private nint Start => (nint)First;

    private bool HasOnlyWhite()
    {
        for (var pixel = First; pixel < First + width * height; pixel++)
        {
            if (*pixel != (*pixel & 0xFF) * 0x01010101)
                return false;
        }

        return true;
    }

    private static int Side(int full, int level) => Math.Max(full >> level, 1);

    // An odd side loses its spare pixel in the middle, so that nothing in an atlas shifts by more than half a pixel.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Halve(uint* source, int width, int height, uint* target)
    {
        const uint EveryOtherByte = 0x00FF00FF;
        const uint Rounding = 0x00020002;
        var halfWidth = Side(width, 1);
        var halfHeight = Side(height, 1);
        var right = width > 1 ? 1 : 0;
        var above = height > 1 ? width : 0;
        for (var y = 0; y < halfHeight; y++)
        {
            var row = source + (y * 2 + (y * 2 >= halfHeight ? height & 1 : 0)) * width;
            for (var x = 0; x < halfWidth; x++)
            {
                var at = row + x * 2 + (x * 2 >= halfWidth ? width & 1 : 0);
                var a = at[0];
                var b = at[right];
                var c = at[above];
                var d = at[above + right];
                var even = (a & EveryOtherByte) + (b & EveryOtherByte) + (c & EveryOtherByte) + (d & EveryOtherByte);
                var odd = (a >> 8 & EveryOtherByte) + (b >> 8 & EveryOtherByte)
                    + (c >> 8 & EveryOtherByte) + (d >> 8 & EveryOtherByte);
                *target++ = (even + Rounding) >> 2 & EveryOtherByte | ((odd + Rounding) >> 2 & EveryOtherByte) << 8;
            }
        }
    }
}
