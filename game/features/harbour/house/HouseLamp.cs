namespace Tideward.Features.Harbour;

/// <summary>A lamp under the ceiling of a room. It sways a little, as everything does that hangs in a walking house.</summary>
public sealed class HouseLamp : Component
{
    private const float Swing = 5, TurnsASecond = 1.4f;

    /// <summary>How much smaller than its drawing the room is, the edge around the drawing, and the height of the ceiling.</summary>
    private const float Scale = 0.57f;
    private const int Margin = 4, Ceiling = 10;

    [Part(".")] private Box box = null!;
    [Part] private Box cord = null!, shade = null!;

    private float phase;

    /// <param name="room">The size of the room's picture, in whose middle this stands.</param>
    public void Hang(Vector2 room, int fromLeft, int low)
    {
        box.At = new((fromLeft + Margin) * Scale - room.X / 2, room.Y / 2 - (Ceiling + Margin) * Scale);
        cord.Height = (low - Ceiling) * Scale;
        shade.At = new(0, -cord.Height);
        phase = fromLeft;
    }

    protected override void OnStep() =>
        Node.LocalAngles = new(0, 0, Swing * MathF.Sin(Clock.RealTimeWithin(MathF.Tau / TurnsASecond) * TurnsASecond + phase));
}
