namespace Tideward.Battles.Units;

/// <summary>
/// A component on or below a unit that hears of its start. All hear the first message before any hears the second.
/// </summary>
public interface IUnitStartListener
{
    void OnUnitInited() { }

    void OnUnitStart() { }
}

/// <summary>The base of the managers that live beside a unit on its node.</summary>
public abstract class BaseUnitController : Component, IComponent, IUnitStartListener
{
    public BaseUnit unit
    {
        get => field ??= Node.Get<BaseUnit>()!;
        private set;
    }

    public void Init(BaseUnit owner) => unit = owner;

    public virtual void OnUnitInited() { }

    public virtual void OnUnitStart() { }
}
