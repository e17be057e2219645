/*
 * Each triggering event stamps the time and raises the count by one, and the step drops it to zero
 * once resetTime has passed without another.
 */
namespace Tideward.Battles.Units;

/// <summary>Counts a unit's hits in a row. A unit has it only where its template adds it.</summary>
public sealed class ComboManager : BaseUnitController
{
    public float resetTime = 5;
    public EventName<UnitEvent> triggerEventName = UnitEvent.HURT_ENEMY;
    public EventName<UnitEvent> eventName = UnitEvent.COMBO_INCREASE;
    public EventName<UnitEvent> resetEventName = UnitEvent.COMBO_RESET;

    private float lastHitAt;

    public int count { get; private set; }

    public override void OnUnitStart() => unit.eventDispatcher.AddListener(triggerEventName, _ =>
    {
        lastHitAt = Battle.Time;
        Announce(eventName, count + 1);
    });

    protected override void OnStep()
    {
        // Without the test of the count, an idle unit would announce a reset on every step.
        if (count > 0 && Battle.Time - lastHitAt >= resetTime)
            Announce(resetEventName, 0);
    }

    private void Announce(EventName<UnitEvent> type, int reached)
    {
        using var combo = UnitEvent.Take(type, unit);
        // The count is stored before sending, so a listener that reads it sees the new value.
        combo.Int = count = reached;
        combo.Send();
    }
}
