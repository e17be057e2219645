namespace Tideward.Engine.Animation;

/// <summary>
/// Code and settings that a graph attaches to a state with a "+Class member=value" line. Every machine has its own copy.
/// A state is always left before the next is entered.
/// </summary>
public abstract class StateBehaviour
{
    /// <param name="machine">The machine that runs the graph.</param>
    /// <param name="state">The state entered.</param>
    /// <param name="fade">Seconds of the transition that led here; 0 after a jump.</param>
    public virtual void OnEnter(StateMachine machine, StateInfo state, float fade)
    {
    }

    public virtual void OnUpdate(StateMachine machine, StateInfo state)
    {
    }

    public virtual void OnExit(StateMachine machine, StateInfo state)
    {
    }
}
