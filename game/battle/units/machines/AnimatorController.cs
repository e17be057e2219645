namespace Tideward.Battles.Units;

/// <summary>A piece's state graph as the game sees it: the state that it is in, and the parameters that move it on.</summary>
public interface IAnimator
{
    event Action<IAnimator>? OnStateEnter;

    event Action<IAnimator>? OnStateUpdate;

    event Action<IAnimator>? OnStateExit;

    /// <summary>Of the state that was entered last.</summary>
    AnimatorStateData StateData { get; }

    UnitControlData UnitControl { get; }

    string State { get; }

    void SetBool(string name, bool value);

    void SetTrigger(string name);
}

/// <summary>Passes on what the states of a piece's graph report to those who play and obey them.</summary>
public sealed class AnimatorController : Component, IAnimator
{
    private StateMachine? animator;

    public event Action<IAnimator>? OnStateEnter;
    public event Action<IAnimator>? OnStateUpdate;
    public event Action<IAnimator>? OnStateExit;

    public AnimatorStateData StateData { get; private set; } = new();

    public UnitControlData UnitControl => StateData.controlData;

    public string State => StateData.name;

    public AnimatorController Initialize(StateMachine machine)
    {
        animator = machine;
        return this;
    }

    /// <summary>The end of the last state is forgotten first, or the new one would end at once.</summary>
    public void StateEnter(AnimatorStateData stateData)
    {
        animator?.ResetTrigger("PlayEnd");
        SetBool("IsPlayEnd", false);
        StateData = stateData;
        OnStateEnter?.Invoke(this);
    }

    public void StateUpdate() => OnStateUpdate?.Invoke(this);

    public void StateExit() => OnStateExit?.Invoke(this);

    public void SetBool(string name, bool value) => animator?.SetBool(name, value);

    public void SetTrigger(string name) => animator?.SetTrigger(name);
}
