namespace Tideward.Battles.Flow;

/// <summary>
/// The scene of a battle, and the switches of its look. Several callers can hold a switch at once, each under its own key.
/// </summary>
public sealed class LevelScenery : Component
{
    /// <summary>Ground without scenery: where the battle is fought if its own scene is missing.</summary>
    private const string BareScene = "BattleField";

    private const int LastOrderBehindFront = 30000;
    private const int FrontPushBack = 61000;
    private const float ScanLineSpeed = 50;

    private static readonly ShaderName SceneDarkName = "_SceneDark";
    private static readonly ShaderName ScanLineTimeName = "_ScanLineTime";
    private static readonly ShaderName ActorPosName = "_ActorPos";
    private static readonly ShaderName LevelTimeName = "_LevelTime";
    private static readonly ShaderName ScanLineKeyword = "ENABLE_SCANLINE";

    private readonly Dictionary<object, float> sceneDarks = [];
    private readonly HashSet<object> frontHiders = [];
    private readonly List<Drawer> hiddenFront = [];
    private float sceneDarktime;
    private float time;

    public Node? scene { get; private set; }

    /// <summary>The darkest request, from 0 to 1.</summary>
    public float SceneDarkness { get; private set; }

    /// <summary>Where the ring that sweeps the darkened ground started; null while there is none.</summary>
    public Vector3? ScanLineCentre { get; private set; }

    public float ScanLineRadius => sceneDarktime;

    /// <summary>The scene stays switched on, for pilots need its ground; no camera shows it yet.</summary>
    public IEnumerator<Wait> Load(string name)
    {
        if (name.Length > 0)
        {
            var request = Game.Load<Template>(name, null, ParallelGroup.Scene);
            yield return request.Finished;
            scene = (request.data as Template)?.Spawn(Node);
            if (scene is null)
                Log.Error($"The stage script {Battle.instance.stageID} names the scene \"{name}\", which does not exist.");
            scene ??= Game.Load<Template>(BareScene)?.Spawn(Node);
        }

        scene ??= new Node("空GameObject", Node);
    }

    public void SetSceneDark(object key, float value) => sceneDarks[key] = value;

    public void SetSceneDark(object key, float value, float durTime) =>
        Tween.To(sceneDarks.GetValueOrDefault(key), value, durTime, dark => sceneDarks[key] = dark).On(this);

    public void RemoveSceneDark(object key) => sceneDarks.Remove(key);

    public void ClearSceneDark()
    {
        sceneDarks.Clear();
        UpdateSceneDarks();
    }

    public void StartScanLine(Vector3 pos)
    {
        sceneDarktime = 0;
        ScanLineCentre = pos;
        ShaderValues.Global.Set(ActorPosName, new Vector4(pos, 0));
        ShaderValues.Global.SetKeyword(ScanLineKeyword, true);
    }

    public void EndScanLine()
    {
        ScanLineCentre = null;
        ShaderValues.Global.SetKeyword(ScanLineKeyword, false);
    }

    /// <summary>Puts what stands before the units behind everything, until every key has shown it again.</summary>
    public void HideFrontScene(object? key = null)
    {
        if (!frontHiders.Add(key ?? this) || frontHiders.Count > 1 || scene is null)
            return;
        hiddenFront.Clear();
        scene.CollectBelow(hiddenFront);
        hiddenFront.RemoveAll(static drawer => drawer.Order <= LastOrderBehindFront);
        foreach (var drawer in hiddenFront)
            drawer.Order -= FrontPushBack;
    }

    public void ShowFrontScene(object? key = null)
    {
        if (!frontHiders.Remove(key ?? this) || frontHiders.Count > 0)
            return;
        foreach (var drawer in hiddenFront)
            drawer.Order += FrontPushBack;
    }

    protected override void OnStep()
    {
        AdvanceSceneClocks();
        UpdateSceneDarks();
    }

    protected override void OnDestroy()
    {
        EndScanLine();
        ClearSceneDark();
    }

    private void UpdateSceneDarks()
    {
        SceneDarkness = 0;
        foreach (var request in sceneDarks.Values)
            SceneDarkness = MathF.Max(SceneDarkness, request);
        ShaderValues.Global.Set(SceneDarkName, SceneDarkness);
    }

    private void AdvanceSceneClocks()
    {
        sceneDarktime += Clock.RealDelta * ScanLineSpeed;
        time += Battle.IsTimePaused ? 0 : Clock.Delta;
        ShaderValues.Global.Set(ScanLineTimeName, sceneDarktime);
        ShaderValues.Global.Set(LevelTimeName, new Vector4(time / 20, time, time * 2, time * 3));
    }
}
