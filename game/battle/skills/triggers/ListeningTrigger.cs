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
        heard.AddListener(eventName, Hear);
    }

    protected override void OnDisable() => heard?.RemoveListener(eventName, Hear);
}
