namespace Tideward.Features.Harbour;

/// <summary>A leg of the house. It bends at the knee, so that its foot stands where it should.</summary>
public sealed class HouseLeg : Component
{
    private const float Thigh = 57.6f, Shin = 55.3f;
    private const float DegreesInRadian = 180 / MathF.PI;

    /// <summary>Where the foot stands at rest, from the hip.</summary>
    private static readonly Vector2 Rest = new(3, -98);

    [Part] private Image thigh = null!, shin = null!, foot = null!;

    public Color Tint
    {
        set => thigh.Color = shin.Color = foot.Color = value;
    }

    /// <param name="shift">How far the foot is from where it rests.</param>
    public void Stand(Vector2 shift)
    {
        var ankle = Rest + shift;
        var reach = MathF.Min(ankle.Length(), Thigh + Shin);
        var bend = MathF.Acos(Math.Clamp((Thigh * Thigh + reach * reach - Shin * Shin) / (2 * Thigh * reach), -1, 1));
        var turn = MathF.Atan2(ankle.Y, ankle.X) - bend;
        var knee = Thigh * new Vector2(MathF.Cos(turn), MathF.Sin(turn));
        Hang(thigh, default, knee);
        Hang(shin, knee, ankle);
        foot.Box.At = ankle;
    }

    protected override void OnCreate() => Stand(default);

    /// <summary>Its drawing hangs straight down.</summary>
    private static void Hang(Image part, Vector2 from, Vector2 to)
    {
        part.Box.At = from;
        part.Node.LocalAngles = new(0, 0, MathF.Atan2(to.Y - from.Y, to.X - from.X) * DegreesInRadian + 90);
    }
}
