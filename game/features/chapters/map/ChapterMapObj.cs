namespace Tideward.Features.Chapters;

/// <summary>The chart of one area: its blocks, the places of its stages, and the route of the story through them.</summary>
public sealed class ChapterMapObj : Element
{
    private const float TravelSeconds = 0.8f;

    /// <summary>A selected stage is shown at twice this scale, and the player zooms in as far as three times.</summary>
    public float scale = 0.6f;

    [Part] private Node cityRoot = null!;
    [Part] private ChartRoute route = null!;

    private ChartBlock[] blocks = [];

    [Part] public TargetLevels levels { get; private set; } = null!;

    public ChartBlock? GetBlock(AreaBlockData block)
    {
        var found = cityRoot.Find(block.Asset)?.Get<ChartBlock>();
        if (found is null)
            Log.Error($"区块资源不存在！{block.Asset}");
        return found;
    }

    /// <summary>Puts the other markers and the blocks' name plates away; without a marker, brings them back.</summary>
    public void ShowOnly(ChapterStageLevel? marker)
    {
        if (marker is null)
            levels.Show();
        else
            levels.Hide(but: marker);
        foreach (var block in blocks)
            block.plate.Active = marker is null;
    }

    public void KeepClear(ChartClearance clearance)
    {
        levels.KeepClear(clearance);
        foreach (var block in blocks)
            block.KeepClear(clearance);
    }

    /// <summary>Draws the route through these stages, as far as the first that is not won.</summary>
    public void ShowRoute(IReadOnlyList<StageData> story, bool travels)
    {
        route.Show(story.Select(levels.PlaceOf).OfType<Vector2>());
        var legs = story.TakeWhile(stage => DataTools.JudgeStageComplate(stage.ID)).Count();
        if (travels)
            Tween.To(legs - 1, legs, TravelSeconds, share => route.Travelled = share).On(route);
        else
            route.Travelled = legs;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        blocks = [.. cityRoot.GetAllBelow<ChartBlock>()];
    }
}
