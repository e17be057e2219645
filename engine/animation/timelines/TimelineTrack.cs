namespace Tideward.Engine.Animation;

/// <summary>One line of a staged scene: clips in the order of their starts, and the node that they act on.</summary>
public class TimelineTrack
{
    public Node? Binding { get; set; }
    public TimelineClip[] Clips { get; set; } = [];
}

/// <summary>Something that happens on a track, with the settings that the content gives it.</summary>
public abstract class TimelineClip
{
    /// <summary>Seconds into the scene.</summary>
    public float Start { get; set; }
    public float Length { get; set; }

    /// <summary>Called once in each run, when the scene reaches the clip or begins within it.</summary>
    public abstract void Begin(Director director, Node? binding);
}

/// <summary>Plays a state of the machine on the track's node, which then rests whenever the scene does.</summary>
public sealed class StateClip : TimelineClip
{
    public string State { get; set; } = "";

    public override void Begin(Director director, Node? binding) => binding?.Get<StateMachine>()?.Play(State);
}
