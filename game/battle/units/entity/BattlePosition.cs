namespace Tideward.Battles.Units;

/// <summary>Something that stands on the field.</summary>
public interface IPosition
{
    Vector3 Position { get; set; }
}

/// <summary>
/// Where a unit is for the rules. Its picture may stand a little apart, shaken or carried along by an animation.
/// </summary>
public sealed class BattlePosition(IEventDispatcher eventDispatcher) : IPosition, IComponent
{
    public Vector3 Position
    {
        get;
        set
        {
            field = value;
            eventDispatcher.DispatchEvent(UnitEvent.POSITION_CHANGE, value);
        }
    }
}
