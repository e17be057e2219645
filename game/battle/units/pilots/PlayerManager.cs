namespace Tideward.Battles.Units;

/// <summary>The order to the pilots whom the player does not steer.</summary>
public enum GroupActionMode
{
    None,
    Normal,
    Gather,
    Avoid,
}

/// <summary>
/// The squad on the field: the pilot whom the player steers, who takes over when she falls, and what follows when all have fallen.
/// </summary>
public partial class PlayerManager
{
    private const float HandOverSeconds = 1;
    private const float ReviveDelay = 0.5f;
    private const float ReviveGraceSeconds = 3;

    public readonly List<PlayerUnit> PlayerList = [];

    public GroupActionMode mode
    {
        get;
        set
        {
            field = value;
            TakeStances();
        }
    } = GroupActionMode.Normal;

    private StartPositionCreator positionCreator = null!;
    private int playerIndex;
    private Routine? lastFall;

    /// <summary>By place; a place is empty where the squad has no pilot, or she came already fallen.</summary>
    public PlayerUnit?[] players { get; private set; } = [];

    public PlayerUnit? currentPlayer { get; private set; }

    /// <summary>The enemy whom the player has pointed out to the whole team.</summary>
    public BaseUnit? groupTarget { get; private set; }

    public bool isGather => mode == GroupActionMode.Gather;
    public bool isAvoid => mode == GroupActionMode.Avoid;
    public bool isAllPlayerDead => AlivePlayerNum == 0;

    public int AlivePlayerNum
    {
        get
        {
            var alive = 0;
            foreach (var pilot in PlayerList)
                alive += pilot.isDead ? 0 : 1;
            return alive;
        }
    }

    private static LevelController Level => Battle.instance.levelController;

    public virtual void Init() => Battle.instance.battleUI.eventDispatcher.AddListener(
        BattleUIEvent.SWITCH_ROLE, tapped => SetCurrentPlayer(GetIndexByGrilID(tapped.Int)));

    /// <summary>Takes over a group that has just been built.</summary>
    public virtual void Init(PlayerUnit?[] group, StartPositionCreator formation)
    {
        Enlist(group, formation);
        PlayerList.ForEach(pilot => pilot.playerManager = this);
        Battle.instance.battleUI.InitGirls();
        SetCurrentPlayer(0);
        Battle.instance.battleStatistic.Init(PlayerList);
    }

    public void Update()
    {
        UpdateFormatX();
        if (groupTarget is { isDead: true })
            groupTarget = null;
        if (groupTarget is null)
            return;
        foreach (var pilot in PlayerList)
        {
            if (ThinksForHerself(pilot))
                pilot.aiManager.unitAction.target = groupTarget;
        }
    }

    /// <summary>Call it whenever something has changed that all of them go by.</summary>
    public void TakeStances()
    {
        foreach (var pilot in PlayerList)
            pilot.stance.Take();
    }

    public int GetIndexByGrilID(int girlID) => Math.Max(0, Array.FindIndex(players, pilot => pilot?.GirlID == girlID));

    /// <summary>
    /// The first place with a living pilot, from <paramref name="index"/> on and round again; -1 when all have fallen.
    /// </summary>
    public int GetAlivePlayerIndex(int index) => Enumerable.Range(index, players.Length)
        .Select(place => place % players.Length)
        .FirstOrDefault(place => players[place] is { isDead: false }, -1);

    public PlayerUnit? ChangeToNextPlayer() => SetCurrentPlayer(playerIndex + 1);

    /// <summary>Hands the controls to the pilot at this place, or to the next living one.</summary>
    public virtual PlayerUnit? SetCurrentPlayer(int index)
    {
        if (GetAlivePlayerIndex(index) is not (>= 0 and var place))
            return null;
        var previous = currentPlayer;
        var next = TakeTurn(place);
        if (next == previous)
            return next;

        next.IsPlayerControlled = true;
        next.IsAutobot = Battle.IsAutoFight;
        var isChange = previous.IsAlive();
        if (isChange)
        {
            previous!.IsPlayerControlled = false;
            previous.IsAutobot = true;
            next.marks.ShowSelectLight();
            ShowEffect(Battle.configData.switchRoleDisplayEffect, next);
        }

        Battle.instance.battleUI.SetPlayer(next, isChange);
        Battle.instance.playerInput.Unit = next;
        if (isChange)
            Battle.instance.eventDispatcher.DispatchEvent(UnitEvent.SWITCH_ROLE, next);
        return next;
    }

    public void RevivePlayer() => Level.Run(ReviveGroup());

    /// <summary>Makes those who fight by themselves think again, after their orders have changed.</summary>
    public void ResetAI()
    {
        foreach (var pilot in PlayerList.Where(ThinksForHerself))
        {
            pilot.aiManager.StopAI();
            pilot.aiManager.StartAI();
        }
    }

    public void ChangeGroupTarget(BaseUnit? unit)
    {
        if (unit == groupTarget)
            return;
        groupTarget = unit;
        ResetAI();
    }

    /// <param name="place">Where, if not at the pilot.</param>
    internal static void ShowEffect(PrefabData? effect, PlayerUnit pilot, Vector3? place = null)
    {
        if (effect is null)
            return;
        Game.CreateDisplayEffect(new EffectCreation
        {
            path = effect,
            position = place ?? pilot.Position,
            sortingOrder = pilot.equipManager.highestSortingOrder,
            lockSortingOrder = false,
            camp = pilot.camp,
            unit = pilot,
        });
    }

    protected void Enlist(PlayerUnit?[] group, StartPositionCreator formation)
    {
        (players, positionCreator) = (group, formation);
        PlayerList.Clear();
        PlayerList.AddRange(group.OfType<PlayerUnit>());
        PlayerList.ForEach(pilot => pilot.eventDispatcher.AddListener(UnitEvent.DIE, PlayerDeadHandler));
    }

    protected PlayerUnit TakeTurn(int place)
    {
        playerIndex = place;
        return currentPlayer = players[place]!;
    }

    // Who lies may stand up again. Only her record says that she has fallen for good.
    private bool IsDecided() => !isAllPlayerDead || PlayerList.TrueForAll(static pilot => pilot.girlCreation.isDead);

    // In an automatic fight the leader does, too.
    private static bool ThinksForHerself(PlayerUnit pilot) => pilot.aiManager.isAIEnabled;

    protected virtual void PlayerDeadHandler(UnitEvent death)
    {
        if (!isAllPlayerDead && death.triggerUnit == currentPlayer)
            Level.Run(HandOver());
        else if (isAllPlayerDead && lastFall is not { IsDone: false })
            lastFall = Level.Run(AfterTheLast());
    }

    protected IEnumerator<Wait> HandOver()
    {
        yield return Wait.Seconds(HandOverSeconds);
        yield return Wait.Until(IsDecided);
        TakeOverFromTheFallen();
    }

    private IEnumerator<Wait> AfterTheLast()
    {
        // A revival that answers this very death still counts.
        yield return Wait.Frame;
        yield return Wait.Until(IsDecided);
        if (!isAllPlayerDead)
            TakeOverFromTheFallen();
        else if (Battle.instance.unitManager.IsAllPlayerDead())
            Level.CallFailFunc();
        else
            Battle.instance.unitManager.CreateNextGroupGirls();
    }

    // The player may have chosen a pilot herself in the meantime.
    private void TakeOverFromTheFallen()
    {
        if (currentPlayer!.isDead)
            ChangeToNextPlayer();
    }

    private IEnumerator<Wait> ReviveGroup()
    {
        yield return Wait.Seconds(ReviveDelay);
        foreach (var pilot in PlayerList)
        {
            pilot.HPData.Reset();
            pilot.Revive();
        }

        var leader = currentPlayer!;
        ShowEffect(Battle.configData.reviveDisplayEffect, leader);
        leader.stateManager.AddStateFlag(UnitStates.Invincible, this);
        yield return Wait.Seconds(ReviveGraceSeconds);
        leader.stateManager.RemoveStateFlag(UnitStates.Invincible, this);
    }
}
