/*
 * Combines the requests of many callers into one state of the scene. Darkness is a value for each
 * key, of which UpdateSceneDarks publishes the greatest; setting or removing one shows when that
 * next runs. The front scenery has a set of keys, where the first hides it and the last to leave
 * shows it. AdvanceSceneClocks drives the scan line and the level's shader time.
 */
namespace Tideward.Battles.Flow;

// Switches of the scenery that many may pull at once, each under a key of its own.
public sealed partial class LevelController
{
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
    private Drawer[] hiddenFront = [];
    /// <summary>
    /// Holds a distance, not seconds: it grows by 50 a real second, so a ring has a radius of 100
    /// after 2 s. It runs on without a ring, hence the reset in StartScanLine.
    /// </summary>
    private float sceneDarktime;
    private float time;

    /// <summary>The darkest request, from 0 to 1.</summary>
    public float SceneDarkness { get; private set; }

    /// <summary>Where the ring that sweeps the darkened ground started; null while there is none.</summary>
    public Vector3? ScanLineCentre { get; private set; }

    public float ScanLineRadius => sceneDarktime;

    public void SetSceneDark(object key, float value) => sceneDarks[key] = value;

    /// <summary>
    /// Starts from the key's present value, or from 0. The tween writes the key until it ends, so
    /// remove the key after that, or the next step puts it back.
    /// </summary>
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
        // Remembered because a pushed drawer no longer passes this test: order 30500 becomes
        // -30500. ShowFrontScene adds the same amount back.
        hiddenFront = Array.FindAll(scene.GetAllBelow<Drawer>(), drawer => drawer.Order > LastOrderBehindFront);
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

    private void UpdateSceneDarks()
    {
        // Starting from 0 makes the scene bright when no request is left; requests of 0.3 and 0.6
        // give 0.6, not their sum.
        SceneDarkness = 0;
        foreach (var request in sceneDarks.Values)
            SceneDarkness = MathF.Max(SceneDarkness, request);
        ShaderValues.Global.Set(SceneDarkName, SceneDarkness);
    }

    private void AdvanceSceneClocks()
    {
        // Real time keeps the ring's pace in slow motion, while the level time follows Clock.Delta
        // and stands still in a pause.
        sceneDarktime += Clock.RealDelta * ScanLineSpeed;
        time += Battle.IsTimePaused ? 0 : Clock.Delta;
        ShaderValues.Global.Set(ScanLineTimeName, sceneDarktime);
        ShaderValues.Global.Set(LevelTimeName, new Vector4(time / 20, time, time * 2, time * 3));
    }
}
