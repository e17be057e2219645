namespace Tideward.Map;

/// <summary>
/// A stage map in play: its clock, the agents on it, and the services that they use. It lives as long as the page above it.
/// Everything that has to outlast a battle is in <see cref="navSceneData"/>.
/// </summary>
public sealed partial class NavController : Component
{
    private const float SaveSeconds = 10, TrackSeconds = 0.5f;
    private const float ContinuousFightingRange = 1.5f;

    /// <summary>Back from a battle or another window, the player sees where everybody stands before they move.</summary>
    private const float LookSeconds = 1.3f;

    private readonly List<Tween> tweens = [];
    private float trackedAt;

    public readonly List<NavPlayer> navPlayers = [];
    public readonly List<NavAI> navAIs = [];
    public readonly List<NavBombArea> navBombAreas = [];
    public readonly List<NavSkill> navSkills = [];

    /// <summary>In the order of the map's file, which is also that of its saves.</summary>
    public List<NavTrigger> navTriggers { get; private set; } = [];
    public List<NavEventTrigger> navEventTriggers { get; private set; } = [];
    public List<NavTriggerOnce> navTriggerOnces { get; private set; } = [];
    public List<NavObstacle> navObstacles { get; private set; } = [];

    /// <summary>Events keep touches from the map.</summary>
    public bool muteOperation;

    /// <summary>Whether it continues in a moment, and takes no touch until then.</summary>
    public bool IsResting { get; private set; }

    /// <summary>Pieces that are still to come by the clock.</summary>
    private List<NavAIInitialData> late = [];

    private int maxUniqueIndex;
    private NavPlayer? selected;

    /// <summary>Landing places that are still free, while routes are drawn.</summary>
    private readonly List<NavPlayer> vacant = [];

    static NavController() => World.Resetting += () =>
    {
        (instance, navSceneData) = (null, null);
        Shown.Clear();
    };

    /// <summary>A squad was chosen, or one came or went.</summary>
    public event Action? SquadsChanged;

    /// <summary>
    /// The player has touched something of which the page can tell her more; nothing for bare ground. False when the page had no
    /// use for the touch.
    /// </summary>
    public Func<Component?, bool>? Touched { get; set; }

    /// <summary>Asks for the battles of an encounter. The map stands still until the page is back.</summary>
    public event Action<Encounter>? Met;

    public event Action<bool>? Finished;

    /// <summary>A story begins to lie over the map, or is over.</summary>
    public event Action<bool>? Telling;

    /// <summary>Null while no map is open.</summary>
    public static NavController? instance { get; private set; }

    public StageData stageData { get; private set; } = null!;
    public NavData navData { get; private set; } = null!;
    public MapTypeData? mapTypeData { get; private set; }
    public PrefabChecker prefabChecker { get; private set; } = null!;

    /// <summary>Null unless an opening is told on this map.</summary>
    public PrologueManager? prologueManager { get; private set; }

    [Part("Camera")] public NavCameraController navCameraController { get; private set; } = null!;
    [Part("GuideLines")] public GuideLine GuideLine { get; private set; } = null!;
    [Part] private NavPaticleSystemTimeScale Clouds = null!;
    [Part] private WalkableLight Light = null!;

    public MapPeriod workingPeriod { get; set; }

    /// <summary>Enemies that are after a squad, and posts of the player's that are being lost.</summary>
    public HashSet<Component> Warnings { get; } = [];

    /// <summary>Agents move, posts change hands, events happen.</summary>
    public bool IsLive => workingPeriod == MapPeriod.Running && NavTimeScale > 0;

    /// <summary>Routes may be drawn before the start.</summary>
    public bool specialMode { get; set; }

    public NavPlayer? SelectedNavPlayer
    {
        get => selected;
        set
        {
            if (selected == value)
                return;
            selected?.Pin.IsSelected = false;
            selected = value;
            selected?.Pin.IsSelected = true;
            SquadsChanged?.Invoke();
        }
    }

    /// <summary>Opens the map of a stage as it was saved, if that was this run; else as it begins.</summary>
    /// <param name="runCode">The server's code of the run; empty when none is running.</param>
    public void LoadLevel(StageData stage, string runCode)
    {
        stageData = stage;
        navData = DatasManager.Get<NavData>(stage.MapID) ?? throw new InvalidOperationException($"不存在NavData-{stage.MapID}");
        mapTypeData = MapTexts.GetMapTypeData(navData.strategyMapType);
        workingPeriod = MapPeriod.Deployment;
        NavTimeScale = 0;
        prefabChecker = Game.Load<Template>(navData.prefabCheckerName, isTemp: true)!.Spawn<PrefabChecker>(Node);
        prologueManager = PrologueManager.Creat(this);
        var root = prefabChecker.Node;
        navTriggers = [.. root.GetAllBelow<NavTrigger>()];
        navEventTriggers = [.. root.GetAllBelow<NavEventTrigger>()];
        navTriggerOnces = [.. root.GetAllBelow<NavTriggerOnce>()];
        navObstacles = [.. root.GetAllBelow<NavObstacle>()];
        navCameraController.Init(prefabChecker);
        if (prefabChecker.criTableIndex > 0)
            Game.instance.criManager.TryPlayAndSetSelector(prefabChecker.criTableIndex, "BGM_Battle", "Outgame");

        // One that is new to her may be lost within seconds.
        tempTimeScale = DataTools.JudgeStageComplate(stage.ID) ? MathF.Max(1, LocalUserStorage.accelerate) : 1;
        if (!LoadNavSceneData(runCode))
            LoadInitiateData();
        late = [.. prefabChecker.Pieces.Where(data => data.delay > navTime).OrderBy(data => data.delay)];
        navTriggers.ForEach(trigger => trigger.Init());
        prologueManager?.Init();
        GuideLine.Draw(this);
        Clouds.Bounds = prefabChecker.Plan.Area;
        Light.Refresh();
    }

    /// <summary>Fetches a map while something else is on the screen.</summary>
    public static void PreLoadLevelAssets(int navIndex)
    {
        if (DatasManager.TryGet1<NavData>(navIndex) is { } row)
            Game.PreLoad<Template>(row.prefabCheckerName);
    }

    /// <summary>Keeps only the squads with a crew, and starts the map.</summary>
    public void RefreshBattle()
    {
        RefreshPlayer();
        if (navTime > 0)
            Run(LookFirst());
        else
        {
            GameStart();
            SaveNavSceneData(null, null);
        }

        IEnumerator<Wait> LookFirst()
        {
            IsResting = true;
            yield return Wait.Seconds(LookSeconds);
            yield return Wait.Until(() => holders.Count == 0);
            IsResting = false;
            var afterwards = startAction;
            startAction = null;
            if (afterwards is null)
                GameStart();
            else
                afterwards(GameStart);
        }
    }

    public void RefreshPlayer()
    {
        foreach (var squad in navPlayers.FindAll(squad => !squad.IsManned))
        {
            navPlayers.Remove(squad);
            vacant.Add(squad);
            squad.Node.Active = false;
        }

        SelectedNavPlayer ??= navPlayers.FirstOrDefault();
        SquadsChanged?.Invoke();
    }

    /// <summary>Before the start, routes can be drawn, and those of the last attempt are shown again.</summary>
    public void Plan()
    {
        specialMode = true;
        RefreshPlayer();
        ShowLastRoutes(navPlayers.Select(squad => squad.uniqueIndex));
    }

    /// <summary>Back from the routes to the teams. Both stay as they are.</summary>
    public void Land()
    {
        specialMode = false;
        vacant.ForEach(squad => squad.Node.Active = true);
        navPlayers.AddRange(vacant);
        navPlayers.Sort((one, other) => one.uniqueIndex.CompareTo(other.uniqueIndex));
        vacant.Clear();
        SelectedNavPlayer = null;
    }

    public NavPlayer? GetPlayer(int uniqueIndex) => navPlayers.Find(squad => squad.uniqueIndex == uniqueIndex);

    public NavAI? GetAI(int uniqueIndex) => navAIs.Find(piece => piece.uniqueIndex == uniqueIndex);

    public NavAI? GetAI(string name) => navAIs.Find(piece => piece.agentName == name);

    public NavTrigger? GetTrigger(string name) => navTriggers.Find(trigger => trigger.triggerName == name);

    /// <summary>The post on which somebody there would stand.</summary>
    public NavTrigger? PostAt(Vector3 place) =>
        navTriggers.Find(post => Vector3.Distance(post.Node.Position, place) < post.reach);

    public bool TryGetWayPoint(string wayPointName, out Vector3 place) =>
        prefabChecker.Plan.Places.TryGetValue(wayPointName, out place);

    public int CountFoes()
    {
        var count = 0;
        foreach (var piece in navAIs)
            count += piece.IsFoe ? 1 : 0;
        return count;
    }

    /// <summary>A piece comes in the middle of play.</summary>
    /// <param name="place">Where it does when its data name no place.</param>
    public void InitiateNewAI(NavAIInitialData data, Vector3 place)
    {
        var piece = Release(data, TryGetWayPoint(data.positionName, out var named) ? named : place);
        piece.FadeInit();
        EventTriggerOn(piece.agentName, NavEventTriggerCondition.MonsterAppears);
    }

    /// <summary>Plays a story, while the map stands still.</summary>
    public void Tell(int story, Action then)
    {
        var stage = stageData;
        var holder = new object();
        SystemPause(holder);
        Telling?.Invoke(true);
        DialogPage.ShowDialogPage(story, stageid: stage.ID, isInBattle: true, endAction: () =>
        {
            HeardScenes.Note(stage, story);
            if (!this.IsAlive())
                return;
            SystemResume(holder);
            Telling?.Invoke(false);
            then();
        });
    }

    public void StopAll()
    {
        foreach (var squad in navPlayers)
            squad.Stop();
    }

    /// <summary>The edge of the screen pulses as long as anybody has reason to.</summary>
    public void Warn(Component who, bool isInDanger)
    {
        if (isInDanger)
            Warnings.Add(who);
        else
            Warnings.Remove(who);
    }

    internal void RefreshGround() => Light.Refresh();

    internal bool Touch(Component? thing) => Touched?.Invoke(thing) == true;

    protected override void OnCreate()
    {
        instance = this;
        TreeTicker.ByHand = true;
        App.Quitting += KeepOnTheWayOut;
    }

    protected override void OnStep()
    {
        if (prefabChecker is null)
            return;
        WaitForPlayer();
        navTime += NavDeltaTime;
        if (!IsLive)
            return;
        while (late is [var next, ..] && next.delay <= navTime)
        {
            late.RemoveAt(0);
            InitiateNewAI(next, Vector3.Zero);
        }

        prologueManager?.Update();
        if (navTime - trackedAt > TrackSeconds)
            Track();
        if (navTime - navSceneData!.navMapData.navTime > SaveSeconds)
            SaveNavSceneData(null, null);
    }

    protected override void OnLateStep()
    {
        if (IsLive)
            Think();
    }

    protected override void OnDestroy()
    {
        Game.current?.criManager.SetBGMHide(false);
        App.Quitting -= KeepOnTheWayOut;

        // After a battle the next one may be there already.
        if (instance != this)
            return;
        instance = null;
        TreeTicker.ByHand = false;
    }

    private void LoadInitiateData()
    {
        BeginSave();
        PackSkills();
        foreach (var data in prefabChecker.Pieces)
        {
            if (data.delay == 0)
                Release(data, TryGetWayPoint(data.positionName, out var place) ? place : Vector3.Zero);
        }

        foreach (var (index, place) in prefabChecker.Plan.Find(MapPlan.Blast).Index())
            GetAI($"blast{index + 1}")?.PlaceAt(place);
        foreach (var (index, landing) in prefabChecker.Landings.Take(stageData.NeedNumTeam).Index())
            AddSquad(index).Node.Position = prefabChecker.Plan.Places[landing];
    }

    private NavPlayer AddSquad(int uniqueIndex)
    {
        var squad = Game.Load<Template>(nameof(NavPlayer))!.Spawn<NavPlayer>(Node);
        squad.uniqueIndex = uniqueIndex;
        squad.Pin.LandingLetter = (char)('A' + uniqueIndex);
        squad.Pin.StaysInSight = true;
        squad.Node.Name = $"Player-{uniqueIndex}";
        squad.Init();
        squad.Man([], isFixed: false);
        navPlayers.Add(squad);
        return squad;
    }

    private NavAI Release(NavAIInitialData data, Vector3 place)
    {
        var piece = Create(data.navAgentType);
        piece.uniqueIndex = maxUniqueIndex++;
        piece.Describe(data, place);
        return piece;
    }

    private NavAI Create(NavAgentType type)
    {
        var template = type switch
        {
            NavAgentType.Escort => nameof(NavEscort),
            NavAgentType.Boss => nameof(NavBoss),
            NavAgentType.Enemy102 => nameof(NavEnemy102),
            _ => nameof(NavEnemy),
        };
        var piece = Game.Load<Template>(template)!.Spawn<NavAI>(Node);
        navAIs.Add(piece);
        return piece;
    }

    private void Track()
    {
        trackedAt = navTime;
        foreach (var squad in navPlayers)
        {
            var (way, place) = (WayOf(squad.uniqueIndex), squad.Node.Position);
            if (way is [.., var x, var z] && place.X == x && place.Z == z)
                continue;
            way.Add(place.X);
            way.Add(place.Z);
        }
    }

    private static List<float> WayOf(int squad)
    {
        var ways = navSceneData!.walkedWays;
        foreach (var way in ways)
        {
            if (way.squad == squad)
                return way.places;
        }

        ways.Add(new() { squad = squad });
        return ways[^1].places;
    }
}
