/*
 * Keeps at most one live marker per map location, spawned on demand under the anchor of that name.
 * Get is where markers are made; the other methods find, select, fade or refresh those that exist.
 * Destroyed markers stay in the dictionary, so lookups check IsAlive first.
 */
namespace Tideward.Features.Chapters;

/// <summary>The markers of a chart. Its children are their anchors, each named after a stage's map location.</summary>
public sealed class TargetLevels : Component
{
    private const float FadeSeconds = 0.25f, GlitchSeconds = 1, Glitch = 0.5f;

    /// <summary>
    /// Keyed by map location, not stage ID, so stages that share a location share a marker.
    /// </summary>
    private readonly Dictionary<int, ChapterStageLevel> levels = [];

    [Stored] private Template levelAsset = null!;

    public IEnumerable<ChapterStageLevel> Markers => levels.Values.Where(marker => marker.IsAlive());

    public bool Has(int id) => levels.GetValueOrDefault(id).IsAlive();

    public Vector2? PlaceOf(StageData stage) => AnchorOf(stage.RegionMapLocation)?.Get<Box>()!.At;

    public ChapterStageLevel? GetByStage(StageData stage, bool autoCreate) => Get(stage.RegionMapLocation, autoCreate);

    public ChapterStageLevel? Get(int id, bool autoCreate)
    {
        if (Has(id))
            return levels[id];
        if (!autoCreate)
            return null;
        // Also overwrites the entry of a destroyed marker. Without an anchor nothing is stored, so
        // the next call looks again.
        if (AnchorOf(id) is { } anchor)
            return levels[id] = levelAsset.Spawn<ChapterStageLevel>(anchor);

        Log.Error($"不存在的地图坐标点{id}");
        return null;
    }

    public void Select(ChapterStageLevel? chosen)
    {
        // With null, each live marker is deselected.
        foreach (var marker in Markers)
            marker.Select(marker == chosen);
    }

    public void RefreshAllLevel()
    {
        foreach (var marker in Markers)
            marker.RefreshLevel();
    }

    /// <summary>
    /// Matches the stage that the marker holds, not its location: once the marker at 12 has been
    /// given stage B, removing stage A leaves it alone.
    /// </summary>
    public void RemoveByStage(StageData stage) => Markers.FirstOrDefault(marker => marker.GetData() == stage)?.Node.Destroy();

    /// <summary>Fades the markers out, so that the one given stands alone.</summary>
    public void Hide(ChapterStageLevel but) => Fade(Markers.Where(marker => marker != but), 0);

    public void Show() => Fade(Markers, 1);

    public void KeepClear(ChartClearance clearance)
    {
        foreach (var marker in levels.Values)
        {
            if (marker.IsAlive())
                marker.KeepClear(clearance);
        }
    }

    /// <summary>A chart comes up like the picture of a radar.</summary>
    protected override void OnEnable() => PostProcessTweens.GlitchFadeOut(GlitchSeconds, 0, Glitch, Node);

    private static void Fade(IEnumerable<ChapterStageLevel> markers, float alpha)
    {
        foreach (var group in markers.Select(marker => marker.Node.Get<Group>()!))
            group.FadeTo(alpha, FadeSeconds).InRealTime();
    }

    private Node? AnchorOf(int id) => Node.Find($"{id}");
}
