/*
 * Packs colours into four bytes and multiplies them in whole numbers, channel by channel.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Tideward.Engine.Graphics;

/// <summary>A colour in eight bits a channel, as vertices hold it.</summary>
public readonly record struct Rgba(byte R, byte G, byte B, byte A)
{
    public static Rgba White => new(255, 255, 255, 255);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static implicit operator Rgba(Color color)
    {
        // Adding a half makes the later truncation round to nearest: 0.5 becomes 128. Clamping
        // keeps channels outside 0 to 1 from wrapping.
        var scaled = Vector128.Create(color.R, color.G, color.B, color.A) * 255f + Vector128.Create(0.5f);
        var whole = Vector128.ConvertToInt32Native(Vector128.ClampNative(scaled, Vector128<float>.Zero, Vector128.Create(255f)));
        // Gathers bytes 0, 4, 8 and 12, the low byte of each channel.
        var lowBytes = Vector128.Shuffle(whole.AsByte(), Vector128.Create(0x0C080400).AsByte());
        return Unsafe.BitCast<uint, Rgba>(lowBytes.AsUInt32().ToScalar());
    }

    public static Rgba operator *(Rgba a, Rgba b) => new(Scale(a.R, b.R), Scale(a.G, b.G), Scale(a.B, b.B), Scale(a.A, b.A));

    public Color ToColor() => new(R / 255f, G / 255f, B / 255f, A / 255f);

    /// <summary>
    /// Adding 255 lets the shift stand in for dividing by 255: 255 leaves the other factor
    /// unchanged, 0 gives 0.
    /// </summary>
    internal static byte Scale(byte a, byte b) => (byte)((a * b + 255) >> 8);
}
