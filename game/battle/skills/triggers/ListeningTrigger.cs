namespace Tideward.Battles.Skills;

/// <summary>A trigger that hears one event while it is switched on: its owner's, unless it names another source.</summary>
public abstract class ListeningTrigger<TEvent>(EventName<TEvent> eventName) : AbstractUnitTrigger
{
    // Kept, because the battle may be gone by the time the trigger signs off.
    private IEventDispatcher? heard;

    protected EventName<TEvent> EventName => eventName;

    protected virtual IEventDispatcher Source => UnitDispatcher;

    protected abstract void Hear(TEvent news);

    protected override void OnEnable()
    {
        heard = Source;
        Listen(true);
    }

    protected override void OnDisable() => Listen(false);

    /// <summary>Begins and ends all listening. A trigger that hears more than one event adds the others here.</summary>
    protected virtual void Listen(bool on) => Listen(eventName, Hear, on);

    protected void Listen<T>(EventName<T> name, Action<T> hear, bool on)
    {
        if (on)
            heard!.AddListener(name, hear);
        else
            heard?.RemoveListener(name, hear);
    }
}
