namespace Tideward.Map;

public enum MapEdge
{
    Left = 0,
    Right = 1,
    Top = 2,
    Bottom = 3,
}

/// <summary>
/// The part of a plan that is in play. A large plan has two areas, of which one is shown. Along an edge there may be water, in
/// which nothing walks.
/// </summary>
public sealed class ValidArea : Component
{
    private const float MostCovered = 0.8f, LookSeconds = 0.6f;

    private Rect[] areas = [];
    private Rect whole;

    [Part] private Cutout navMeshObstacle = null!;
    [Part] private TideWater water = null!;

    public int areaIndex { get; private set; }
    public MapEdge edge { get; private set; }

    /// <summary>The share of the area that lies under water.</summary>
    public float obstacleScale { get; private set; }

    public bool HasSecond => areas.Length > 1;

    /// <summary>The area in play.</summary>
    public Rect TotalBounds => areas[areaIndex];

    /// <summary>The area that a map with two does not show now.</summary>
    public Rect Other => areas[(areaIndex + 1) % areas.Length];

    /// <summary>Whether the player looks at the whole plan.</summary>
    public bool ShowsAll { get; set; }

    public Rect Shown => ShowsAll ? whole : TotalBounds;

    /// <summary>The dry part of the area that is shown.</summary>
    public Rect VisualBounds => TotalBounds.Intersect(Split(obstacleScale).Dry);

    private static NavController Map => NavController.instance!;

    public void Init(PrefabChecker map)
    {
        (areas, whole) = ([.. map.Areas], map.Plan.Area);
        (edge, obstacleScale) = (map.obstacleEdge, Math.Clamp(map.obstacleScale, 0, MostCovered));
        Show(obstacleScale);
        Dam();
    }

    public void Load(NavCameraProtoBufData record)
    {
        areaIndex = Math.Clamp(record.areaIndex, 0, areas.Length - 1);
        (edge, obstacleScale) = ((MapEdge)record.obstacleEdge, record.obstacleScale);
        Show(obstacleScale);
        Dam();
    }

    /// <summary>Whether it is in what is shown, wet or dry.</summary>
    public bool InVisual(Vector3 place) => Shown.Contains(place.XZ());

    public bool IsSameArea(Vector3 one, Vector3 other) => areas.Any(area => area.Contains(one.XZ()) && area.Contains(other.XZ()));

    /// <summary>Shows the area of that point, or the nearer one if it lies between them.</summary>
    public void ShowAround(Vector2 point) =>
        areaIndex = Enumerable.Range(0, areas.Length).MinBy(area => Vector2.Distance(areas[area].Center, point));

    public void Exchange() => areaIndex = (areaIndex + 1) % areas.Length;

    /// <summary>The water rises or falls, and the player sees it. Agents that it reaches are washed ashore.</summary>
    public void Resize(MapEdge side, float scale, float seconds)
    {
        var before = side == edge ? obstacleScale : 0;
        (edge, obstacleScale) = (side, Math.Clamp(scale, 0, MostCovered));
        Map.navCameraController.ShowAll(LookSeconds);
        Map.AddScaleTween(Tween.To(before, obstacleScale, seconds, Show).On(this).OnComplete(() =>
        {
            Dam();
            Map.RefreshGround();
            foreach (var agent in Map.navPlayers.Concat<NavAgent>(Map.navAIs))
                agent.ComeAshore();
        }));
    }

    private void Dam()
    {
        var wet = Split(obstacleScale).Wet;
        navMeshObstacle.Node.Active = obstacleScale > 0;
        (navMeshObstacle.Center, navMeshObstacle.Size) = (Ground(wet.Center), Ground(wet.Size));
    }

    private void Show(float scale) => water.Cover(Split(scale).Wet, edge);

    /// <summary>The water covers the edge of the whole plan, whichever area is shown.</summary>
    private (Rect Dry, Rect Wet) Split(float scale)
    {
        var (width, height) = (areas[0].Width * scale, whole.Height * scale);
        return edge switch
        {
            MapEdge.Left => (whole with { X = whole.X + width, Width = whole.Width - width }, whole with { Width = width }),
            MapEdge.Right => (whole with { Width = whole.Width - width }, whole with { X = whole.XMax - width, Width = width }),
            MapEdge.Top =>
                (whole with { Height = whole.Height - height }, whole with { Y = whole.YMax - height, Height = height }),
            _ => (whole with { Y = whole.Y + height, Height = whole.Height - height }, whole with { Height = height }),
        };
    }

    private static Vector3 Ground(Vector2 point) => new(point.X, 0, point.Y);
}
