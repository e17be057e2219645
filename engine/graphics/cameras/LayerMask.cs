namespace Tideward.Engine.Graphics;

/// <summary>A set of layers, one bit each. Content writes it by names: <c>UI</c>, <c>[All -UI -Hidden]</c>.</summary>
public readonly record struct LayerMask(int Bits)
{
    public static implicit operator int(LayerMask mask) => mask.Bits;

    public static implicit operator LayerMask(int bits) => new(bits);

    public static LayerMask Read(OutlineValue value) => value.As<string[]>().Aggregate(0, (bits, name) => name switch
    {
        nameof(Layers.All) => Layers.All,
        ['-', .. var left] => bits & ~Layers.Mask(left),
        _ => bits | Layers.Mask(name),
    });

    public bool Has(int layer) => (Bits & 1 << layer) != 0;
}
