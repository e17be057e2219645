namespace Tideward.Engine.Behaviours;

/// <summary>Holds once after the named event was sent into the tree.</summary>
public sealed class ReceivedTask : ConditionTask
{
    private bool received;

    public string Event { get; set; } = "";

    protected override void OnWake() => Runner.Listen(Event, _ => received = true);

    protected override bool Holds()
    {
        var holds = received;
        received = false;
        return holds;
    }
}
