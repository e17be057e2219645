using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Tideward.Engine.Audio;

/// <summary>What both speakers do at one moment, in the form in which recordings lie in memory.</summary>
internal readonly record struct StereoSample(short Left, short Right)
{
    public const float Scale = 1f / short.MaxValue;

    /// <summary>A frame of a recording that has so many channels. Both speakers share a single one.</summary>
    public static StereoSample At(int frame, ReadOnlySpan<short> samples, int channels) =>
        new(samples[frame * channels], samples[(frame + 1) * channels - 1]);

    /// <summary>What lies between one and the next in memory, still to be multiplied by the <see cref="Scale"/>.</summary>
    public static Vector2 Between(in StereoSample before, float share)
    {
        ref var bytes = ref Unsafe.As<StereoSample, byte>(ref Unsafe.AsRef(in before));
        var both = Vector128.CreateScalarUnsafe(Unsafe.ReadUnaligned<long>(ref bytes)).AsInt16();
        var sides = Vector128.ConvertToSingle(Vector128.WidenLower(both));
        var next = Vector128.Shuffle(sides, Vector128.Create(2, 3, 0, 1));
        return (sides + share * (next - sides)).AsVector2();
    }
}
