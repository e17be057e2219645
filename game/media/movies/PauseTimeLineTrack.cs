namespace Tideward.Media;

/// <summary>The places where a staged scene waits for its dialogue. It is bound to the node of the scene's director.</summary>
public sealed class PauseTimeLineTrack : TimelineTrack;

/// <summary>Pauses the director of its track until the dialogue resumes it.</summary>
public sealed class PauseTimeLineClip : TimelineClip
{
    public override void Begin(Director director, Node? binding) => binding?.Get<Director>()?.Pause();
}
