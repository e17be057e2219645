namespace Tideward.Battles.Flow;

/// <summary>How a level stands.</summary>
public enum LevelStatus
{
    Preparing,
    Running,
    Won,
    Failed,
}

/// <summary>
/// Runs one stage script: sets the scene up, walks the script's steps, keeps the level's time and decides its end.
/// </summary>
public sealed partial class LevelController : Component
{
    /// <summary>Seconds that are free in a stage whose time runs through pauses.</summary>
    public const float ExtraTime = 10;

    /// <summary>Ground without scenery: where the battle is fought if its own scene is missing.</summary>
    private const string BareScene = "BattleField";

    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    /// <summary>The warnings that enemy skills have laid on the ground, for pilots to step out of.</summary>
    public readonly List<SkillArea> enemySkillAreas = [];

    public Vector3 lastDiePosition;

    private Battle battle = null!;
    private StagePartData script = null!;
    private Moment gameStart;
    private float totalGameTime;
    private int musicID;
    private bool wereEffectsPaused;

    public LevelStatus levelStatus { get; set; }
    public bool isLevelRunning { get; private set; }
    public bool IsLevelRunningAndNoTimePaused => isLevelRunning && !Battle.IsTimePaused;
    public bool IsOver => levelStatus is LevelStatus.Won or LevelStatus.Failed;
    public bool IsDialog { get; set; }
    public float PreloadPercent { get; set; }
    public CurrentLevelInfo LevelInfo { get; private set; } = null!;
    public Level level { get; set; } = null!;
    public Node? scene { get; private set; }
    public GoSign? goSign { get; private set; }
    public float timeLimit => script.timeLimit;
    public bool isCountdown { get; private set; }
    public float GameTime => script.timePassOnPaused ? MathF.Max(0, totalGameTime - ExtraTime) : totalGameTime;
    public float DisplayGameTime => MathF.Max(0, isCountdown ? timeLimit - GameTime : GameTime);

    private static ClientData Client => DataCenter.Data.ClientData;
    private static Logger battleLogger => Game.battleLogger;
    private CameraEditFollow Follower => battle.cameraManager.cameraFollower;

    public UnitProperty? GetMonsterGongshi(int monsterID) =>
        DatasManager.Get<MonsterData>(monsterID) is { } row ? level.GetMonsterGongshi(row) : null;

    public string GetSceneName() => script.useMapScene && Client.mapSceneName.Length > 0 ? Client.mapSceneName : script.scene;

    public int GetSceneMusic() => Client.mapSceneMusic;

    public IEnumerator<Wait> PlayBGM(int musicID)
    {
        this.musicID = musicID;
        while (battle.battleUI.bossWarning || Battle.pauseStartBattleBGM)
            yield return Wait.Frame;
        ContinueBGM();
    }

    public void ContinueBGM()
    {
        if (musicID > 0)
            Game.instance.criManager.TryPlayAndSetSelector(musicID, "BGM_Battle", "Ingame");
    }

    protected override void OnCreate()
    {
        battle = Battle.instance;
        script = Battle.StagePartData;
        NumberBornPoints();
        LevelInfo = new CurrentLevelInfo(this);
        level = Level.CreatePvpLevelController(this);
        battle.cameraManager.camera.Enabled = false;
    }

    protected override void OnStart() => Run(CheckReady());

    protected override void OnStep()
    {
        if (script.timePassOnPaused && !Battle.IsTimePaused)
            totalGameTime = gameStart.RealSecondsAgo;
        else if (IsLevelRunningAndNoTimePaused)
            totalGameTime += Clock.Delta;
        AdvanceSceneClocks();
        UpdateSceneDarks();
    }

    protected override void OnLateStep()
    {
        if (!isLevelRunning || wereEffectsPaused == Battle.IsTimePaused)
            return;
        wereEffectsPaused = Battle.IsTimePaused;
        Game.instance.criManager.SetBGMHide(wereEffectsPaused, BGMHideMode.PausePlayingEffects);
    }

    protected override void OnDestroy()
    {
        EndScanLine();
        ClearSceneDark();
    }

    private bool Has<T>()
        where T : StagePartData.Node => script.Nodes.Exists(node => node is T && node.Enabled);

    private IEnumerator<Wait> CheckReady()
    {
        gameStart = Moment.Now;
        yield return Wait.For(LoadScene());

        outterMonsterGroupNum = GetWaveCount(needComplete: true);
        maxOutterMonsterGroupNum = GetWaveCount(needComplete: false);
        battle.battleUI.RefreshEnemyCount();
        battle.unitManager.InitSceneBuffs();
        battle.dropMamager.InitDrop(monsterBornPoints);
        goSign = GoSign.Load();
        goSign?.Init(this);
        StartJudges();
        if (script.Nodes is not [StagePartData.Music, ..])
            Run(PlayBGM(GetSceneMusic()));
        Run(RunPanduans());
        Run(CheckBossFrantic());
        NextNode();
        if (script.isTest)
            Node.Add<Debugging.TestLevelComponent>().Init(battle);
    }

    // The scene stays switched on, for pilots need its ground; no camera shows it yet.
    private IEnumerator<Wait> LoadScene()
    {
        if (GetSceneName() is { Length: > 0 } name)
        {
            var request = Game.Load<Template>(name, null, ParallelGroup.Scene);
            yield return request.Finished;
            scene = (request.data as Template)?.Spawn(Node);
            if (scene is null)
                battleLogger.Error($"The stage script {script.ID} names the scene \"{name}\", which does not exist.");
            scene ??= Game.Load<Template>(BareScene)?.Spawn(Node);
        }


        scene ??= new Node("空GameObject", Node);
    }
}
