namespace Tideward.Battles.Weapons;

/// <summary>A piece enters or leaves a state. It is pooled: do not keep it.</summary>
public sealed class EquipStateEvent : GameEvent
{
    public static readonly EventName<EquipStateEvent> ENTER_STATE = new("enterState");
    public static readonly EventName<EquipStateEvent> EXIT_STATE = new("exitState");

    public EquipStates state;
    public BaseEquipFSM FSM = null!;

    public EquipStateEvent Init(string type, BaseEquipFSM fsm, EquipStates state)
    {
        Type = type;
        FSM = fsm;
        this.state = state;
        return this;
    }

    public override void Reset()
    {
        base.Reset();
        FSM = null!;
    }
}
