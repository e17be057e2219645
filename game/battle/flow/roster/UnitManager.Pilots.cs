/*
 * Turns line-up records into units on the field. CreateNextGroupGirls runs CreateGroup, which
 * takes the next group, builds its pilots side by side through Build and CreateGirl, hands the
 * squad to the player manager and then releases it. CreateOpponents uses CreateGirl too, but one
 * pilot after another. New pilots are held back under two keys, this manager and CreatingKey, and
 * each hold has to be released with its own key.
 */
namespace Tideward.Battles.Flow;

// Makes the pilots' units, a group at a time: the first when the script says so, a further one when the last has fallen.
public sealed partial class UnitManager
{
    private const string CreatingKey = "GirlCreating";
    private const float Endless = 100000000;
    private const float RelayMargin = 10;
    private const float RelayRush = 20;
    private const float RelaySeconds = 2;

    /// <summary>A pilot whose mecha has not arrived by then is left behind.</summary>
    private const float PatienceSeconds = 10;

    /// <summary>
    /// Counts groups taken in a battle of several groups; it stays 0 in a battle with one.
    /// </summary>
    private int groupsSent;

    public void CreateNextGroupGirls(Action? callBack = null) => Run(CreateGroup(callBack));

    /// <summary>
    /// Each call in a battle of several groups moves on to the next, so call it once per group.
    /// Past the last group the result is empty.
    /// </summary>
    public GirlCreation[] GetNextGroupGirlCreationList()
    {
        var groups = GetGirlCreationList().GroupBy(creation => creation.group).OrderBy(group => group.Key);
        return [.. groups.ElementAtOrDefault(IsMultiGroupBattle ? groupsSent++ : 0)?.Take(DataCenter.TeamPlaces) ?? []];
    }

    public IEnumerator<Wait> CreateGirl<T>(GirlCreation creation, Vector3 position, Action<T> playerAct)
        where T : PlayerUnit, new()
    {
        BattlePreloadManager.PreloadStance(creation);
        var node = new Node("Player", Node);
        node.Add(new BoxShape { IsTrigger = true, Center = new(0, 3.3f, 0), Size = new(5.5f, 6.6f, 5) });
        yield return Wait.Frame;

        // The unit joins the roster before its mecha is loaded, which is why a failed load has to
        // remove it again.
        var unit = node.Add<T>();
        unit.girlCreation = creation;
        unit.DefaultCamp = creation.camp;
        unit.moveManager.Position = position;
        unit.propertys.groupType = UnitGroupType.Blue;
        AddUnitToGroup(unit);
        var isEquipped = false;
        var deadline = Battle.Time + PatienceSeconds;
        unit.playerEquipManager.LoadEquips(creation, () => isEquipped = true);
        // The flag is set by the callback of LoadEquips, and this wait also ends at the deadline,
        // so the flag is checked again below.
        yield return Wait.Until(() => isEquipped || Battle.Time > deadline);
        if (!isEquipped)
        {
            Game.battleLogger.Error($"The mecha of pilot {creation.girlID} could not be built.");
            RemoveUnit(unit, removeFromAllUnit: true);
            node.Destroy();
            // playerAct is not called for a pilot left behind; callers notice her only by her
            // absence.
            yield break;
        }

        // Blocked under this manager, the key that RushIn and Restrain release.
        unit.aiManager.DisableAI(this, true);
        unit.Show();
        unit.eventDispatcher.AddListener(UnitEvent.DIE, AnnounceDeath);
        playerAct(unit);
    }

    /// <summary>Builds a squad that fights the player's one pilot at a time.</summary>
    public IEnumerator<Wait> CreateOpponents(IEnumerable<GirlCreation> creations, StartPositionCreator formation)
    {
        var squad = new List<PlayerUnit>();
        foreach (var creation in creations)
        {
            // Set before CreateGirl, which copies the camp to the unit.
            creation.camp = Camp.PVP;
            var place = formation.GetStartPositionByGirlID(creation.UniqueIndex);
            // Waiting for each in turn keeps the squad in the order of the records; a pilot who
            // fails leaves no gap.
            yield return Wait.For(CreateGirl<PVPPlayerUnit>(creation, place, squad.Add));
        }

        opponentPlayerManager.Init([.. squad], formation);
        BattleEvent.Send(eventDispatcher, BattleEvent.CREATE_PVP_PLAYERS, opponentPlayerManager.currentPlayer);
    }

    private static void ResetPlayerData(PlayerUnit player, ProtoGirlBattleStatus status)
    {
        player.powerManager.maxPower = Endless;
        player.powerManager.power = Endless;
        player.rageManager.maxRage = Endless;
        player.rageManager.rage = Endless;
        // Status values are percentages: an Hp of 40 starts the pilot at 0.4 of her health, and
        // Power is scaled in the same way below.
        player.ResetHpData(1, status.Hp / 100f);
        player.IsAutobot = true;
        player.skillManager.ActiveSkill?.PowerRatio = status.Power / 100f;
    }

    private IEnumerator<Wait> CreateGroup(Action? callBack)
    {
        var creations = GetNextGroupGirlCreationList();
        // Relies on the line above having counted this group: the first leaves the counter at 1
        // and uses the script's start, the second makes it 2 and enters by the camera's edge.
        var start = groupsSent > 1 ? StartPosition with { X = Battle.GetCameraViewX().X + RelayMargin } : StartPosition;
        var formation = new StartPositionCreator(creations, start with { Y = Battle.groundY });
        var squad = new PlayerUnit?[DataCenter.TeamPlaces];
        // ToList starts all the routines at once. Without it each would start only after the wait
        // for the one before.
        foreach (var building in creations.Select((creation, place) => Build(creation, place, formation, squad)).ToList())
            yield return Wait.For(building);
        // A pilot who was not built counts as fallen, so that IsAllPlayerDead can become true; one
        // already marked stays so.
        foreach (var (place, creation) in creations.Index())
            creation.isDead |= squad[place] is null;

        var pilots = squad.OfType<PlayerUnit>().ToList();
        if (pilots.Count == 0)
        {
            // When nobody could be built, the next group is tried with the same callback. An empty
            // group means there are none left, which ends the chain and fails the level without
            // calling back.
            if (groupsSent > 0 && creations.Length > 0 && !IsAllPlayerDead())
                CreateNextGroupGirls(callBack);
            else
                Battle.instance.levelController.CallFailFunc();
            yield break;
        }

        // The squad is passed with its gaps, so the index still tells the place.
        playerManager.Init(squad, formation);
        playerManager.mode = (GroupActionMode)BattleUI.groupMode;
        BattleEvent.Send(eventDispatcher, BattleEvent.CREATE_PLAYERS);
        // Only a group that joins a level already running makes an entrance.
        if (Battle.instance.levelController.levelStatus == LevelStatus.Running)
            yield return Wait.For(RushIn(pilots));
        // Released together, so that nobody acts or can be hurt while others are still being built
        // or rushing in.
        foreach (var pilot in pilots)
        {
            pilot.stateManager.RemoveStateFlag(UnitStates.Invincible, CreatingKey);
            pilot.aiManager.RemoveDisable(CreatingKey);
        }

        callBack?.Invoke();
    }

    private Routine? Build(GirlCreation creation, int place, StartPositionCreator formation, PlayerUnit?[] squad)
    {
        var status = Battle.instance.sortie.Squads.StateOf(creation.UniqueIndex);
        // A pilot without health is not built; her place stays null, and CreateGroup marks her as
        // fallen.
        if (status.Hp <= 0)
            return null;
        // The callback runs at the end of CreateGirl, once the mecha is in place, and fills the
        // slot that CreateGroup checks.
        return Run(CreateGirl<PlayerUnit>(creation, formation.GetStartPositionByGirlID(creation.UniqueIndex), pilot =>
        {
            squad[place] = pilot;
            pilot.placeType = (UnitPlaceType)place;
            pilot.DestroyOnDead = IsMultiGroupBattle;
            ResetPlayerData(pilot, status);
            sceneBuffs.AddSceneBuffsToUnit(pilot, isPlayer: true);
            pilot.stateManager.AddStateFlag(UnitStates.Invincible, CreatingKey);
            pilot.aiManager.DisableAI(CreatingKey, true);
        }));
    }

    private IEnumerator<Wait> RushIn(List<PlayerUnit> pilots)
    {
        pilots.ForEach(pilot => pilot.PlayStartMovie(Vector3.UnitX * RelayRush));
        yield return Wait.Seconds(RelaySeconds);
        foreach (var pilot in pilots)
        {
            pilot.RemoveStartMovie();
            // Lifts the block set by CreateGirl; the one under CreatingKey remains until
            // CreateGroup removes it.
            pilot.aiManager.RemoveDisable(this);
        }
    }
}
