/*
 * Clamps a float whenever the number or one of its limits is set. The constructor and all three
 * setters end in the setter of value, which does the clamping.
 */
namespace Tideward.Core;

/// <summary>A number that stays between two limits. <c>==</c> compares the numbers alone, <c>Equals</c> the limits too.</summary>
public struct LimitedValue
{
    private float _value;
    private float _min;
    private float _max;

    public LimitedValue(float value, float min, float max)
    {
        // The limits come first because the setter below clamps against them.
        _min = min;
        _max = max;
        this.value = value;
    }

    public float value
    {
        readonly get => _value;
        set => _value = value < _min ? _min : Math.Min(value, _max);
    }

    public float min
    {
        readonly get => _min;
        set => this = new LimitedValue(_value, value, _max);
    }

    public float max
    {
        readonly get => _max;
        // Clamps the number anew and forgets the old one: 80 within 0 to 100 becomes 50 when max
        // is set to 50, and stays 50 when max returns to 100.
        set => this = new LimitedValue(_value, _min, value);
    }

    /// <summary>
    /// Assigning a plain float to a variable of this type also replaces its limits; set value to
    /// keep them.
    /// </summary>
    public static implicit operator LimitedValue(float number) => new(number, float.MinValue, float.MaxValue);
    public static implicit operator float(LimitedValue limited) => limited._value;
    public static bool operator ==(LimitedValue a, LimitedValue b) => a._value == b._value;
    public static bool operator !=(LimitedValue a, LimitedValue b) => a._value != b._value;

    public override readonly bool Equals(object? other) =>
        other is LimitedValue limited && (_value, _min, _max) == (limited._value, limited._min, limited._max);

    public override readonly int GetHashCode() => HashCode.Combine(_value, _min, _max);
}
