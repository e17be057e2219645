/*
 * Names the battle-wide announcements and carries the unit concerned to the listeners. For names
 * typed with BattleEvent, Send takes a record from the pool, fills it, dispatches it and gives it
 * back; the untyped names carry no such record. A listener reads what it needs during the call.
 */
namespace Tideward.Battles.Flow;

/// <summary>
/// The names of what is announced battle-wide, and the pooled record of those that concern a unit. Do not keep it.
/// </summary>
public sealed class BattleEvent : GameEvent
{
    public static readonly EventName BATTLE_READY = new("battleReady");
    public static readonly EventName BATTLE_START = new("battleStart");
    public static readonly EventName<BattleEvent> CREATE_MONSTER = new("createMonster");
    public static readonly EventName CREATE_MONSTER_WAVE = new("createMonsterWave");
    public static readonly EventName CREATE_MONSTER_WAVE_OVER = new("createMonsterWaveOver");
    public static readonly EventName CREATE_MONSTER_GROUP = new("createMonsterGroup");
    public static readonly EventName CREATE_MONSTER_GROUP_OVER = new("createMonsterGroupOver");
    public static readonly EventName<BattleEvent> CREATE_PLAYERS = new("createPlayers");
    public static readonly EventName<BattleEvent> CREATE_PVP_PLAYERS = new("createPVPPlayers");
    public static readonly EventName<BattleEvent> UNIT_DIE = new("unitDie");
    public static readonly EventName<BattleEvent> UNIT_REVIVE = new("unitRevive");

    /// <summary>
    /// Null when the sender passes no unit.
    /// </summary>
    public BaseUnit? triggerUnit;

    public static void Send(IEventDispatcher bus, EventName<BattleEvent> type, BaseUnit? unit = null)
    {
        var record = BattleInstancePool.Spawn<BattleEvent>().Init(type);
        record.triggerUnit = unit;
        bus.DispatchEvent(type, record);
        // Only now may the record be reused, so a listener that calls Send during the dispatch
        // gets another one.
        BattleInstancePool.Despawn(record);
    }

    public new BattleEvent Init(string type) => (BattleEvent)base.Init(type);

    public override void Reset()
    {
        base.Reset();
        // A record waiting in the pool must not keep a unit alive.
        triggerUnit = null;
    }
}
