namespace Tideward.Features.Chapters;

/// <summary>The markers of a chart. Its children are their anchors, each named after a stage's map location.</summary>
public sealed class TargetLevels : Component
{
    private readonly Dictionary<int, ChapterStageLevel> levels = [];

    [Stored] private Template levelAsset = null!;

    public IEnumerable<ChapterStageLevel> Markers => levels.Values.Where(marker => marker.IsAlive());

    private bool Has(int id) => levels.GetValueOrDefault(id).IsAlive();

    public Vector2? PlaceOf(StageData stage) => AnchorOf(stage.RegionMapLocation)?.Get<Box>()!.At;

    public ChapterStageLevel? GetByStage(StageData stage, bool autoCreate) => Get(stage.RegionMapLocation, autoCreate);

    public ChapterStageLevel? Get(int id, bool autoCreate)
    {
        if (Has(id))
            return levels[id];
        if (!autoCreate)
            return null;
        if (AnchorOf(id) is { } anchor)
            return levels[id] = levelAsset.Spawn<ChapterStageLevel>(anchor);

        Log.Error($"不存在的地图坐标点{id}");
        return null;
    }

    public void Select(ChapterStageLevel? chosen)
    {
        foreach (var marker in Markers)
            marker.Select(marker == chosen);
    }

    private Node? AnchorOf(int id) => Node.Find($"{id}");
}
