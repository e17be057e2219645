namespace Tideward.Core;

/// <summary>A <see cref="LimitedValue"/> as tables store it; the stored number may lie outside its limits.</summary>
[Serializable]
public class LimitedValueData(float value, float min, float max)
{
    public float value = value;
    public float min = min;
    public float max = max;

    public LimitedValueData() : this(0, 0, 100000)
    {
    }

    public LimitedValue limitedValue => new(value, min, max);
}
