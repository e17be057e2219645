namespace Tideward.Battles.Flow;

/// <summary>
/// The names of what is announced battle-wide, and the pooled record of those that concern a unit. Do not keep it.
/// </summary>
public sealed class BattleEvent : GameEvent
{
    public const string BATTLE_READY = "battleReady";
    public const string BATTLE_START = "battleStart";
    public const string CREATE_MONSTER = "createMonster";
    public const string CREATE_MONSTER_WAVE = "createMonsterWave";
    public const string CREATE_MONSTER_WAVE_OVER = "createMonsterWaveOver";
    public const string CREATE_MONSTER_GROUP = "createMonsterGroup";
    public const string CREATE_MONSTER_GROUP_OVER = "createMonsterGroupOver";
    public const string CREATE_PLAYERS = "createPlayers";
    public const string CREATE_PVP_PLAYERS = "createPVPPlayers";
    public const string UNIT_DIE = "unitDie";
    public const string UNIT_REVIVE = "unitRevive";

    public BaseUnit? triggerUnit;

    public static void Send(IEventDispatcher bus, string type, BaseUnit? unit = null)
    {
        var record = BattleInstancePool.Spawn<BattleEvent>().Init(type);
        record.triggerUnit = unit;
        bus.DispatchEvent(type, record);
        BattleInstancePool.Despawn(record);
    }

    public new BattleEvent Init(string type) => (BattleEvent)base.Init(type);

    public override void Reset()
    {
        base.Reset();
        triggerUnit = null;
    }
}
