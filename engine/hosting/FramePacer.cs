namespace Tideward.Engine.Hosting;

/// <summary>
/// Turns frames of any length into whole steps of the world, so that the frame rate changes nothing that happens.
/// </summary>
public sealed class FramePacer
{
    public const float StepSeconds = 1 / 60f;

    /// <summary>After a stall the game goes on where it was rather than leaping ahead.</summary>
    private const int MostSteps = 6;

    private double owed;

    /// <summary>The steps to take for a frame of that length.</summary>
    public int StepsFor(float seconds)
    {
        // A frame gets its own length, rounded; what is left over counts only once it makes a whole step.
        // So a display near 60 Hz gets one step every frame, and never none and two in turn.
        var steps = Math.Round(seconds / StepSeconds);
        owed += seconds / StepSeconds - steps;
        var late = Math.Truncate(owed);
        owed -= late;
        steps += late;

        Clock.Lose(Math.Max(steps - MostSteps, 0) * StepSeconds);
        return (int)Math.Min(steps, MostSteps);
    }
}
