/*
 * Holds a battle's units in overlapping lists and passes on their deaths. AddUnitToGroup numbers a
 * unit and files it in allUnits, and also under its camp if its model is a normal one. A monster
 * that is listened to reports its death to UnitDieHandler, which drops it from the camp lists and
 * then tells the battle's listeners and its own. The pilots are kept by playerManager, which is
 * started and stepped from here.
 */
namespace Tideward.Battles.Flow;

/// <summary>The register of a battle's units: who is on the field, in which camp, and who has died.</summary>
public sealed partial class UnitManager : Component
{
    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    /// <summary>The fighters of each camp. Traps and obstacles are only in <see cref="allUnits"/>.</summary>
    public readonly Dictionary<Camp, List<BaseUnit>> units =
        Enum.GetValues<Camp>().ToDictionary(camp => camp, _ => new List<BaseUnit>());

    /// <summary>
    /// Death alone does not take a unit out, because UnitDieHandler calls RemoveUnit without the
    /// flag. Whoever loops over this must check isDead.
    /// </summary>
    public readonly List<BaseUnit> allUnits = [];
    public readonly List<MonsterUnit> corpses = [];
    public readonly List<BaseUnit> bosses = [];

    private int unitID = 1;

    /// <summary>
    /// Null until OnCreate, which hands it and the filter the same camp dictionary that is changed
    /// here.
    /// </summary>
    public UnitFinder unitFinder { get; private set; } = null!;
    public UnitFilter unitFilter { get; private set; } = null!;
    public SceneBuffs sceneBuffs => field ??= new(this);
    public PlayerManager playerManager { get; } = new();

    /// <summary>The rivals of a relay.</summary>
    public PVPPlayerManager opponentPlayerManager { get; } = new();
    public DeadExplodManager deadExplodManager { get; } = new();

    public List<PlayerUnit> players => playerManager.PlayerList;

    /// <summary>Whom the player fights: the monsters, or the rivals of a relay.</summary>
    public List<BaseUnit> enemys => units[opponentPlayerManager.PlayerList.Count == 0 ? Camp.Evil : Camp.PVP];
    public int CurrentPlayerCount => units[Camp.Player].Count;
    public int CurrentEnemyCount => enemys.Count;
    public Vector3 StartPosition => Battle.instance.levelController.LevelInfo.PlayerStartPosition;

    /// <summary>
    /// Call it once per unit: a second call would give a new id and a second entry in allUnits,
    /// which has no check for duplicates.
    /// </summary>
    public int AddUnitToGroup(BaseUnit unit)
    {
        unit.Node.SetParent(Node);
        unit.ID = unitID++;
        allUnits.Add(unit);
        if (unit.UnitModelType == UnitModelType.Normal)
            ReAddUnit(unit);
        return unit.ID;
    }

    public void RemoveUnit(BaseUnit unit, bool removeFromAllUnit = false)
    {
        // A unit's camp can differ from its default one, so both lists are tried; removing an
        // absent unit does nothing.
        units[unit.DefaultCamp].Remove(unit);
        units[unit.camp].Remove(unit);
        if (removeFromAllUnit)
            allUnits.Remove(unit);
    }

    public bool Contains(BaseUnit unit) => units[unit.camp].Contains(unit);

    /// <summary>
    /// Looks only in the list of the present camp, so call RemoveUnit before a change of camp, or
    /// the old list may keep the unit too.
    /// </summary>
    public bool ReAddUnit(BaseUnit unit)
    {
        if (Contains(unit))
            return false;
        units[unit.camp].Add(unit);
        return true;
    }

    /// <summary>
    /// Goes by the default camp, unlike IsPlayer, so a monster that has changed sides still counts
    /// as an enemy.
    /// </summary>
    public bool IsEnemy(BaseUnit unit) => Battle.instance.campManager.IsOpponent(unit.DefaultCamp, Camp.Player);

    public bool IsPlayer(BaseUnit unit) => unit.camp == Camp.Player;

    public PlayerUnit? GetPlayerByGirlID(int girlID) => GetGirlById(girlID) is { IsGone: false } pilot ? pilot : null;

    public PlayerUnit? GetGirlById(int GirlId)
    {
        foreach (var pilot in players)
        {
            if (pilot.GirlID == GirlId)
                return pilot;
        }

        return null;
    }

    public PlayerUnit? GetStoryGirlById(int GirlId) => players.Find(pilot => pilot.storyGirlIndex == GirlId);

    public void KillAllMonsters()
    {
        // Loops over a copy, since UnitDieHandler removes the dead from these lists and a list
        // must not change while it is enumerated.
        foreach (var unit in Battle.instance.campManager.GetOpponentCamps(Camp.Player).SelectMany(camp => units[camp]).ToList())
        {
            if (unit is not UnitObstacle)
                unit.DieCompel(null, true, false);
        }
    }

    public void RemoveCorpse(int monsterID)
    {
        foreach (var corpse in corpses.FindAll(corpse => corpse.monsterID == monsterID))
        {
            corpses.Remove(corpse);
            corpse.RemoveModel();
        }
    }

    /// <summary>A new monster takes over another's id, drops and places in all lists.</summary>
    public void ReplaceMonster(MonsterUnit target, MonsterUnit replacer)
    {
        Battle.instance.levelController.ReplaceUnit(target, replacer);
        replacer.dropItemDatas = target.dropItemDatas;
        StopListening(target);
        TakePlace(units[target.DefaultCamp]);
        TakePlace(allUnits);
        replacer.ID = target.ID;
        if (target.BattleTime.GetTimescale(false) == 0)
            target.BattleTime.SetTimescale(1);

        void TakePlace(List<BaseUnit> list)
        {
            if (!list.Contains(target))
                return;
            // Comes before the index is looked up, as it can shift the target: [replacer, A,
            // target] becomes [A, target], the index is 1, and the result is [A, replacer].
            list.Remove(replacer);
            list[list.IndexOf(target)] = replacer;
        }
    }

    protected override void OnCreate()
    {
        unitFinder = new UnitFinder(units);
        unitFilter = new UnitFilter(units);
    }

    protected override void OnStart() => playerManager.Init();

    protected override void OnStep() => playerManager.Update();

    private void Listen(MonsterUnit monster)
    {
        monster.eventDispatcher.AddListener(UnitEvent.DIE, UnitDieHandler);
        monster.eventDispatcher.AddListener(UnitEvent.GET_HURT, UnitGetHurtHandler);
    }

    private void StopListening(BaseUnit monster)
    {
        monster.eventDispatcher.RemoveListener(UnitEvent.DIE, UnitDieHandler);
        monster.eventDispatcher.RemoveListener(UnitEvent.GET_HURT, UnitGetHurtHandler);
    }

    private void UnitDieHandler(UnitEvent unitEvent)
    {
        var unit = unitEvent.triggerUnit!;
        StopListening(unit);
        // A dead pilot stays in its camp's list unless it was summoned.
        if (IsEnemy(unit) || unit.Summoner is not null)
            RemoveUnit(unit);
        // Follows the removal, so when one of three monsters dies, a listener reads a
        // CurrentEnemyCount of 2.
        AnnounceDeath(unitEvent);
    }

    private void AnnounceDeath(UnitEvent unitEvent)
    {
        BattleEvent.Send(Battle.instance.eventDispatcher, BattleEvent.UNIT_DIE, unitEvent.triggerUnit);
        BattleEvent.Send(eventDispatcher, BattleEvent.UNIT_DIE, unitEvent.triggerUnit);
    }

    /// <summary>The boss bar shows the boss whom the player is hitting.</summary>
    private void UnitGetHurtHandler(UnitEvent unitEvent)
    {
        // A hit without an attacker, or from a pilot other than the current one, leaves the bar as
        // it is.
        if (unitEvent is { unit: { } attacker, triggerUnit: MonsterUnit { monsterData.MonsterType: MonsterType.BOSS } boss }
            && attacker == playerManager.currentPlayer)
            Battle.instance.battleUI.SetBossHP(boss);
    }
}
