namespace Tideward.Engine.Values;

/// <summary>A number over time: straight between its keys, constant outside. Written <c>[0,0 0.2,1 1,0]</c>.</summary>
public sealed class Curve(params Vector2[] keys)
{
    /// <summary>X is the time, rising; Y the value.</summary>
    public IReadOnlyList<Vector2> Keys => keys;

    public float Duration => keys.Length == 0 ? 0 : keys[^1].X;

    public float At(float time)
    {
        for (var i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].X)
                return float.Lerp(keys[i - 1].Y, keys[i].Y, Maths.InverseLerp(keys[i - 1].X, keys[i].X, time));
        }

        return keys.Length == 0 ? 0 : keys[^1].Y;
    }

    public static Curve Read(OutlineValue value) => new(value.As<Vector2[]>());
}
