namespace Tideward.Battles.Flow;

/// <summary>
/// The root of the running battle. It builds the managers below itself, relays the frame to battle code, and leaves nothing
/// behind when it is destroyed.
/// </summary>
public sealed partial class Battle : Component
{
    public const string BATTLE_POOL = ResourcePool.Battle;

    private const float ThinkingInterval = 0.1f;
    private const float PhysicsInterval = 1 / 30f;

    /// <summary>Each unit of depth leaves this many times a hundred drawing orders, so that figures never interleave.</summary>
    private const int SortingOrderScale = 10;

    /// <summary>
    /// Garbage is collected after this much has been allocated. A pause grows with what was created since the last one, and left
    /// to itself the runtime waits for several times as much, which costs a frame.
    /// </summary>
    private const long GarbageBytes = 512 * 1024;

    private static Moment began;

    public static float groundY = 0.16666f;
    public static float groundZ = 30;
    public static float groundHeight = 25;
    public static bool IsTimePaused
    {
        get => field || PauseHolders.Count > 0;
        set;
    }

    /// <summary>The pages and alerts that keep <see cref="IsTimePaused"/> on, whatever it is set to.</summary>
    public static HashSet<object> PauseHolders { get; } = [];

    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    // A list, not an event: handlers come and go all through a battle, and joining delegates would allocate.
    private readonly FrameHandlers onUpdate = new();
    private readonly FrameHandlers onLateUpdate = new();

    private long allocatedBefore = GC.GetAllocatedBytesForCurrentThread();

    static Battle() => World.Resetting += () =>
    {
        instance = null!;
        began = default;
        coming = null;
    };

    public static event Action OnUpdate
    {
        add => instance.onUpdate.Add(value);
        remove => instance?.onUpdate.Remove(value);
    }

    public static event Action OnLateUpdate
    {
        add => instance.onLateUpdate.Add(value);
        remove => instance?.onLateUpdate.Remove(value);
    }

    /// <summary>
    /// Code that can run outside a battle asks <see cref="HasInstance"/> first. A destroyed battle stays here until the next
    /// frame, so that its parts can still sign off.
    /// </summary>
    public static Battle instance { get; private set; } = null!;

    /// <summary>
    /// Game time since the battle was opened. Code that decides anything reads this, and not the world's clock.
    /// </summary>
    public static float Time => began.SecondsAgo;

    public static bool HasInstance => instance.IsAlive();
    public static BattleConfigData configData { get; private set; } = new();
    public static StagePartData StagePartData => instance.sortie.Script;
    public static SceneType SceneType => instance.sortie.Stage.SceneType;
    public static PlayerUnit? CurrentPlayer => instance?.currentPlayer;
    public static Vector3 CurrentPlayerPosition => CurrentPlayer?.Position ?? instance.unitManager.StartPosition;
    public static Camera SceneCamera => instance.cameraManager.camera;
    public static bool IsPVPStage => instance?.sortie.IsPVPStage == true;
    public static bool IsCountryWar => instance?.sortie.IsCountryWar == true;

    /// <summary>Whether no enemy is in view or on the way.</summary>
    public static bool IsOutBattle =>
        instance.unitManager.CurrentEnemyCount == instance.levelController.Unseen.Count
        && instance.levelController.isCreatingMonstersNum == 0;

    public static bool IsAutoFight
    {
        get => LocalUserStorage.IsAutoFight;
        set => Store(ref LocalUserStorage.IsAutoFight, value);
    }

    public static bool IsAutoSkill
    {
        get => LocalUserStorage.IsAutoSkill;
        set => Store(ref LocalUserStorage.IsAutoSkill, value);
    }

    /// <summary>What the battle is fought for, and by whom.</summary>
    public Sortie sortie { get; private set; } = null!;

    public CampManager campManager { get; private set; } = null!;
    public CameraManager cameraManager { get; private set; } = null!;
    public BattleTimeManager time { get; private set; } = null!;
    public UnitManager unitManager { get; private set; } = null!;
    public BulletManager bulletManager { get; private set; } = null!;
    public LevelController levelController { get; private set; } = null!;
    public BattleDropManager dropMamager { get; private set; } = null!;
    public BattleUI battleUI { get; private set; } = null!;
    public PlayerInput playerInput { get; private set; } = null!;
    public BattleStatistic battleStatistic { get; private set; } = null!;
    public BattleNavMeshManager navMeshManager { get; private set; } = null!;

    public int stageID => sortie.Script.ID;
    public PlayerUnit? currentPlayer => unitManager.playerManager.currentPlayer;

    protected override void OnCreate()
    {
        sortie = coming ?? throw new InvalidOperationException("No battle has been started.");
        instance = this;
        DataCenter.Data.ClientData.battleKind = SceneType;
        configData = DatasManager.Get<BattleConfigData>(1) ?? new();
        Node.Name = nameof(GameObjectName.Stage);
        ResetFlags();
        ClipSurroundings.InBattle = true;
        Game.RefreshDisplay();
        GameTools.SortingOrderScale = SortingOrderScale;
        StartClocks();
        Game.instance.resourcePool.CreatePool(BATTLE_POOL);
        CreateManagers();
    }

    protected override void OnStep()
    {
        eventDispatcher.DispatchEvent(GameEvent.UPDATE);
        onUpdate.Run();
    }

    protected override void OnLateStep()
    {
        eventDispatcher.DispatchEvent(GameEvent.LATE_UPDATE);
        onLateUpdate.Run();
        CollectGarbage();
    }

    protected override void OnDestroy()
    {
        if (instance != this)
            return;
        if (Game.current is { } game)
        {
            game.criManager.SetBGMHide(false);
            game.criManager.SetAllAtomPause(SoundSetting.Effects, isPaused: false);
            game.criManager.Stop(SoundSetting.Effects);
            game.resourcePool.DestroyPool(BATTLE_POOL);
            game.Run(Forget());
            DataCenter.Data.ClientData.battleKind = default;
        }

        BattlePreloadManager.Clear();
        Game.ClearTimeScale();
        BattleInstancePool.ClearPools();
        ResetFlags();
        ClipSurroundings.InBattle = false;
        Game.RefreshDisplay();
        GameTools.SortingOrderScale = 1;
        GameEffect.ClearPools();
        EffectManager.Clear();
    }

    private void CollectGarbage()
    {
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        if (allocated - allocatedBefore < GarbageBytes)
            return;
        allocatedBefore = allocated;
        Garbage.CollectYoung();
    }

    private IEnumerator<Wait> Forget()
    {
        yield return Wait.Frame;
        if (instance == this)
            instance = null!;
    }

    private static void Store(ref bool setting, bool value)
    {
        if (setting == value)
            return;
        setting = value;
        LocalUserStorage.Flush();
    }

    // All count from here, so that a seed gives the same battle whenever it begins.
    private static void StartClocks()
    {
        began = Moment.Now;
        TreeTicker.Interval = ThinkingInterval;
        Clock.FixedStep = PhysicsInterval;
    }

    private static void ResetFlags()
    {
        PauseHolders.Clear();
        IsTimePaused = IsDarkMode = DarkMode = false;
        darkModeCaster = null;
        battleDarkModeAnim = null;
        disableObjs.Clear();
    }

    // Each manager starts as it is added and may use those before it.
    private void CreateManagers()
    {
        campManager = Node.Add<CampManager>();
        cameraManager = Node.Add<CameraManager>();
        time = AddManager<BattleTimeManager>(GameObjectName.BattleTime);
        unitManager = AddManager<UnitManager>(GameObjectName.UnitManager);
        bulletManager = AddManager<BulletManager>(GameObjectName.BulletManager);
        levelController = AddManager<LevelController>(GameObjectName.LevelController);
        dropMamager = AddManager<BattleDropManager>(GameObjectName.BattleDropManager);
        battleUI = Game.Load<Template>(nameof(GameObjectName.BattleUI))!.Spawn(Node).GetBelow<BattleUI>(includeInactive: true)!;
        battleUI.SetMainPanelVisible(false, true);
        playerInput = AddManager<PlayerInput>(GameObjectName.PlayerInput);
        battleStatistic = AddManager<BattleStatistic>(GameObjectName.BattleStatistic);
        battleStatistic.Init(UnitManager.GetGirlCreationList());
        navMeshManager = this.CreateComponentOnNewChild<BattleNavMeshManager>("NavMeshManager");
    }

    private T AddManager<T>(GameObjectName name)
        where T : Component, new() => this.CreateComponentOnNewChild<T>(name.ToString());
}
