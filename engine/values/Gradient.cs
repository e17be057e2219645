namespace Tideward.Engine.Values;

/// <summary>
/// A colour over 0..1: straight between its keys, constant outside.
/// Written <c>[#FFFFFF #FF5B4500]</c> for evenly spread keys, or <c>[0,#FFFFFF 0.2,#FF5B45]</c>.
/// </summary>
public sealed class Gradient(params (float Time, Color Color)[] keys)
{
    public Color At(float time)
    {
        for (var i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time)
                return Color.Lerp(keys[i - 1].Color, keys[i].Color, Maths.InverseLerp(keys[i - 1].Time, keys[i].Time, time));
        }

        return keys.Length == 0 ? Color.White : keys[^1].Color;
    }

    public static Gradient Read(OutlineValue value)
    {
        var items = value.Kind == ValueKind.List ? value.Items : [value];
        return new Gradient([.. items.Select((item, i) => item.Items is [var time, var color]
            ? (time.As<float>(), color.As<Color>())
            : (i / MathF.Max(items.Count - 1, 1), item.As<Color>()))]);
    }
}
