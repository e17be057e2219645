namespace Tideward.Battles.Units;

/// <summary>Keeps its node where a unit is for the rules, without the shakes and shifts of the unit's picture.</summary>
public sealed class BattlePositionFollower : Component
{
    private IEventDispatcher? dispatcher;

    public void Init(IEventDispatcher unitEvents)
    {
        Remove();
        dispatcher = unitEvents;
        dispatcher.AddListener(UnitEvent.POSITION_CHANGE, Follow);
    }

    public void Remove()
    {
        dispatcher?.RemoveListener(UnitEvent.POSITION_CHANGE, Follow);
        dispatcher = null;
    }

    protected override void OnDestroy() => Remove();

    private void Follow(Vector3 position) => Node.Position = position;
}
