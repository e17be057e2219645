namespace Tideward.Features.Recruiting;

public enum SeatState
{
    Taken,
    Free,
    Closed,
}

/// <summary>A window of the ferry: lit, with somebody behind it; dark and free; or closed.</summary>
public sealed class FerrySeat : Component
{
    [Part(".")] public Button button = null!;
    [Part(".")] private StateMachine motion = null!;
    [Part] private Node lit = null!, plus = null!, padlock = null!;

    public void Show(SeatState state)
    {
        if (state == SeatState.Taken && !lit.Active)
            motion.Play("Light");
        lit.Active = state == SeatState.Taken;
        plus.Active = state == SeatState.Free;
        padlock.Active = state == SeatState.Closed;
    }
}
