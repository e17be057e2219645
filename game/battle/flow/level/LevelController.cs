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
    /// <summary>Seconds that are free in a stage whose time also runs during pauses.</summary>
    public const float ExtraTime = 10;

    private const float SecondsBetweenMusic = 1;
    private const string MusicSelector = "BGM_Battle";

    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    /// <summary>The warnings that enemy skills have laid on the ground, for pilots to step out of.</summary>
    public readonly List<SkillArea> enemySkillAreas = [];

    public Vector3 lastDiePosition;
    public BaseUnit? lastDied;
    public float lastDieTime = float.NegativeInfinity;

    private Battle battle = null!;
    private LevelOpening opening = null!;
    private LevelJudges judges = null!;
    private Moment gameStart;
    private int musicID;
    private bool areEffectsPaused, isMusicCalm;

    /// <summary>A calmer layer of the same music is heard while a page holds the fight.</summary>
    private string MusicLayer => isMusicCalm ? "Outgame" : "Ingame";

    public LevelStatus levelStatus { get; set; }
    public bool isLevelRunning { get; internal set; }
    public bool IsLevelRunningAndNoTimePaused => isLevelRunning && !Battle.IsTimePaused;
    public bool IsOver => levelStatus is LevelStatus.Won or LevelStatus.Failed;

    /// <summary>
    /// The win has been shown, and only the rest of the script is left before the result. No step of it waits for a fight any
    /// more.
    /// </summary>
    public bool AwaitsResult => levelStatus == LevelStatus.Won && isLevelRunning;

    /// <summary>False until the script has reached its Win step, or the traveller the destination.</summary>
    public bool canWin { get; set; }

    public bool IsDialog { get; set; }
    public float PreloadPercent { get; set; }
    public CurrentLevelInfo LevelInfo { get; private set; } = null!;
    public Level level { get; set; } = null!;
    public LevelScenery scenery { get; private set; } = null!;
    public LevelStory story { get; private set; } = null!;
    public GoSign? goSign { get; private set; }
    public float timeLimit => script.timeLimit;
    public bool isCountdown => judges.isCountdown;

    /// <summary>Seconds that the level has run.</summary>
    public float totalGameTime { get; private set; }

    /// <summary>The same without the free seconds.</summary>
    public float GameTime => script.timePassOnPaused ? MathF.Max(0, totalGameTime - ExtraTime) : totalGameTime;

    public float DisplayGameTime => MathF.Max(0, isCountdown ? timeLimit - GameTime : GameTime);

    internal StagePartData script { get; private set; } = null!;
    internal LevelEnding ending { get; private set; } = null!;
    internal CameraEditFollow Follower => battle.cameraManager.cameraFollower;
    internal bool hasGirls => Has<StagePartData.PlayerBorn>();

    public UnitProperty? GetMonsterGongshi(int monsterID) =>
        DatasManager.Get<MonsterData>(monsterID) is { } row ? level.GetMonsterGongshi(row) : null;

    public IEnumerator<Wait> PlayBGM(int musicID)
    {
        this.musicID = musicID;
        if (musicID < 1)
            yield break;

        // A story that is still told has music of its own.
        while (DialogPage.dialogEnable)
            yield return Wait.Frame;

        var sounds = Game.instance.criManager;
        if (sounds.CurrentMusic is not null && !sounds.IsPlayBGM(musicID))
        {
            // A boss appears a moment after this call, and its music has to wait for its entrance.
            sounds.Stop(SoundSetting.Music);
            yield return Wait.Seconds(SecondsBetweenMusic);
        }

        while (battle.battleUI.bossWarning || Battle.pauseStartBattleBGM)
            yield return Wait.Frame;
        ContinueBGM();
    }

    public void ContinueBGM()
    {
        if (musicID > 0)
            Game.instance.criManager.TryPlayAndSetSelector(musicID, MusicSelector, MusicLayer);
    }

    public void CallWinFunc() => Run(ending.WinFunc());

    /// <param name="cause">A sentence for the player, where she could not see for herself why.</param>
    /// <param name="lostBy">The script's way to lose that it tells of.</param>
    public void CallFailFunc(
        bool quit = false, bool isFallBack = false, string cause = "", StagePartData.FailedCond lostBy = default) =>
        ending.Fail(quit, isFallBack, cause, lostBy);

    public void StopLevel() => ending.StopLevel();

    public void RevivePlayer() => ending.RevivePlayer();

    /// <summary>The slow look at the last kill. A caller that asks while it is running shares it.</summary>
    public Routine ShowBossHpDown() => ending.ShowBossHpDown();

    internal bool Has<T>()
        where T : StagePartData.Node => script.Nodes.Exists(node => node is T && node.Enabled);

    protected override void OnCreate()
    {
        battle = Battle.instance;
        script = Battle.StagePartData;
        scenery = Node.Add<LevelScenery>();
        opening = new LevelOpening(this);
        story = new LevelStory(this);
        judges = new LevelJudges(this, script);
        ending = new LevelEnding(this);
        NumberBornPoints();
        LevelInfo = new CurrentLevelInfo(this);
        level = Level.CreatePvpLevelController(this);
        battle.cameraManager.camera.Enabled = false;
    }

    protected override void OnStart() => Run(CheckReady());

    protected override void OnStep()
    {
        if (script.timePassOnPaused && !Battle.IsTimePaused && levelStatus != LevelStatus.Failed)
            totalGameTime = gameStart.RealSecondsAgo;
        else if (IsLevelRunningAndNoTimePaused)
            totalGameTime += Clock.Delta;
    }

    protected override void OnLateStep()
    {
        if (!isLevelRunning)
            return;
        var sounds = Game.instance.criManager;
        if (areEffectsPaused != Battle.IsTimePaused)
            sounds.SetAllAtomPause(SoundSetting.Effects, areEffectsPaused = Battle.IsTimePaused);

        // A close-up is over before the music could step back and return, many times in a fight.
        if (isMusicCalm == (Battle.PauseHolders.Count > 0))
            return;
        sounds.SetBGMHide(isMusicCalm = !isMusicCalm);
        sounds.CurrentMusic?.SetSelectorLabel(MusicSelector, MusicLayer);
    }

    private IEnumerator<Wait> CheckReady()
    {
        gameStart = Moment.Now;
        yield return Wait.For(scenery.Load(battle.sortie.Scene));

        outterMonsterGroupNum = CountPlans(battle.sortie.Series.Take(battle.sortie.Round));
        maxOutterMonsterGroupNum = CountPlans(battle.sortie.Series);
        ComesAllAtOnce = battle.sortie.Series.Count == 1 && !HasWaves();
        battle.battleUI.RefreshEnemyCount();
        battle.unitManager.sceneBuffs.InitSceneBuffs();
        battle.dropMamager.InitDrop(monsterBornPoints);
        goSign = GoSign.Load();
        goSign?.Init(this);

        // A duel is judged by its level alone.
        ending.winAnimFinish = FindMonsters(from: 0) is null && level is not EnemyTeamLevel;
        if (level is not EnemyTeamLevel)
            judges.Start();
        if (script.Nodes is not [StagePartData.Music, ..])
            Run(PlayBGM(battle.sortie.Music));
        Run(RunPanduans());
        Run(judges.CheckBossFrantic());
        NextNode();
        if (script.isTest)
            Node.Add<TestLevelComponent>().Init(battle);
    }
}
