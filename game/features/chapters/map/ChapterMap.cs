namespace Tideward.Features.Chapters;

/// <summary>What lies behind the chapter page: the overview of all areas, or the chart of one of them.</summary>
public sealed class ChapterMap : Element
{
    private const int AreaLockedText = 10011104;
    private const int UnchartedText = 10019176;
    private const float AreaOpeningSeconds = 1.5f;
    private const float PinRate = 10;
    private const int StagesBehind = 2;

    /// <summary>How dim the chart is away from a selected stage, and while that stands alone.</summary>
    private const float SelectedDim = 0.2f, AloneDim = 0.62f;

    /// <summary>The middle of what the stage box leaves free, from the middle of the window.</summary>
    private static readonly Vector2 BesideTheBox = new(-220, -20);

    /// <summary>What the bars, and half a marker inside them, take from the window; and the middle of the rest.</summary>
    private static readonly Vector2 BarsAndMarkers = new(136, 262), BetweenTheBars = new(-36, -8);

    /// <summary>What the bars leave free for a selected stage and the way to it, and how far it makes room for that.</summary>
    private static readonly Vector2 WayRoom = new(420, 318), LeastShift = new(-110, -125), MostShift = new(110, 150);

    /// <summary>The player has chosen an area on the overview.</summary>
    public Action<AreaData>? areaChosen;

    /// <summary>The player has tapped an area of the overview, or a chart beside its markers.</summary>
    public Action? tapped;

    [Part] private Node chapter = null!;
    [Part] private ChapterArea[] areas = [];
    [Part] private Image chapterSelect = null!;
    [Part] private ChartRoute arrow = null!;
    [Part] private MapFocus blur = null!;

    private AreaData[] areaDatas = [];
    private Vector2 targetpos;
    private ChapterStageLevel? zoomlevel;

    /// <summary>The scale before a stage was selected; null while no stage is.</summary>
    private float? oldZoomScale;

    /// <summary>The loaded area's chart, and the camera on it.</summary>
    public ChapterMapObj? stageObj { get; private set; }
    public ChartCamera? stage { get; private set; }

    public TargetLevels? taskLevels => stageObj?.levels;

    /// <summary>The areas up to the last one that is opened.</summary>
    public int areaCount { get; private set; }

    public void RefreshSelect()
    {
        areaCount = Math.Max(1, Array.FindLastIndex(areaDatas, area => DataCenter.Data.areas.ContainsKey(area.ID)) + 1);
        chapterSelect.Sprite = ChapterStageLevel.FleetPin;
        arrow.Show(areas.Select(area => area.completePoint));
        arrow.Travelled = areaCount - 1;
        Choose(UICommonData.areaIndex < 0 ? areaCount - 1 : UICommonData.areaIndex);
        if (UICommonData.newAreaIndex >= 0)
            Run(OpenArea(UICommonData.newAreaIndex));
    }

    public void Choose(int index)
    {
        UICommonData.areaIndex = index = Math.Clamp(index, 0, areaCount - 1);
        UICommonData.areaId = areaDatas[index].ID;
        foreach (var (place, area) in areaDatas.Index())
            areas[place].Show(area, chosen: place == index, opened: place < areaCount);
        targetpos = areas[index].completePoint;
        areaChosen?.Invoke(areaDatas[index]);
    }

    public void LoadStage(AreaData area)
    {
        stage?.Node.Destroy();
        stage = Game.Load<Template>(area.RegionMap)!.Spawn<ChartCamera>(Node);
        stageObj = stage.Node.GetBelow<ChapterMapObj>()!;
        blur.Node.MoveToFront();
        blur.Dim(0);
        stage.mostZoom = 3 * stageObj.scale;
        stage.tapped = () => tapped?.Invoke();
        oldZoomScale = null;
    }

    /// <summary>
    /// Comes down near that stage of the loaded chart, with the last stages before it in view. If it lies elsewhere, the area's
    /// whole story is.
    /// </summary>
    public void Arrive(AreaData area, StageData? next)
    {
        var story = DataTools.GetStoryStages(area.ID).ToList();
        if (next?.AreaID == area.ID && taskLevels!.PlaceOf(next) is { } place)
        {
            var (point, room) = (place / 2, (Box.Rect.Size - BarsAndMarkers) / 2);
            var behind = story.TakeWhile(each => each != next).TakeLast(StagesBehind).Select(taskLevels.PlaceOf).OfType<Vector2>();
            foreach (var seen in behind.Append(place))
                point = Vector2.Clamp(point, seen - BetweenTheBars - room, seen - BetweenTheBars + room);
            stage!.Arrive(point, 1);
            return;
        }

        var places = story.Select(taskLevels!.PlaceOf).OfType<Vector2>().ToList();
        var (least, most) = (places.Aggregate(Vector2.Min), places.Aggregate(Vector2.Max));
        var fitting = (Box.Rect.Size - BarsAndMarkers) / (most - least);
        stage!.Arrive((least + most) / 2, MathF.Min(1, MathF.Min(fitting.X, fitting.Y)), BetweenTheBars);
    }

    public void ShowStageUI(bool show)
    {
        chapter.Active = !show;
        stage?.Node.Active = blur.Node.Active = show;
    }

    /// <summary>Closes in on a marker; without one, draws back to the scale from before.</summary>
    public void ZoomTo(ChapterStageLevel? marker)
    {
        zoomlevel = marker;
        blur.Dim(marker is null ? 0 : SelectedDim);
        if (marker is not null)
        {
            oldZoomScale ??= stage!.Zoom;
            var way = WayTo(marker);
            var fitting = WayRoom / Vector2.Max(Vector2.Abs(way), Vector2.One);
            var zoom = MathF.Min(2 * stageObj!.scale, MathF.Min(fitting.X, fitting.Y));
            stage!.GlideTo(marker.Place, zoom, BesideTheBox + Vector2.Clamp(way * zoom / 2, LeastShift, MostShift));
        }
        else if (oldZoomScale is { } before)
        {
            stage!.GlideTo(stage.Point + BesideTheBox / stage.Zoom, before);
            oldZoomScale = null;
        }
    }

    /// <summary>Shows the selected stage alone and large, at that distance from the middle of the window.</summary>
    public void SingleOut(Vector2 offset)
    {
        blur.Dim(AloneDim);
        stageObj!.ShowOnly(zoomlevel);
        stage!.GlideTo(zoomlevel!.Place, stage.mostZoom, offset);
    }

    public void ShowAllAgain()
    {
        stageObj!.ShowOnly(null);
        ZoomTo(zoomlevel);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        areaDatas = [.. DatasManager.Gets<AreaData>().Take(areas.Length)];
        foreach (var (index, area) in areas.Index())
        {
            area.Node.Active = index < areaDatas.Length;
            area.chapterBtn.OnClick = _ => AreaOnClick(index);
        }

        chapterSelect.Box.At = areas[Math.Max(UICommonData.areaIndex, 0)].completePoint;
    }

    protected override void OnStep() =>
        chapterSelect.Box.At = Maths.Lerp(chapterSelect.Box.At, targetpos, PinRate * Clock.RealDelta);

    protected override void OnLateStep()
    {
        if (zoomlevel.IsAlive())
            blur.alphaCenter = zoomlevel.Box.ScreenRect.Center / Screen.Size;
    }

    /// <summary>From the stage before it, which the player has just won and wants to see, too.</summary>
    private Vector2 WayTo(ChapterStageLevel marker) =>
        marker.GetData() is { SceneType: SceneType.StoryMission } stage
        && DatasManager.TryGet1<StageData>(stage.PreScene) is { } before && before.AreaID == stage.AreaID
        && taskLevels!.PlaceOf(before) is { } start
            ? marker.Place - start
            : Vector2.Zero;

    private void AreaOnClick(int index)
    {
        tapped?.Invoke();
        var isStoryOver = DataTools.IsStoryOver;
        if (index < areaCount)
            Choose(index);
        else
            UGUITools.Tell(isStoryOver ? UnchartedText : AreaLockedText);
    }

    private IEnumerator<Wait> OpenArea(int index)
    {
        using var inputLock = OLUIRoot.LockInput();
        using var brightness = GuideManager.KeepBright();
        UICommonData.newAreaIndex = -1;
        areas.ElementAtOrDefault(index)?.UnLock();
        yield return Wait.Seconds(AreaOpeningSeconds);
        Choose(index);
    }
}
