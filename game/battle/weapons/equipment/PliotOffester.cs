namespace Tideward.Battles.Weapons;

/// <summary>
/// Draws a pilot's figure, its first child, nearer and smaller, so that she fits a cockpit that is seen from close by.
/// </summary>
public sealed class PliotOffester : Component
{
    /// <summary>The height of the lowest seat, and how much higher the highest is.</summary>
    private const float LowestSeat = 2.977886f, SeatSpan = 0.634753f;

    private const float Forward = 0.11843f;
    private const float ShrinkByDistance = 0.04f;

    /// <summary>1 while she waits in front of the mecha, 0 once she sits; a jump runs through what lies between.</summary>
    public float Scale
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public void Refresh()
    {
        if (Node.Children is not [var content, ..])
            return;

        var seat = Maths.Clamp01((Node.LocalPosition.Y - LowestSeat) / SeatSpan);
        var rise = Maths.Lerp(0.8f, 0.27f, seat) / 20;
        var distance = Maths.Lerp(6.5f, 4.5f, seat) * Scale;
        content.LocalPosition = new Vector3(Forward, rise, -1) * distance;
        content.LocalScale = new Vector3(1 - ShrinkByDistance * distance);
    }
}
