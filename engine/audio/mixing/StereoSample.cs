using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Tideward.Engine.Audio;

/// <summary>What both speakers do at one moment, in the form in which recordings lie in memory.</summary>
internal readonly record struct StereoSample(short Left, short Right)
{
    public const float Scale = 1f / short.MaxValue;

    public static StereoSample Of(float left, float right) =>
        new((short)(left * short.MaxValue), (short)(right * short.MaxValue));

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
