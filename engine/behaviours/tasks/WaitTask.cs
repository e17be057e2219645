namespace Tideward.Engine.Behaviours;

/// <summary>Succeeds after some seconds of game time. The time for which its tree is paused does not count.</summary>
public class WaitTask : TreeTask
{
    private double end;

    public Shared<float> Seconds { get; set; } = 1;

    /// <summary>When this is more than <see cref="Seconds"/>, each wait is a random time between the two.</summary>
    public Shared<float> UpTo { get; set; } = 0;

    protected override void OnStart() =>
        end = Clock.ExactTime + (UpTo.Value > Seconds.Value ? Rng.Range(Seconds.Value, UpTo.Value) : Seconds.Value);

    protected override TreeStatus OnTick() => Clock.ExactTime >= end ? TreeStatus.Success : TreeStatus.Running;

    protected override void OnPause(bool paused) => end += paused ? -Clock.ExactTime : Clock.ExactTime;
}
