namespace Tideward.Battles.Units;

/// <summary>
/// A component that steers a state graph by its parameters. While the graph is off, writes are lost and reads are 0.
/// </summary>
public abstract class BaseFSM : Component
{
    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    public StateMachine? animator { get; protected set; }

    /// <summary>It switches itself on when its unit is set up.</summary>
    public bool IsActiveWhenStarted { get; set; } = true;

    public bool IsActiveAndEnabled => Running is not null;

    private StateMachine? Running => animator is { IsRunning: true } ? animator : null;

    public virtual void SetEnabled(bool value, bool resetToIdle = true)
    {
        if (animator is not null)
            Enabled = animator.Enabled = value;
    }

    public void SetBool(string name, bool value) => Running?.SetBool(name, value);

    public bool GetBool(string name) => Running?.GetBool(name) ?? false;

    public void SetTrigger(string name) => Running?.SetTrigger(name);

    public void ResetTrigger(string name) => Running?.ResetTrigger(name);

    /// <summary>Also reaches a graph that is off.</summary>
    public void SetInt(string name, int value) => animator?.SetInt(name, value);

    protected override void OnCreate() => animator ??= Node.Get<StateMachine>();
}
