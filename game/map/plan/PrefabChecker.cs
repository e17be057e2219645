namespace Tideward.Map;

/// <summary>
/// The root of a map: its plan as text, its pieces, and everything else that is written below it. The plan becomes the ground,
/// the walls and the patches. The manual of the maps explains it.
/// </summary>
public sealed class PrefabChecker : Component
{
    private const string LandingSigns = "ABC";

    /// <summary>Prevents anything from slipping between two walls that only touch at their corners.</summary>
    private const float Overlap = 0.03f;

    /// <summary>Cells of open water around the plan, for windows of any shape.</summary>
    private const int Rim = 12;

    /// <summary>How far its beaches go out into the sea, where nothing walks; and along the water within the plan.</summary>
    private const float LeastBeach = 0.14f, MostBeach = 1.9f, InnerBeach = 0.22f;

    /// <summary>A cell is far smaller here than on a chart.</summary>
    private const float CoastScale = 2.2f;

    private static readonly ShaderName ScaleName = new("_Scale");

    /// <summary>The plan, a text for each row from the north.</summary>
    public string[] rows = [];

    /// <summary>The land's colours, as on the charts: salt, highland, swamp, city, desert, ash, mirror or seabed.</summary>
    public string ground = "salt";

    /// <summary>What stands on the walls, in turn.</summary>
    public Sprite[] walls = [];

    /// <summary>Whether the walls stand on plots instead of the bare ground.</summary>
    public bool plots = true;

    /// <summary>The sights of the place. They cannot be walked on.</summary>
    public List<MapLandmark> landmarks = [];

    /// <summary>The picture of the pilot who comments on the map when it opens, and the id of what she says.</summary>
    public Sprite? speaker;
    public int words;

    /// <summary>Its pieces. Those with a delay come later.</summary>
    public List<NavAIInitialData> navAIInitialDataList = [];

    /// <summary>The row of <see cref="ChessData"/> of the pieces that blow up.</summary>
    public int blastIndex = 9;

    /// <summary>The rows of <see cref="MapSkillData"/> on offer here.</summary>
    public int[] skills = [];

    /// <summary>
    /// The columns at which a plan is cut in two, the last of the first area and the first of the second; none for one area.
    /// </summary>
    public int[] areaColumns = [];

    /// <summary>The share of it that lies under water when the map opens, and on which side.</summary>
    public float obstacleScale;
    public MapEdge obstacleEdge;

    /// <summary>The battle of an opening that is told on this map; 0 for a map that is played.</summary>
    public int prologueBattleIndex;

    /// <summary>Rows of the sound table.</summary>
    public int criTableIndex, battleCriTableIndex;

    /// <summary>The field of its battles, and of those in some part of it.</summary>
    public string defaultSceneName = "";
    public List<BackGroundSectionIdentifier> backGroundSectionIdentifiers = [];

    private Texture? shore;

    public MapPlan Plan => field ??= new(rows);

    /// <summary>The plan with the sea around it, seen from above.</summary>
    public Rect Sea => new(
        Plan.Area.X - Rim, Plan.Area.Y - Rim, Plan.Area.Width + 2 * Rim, Plan.Area.Height + 2 * Rim);

    /// <summary>The shore in this area, for a drawing with <see cref="LandMaterial"/>. No two maps have the same bays.</summary>
    public Texture Shore => shore ??= new Coast(
        (column, row) => Plan[(column - Rim, row - Rim)] != MapPlan.Edge, BeachAt, rows.Sum(row => row.Sum(sign => sign)), 1)
        .Survey(Plan.Width + 2 * Rim, Plan.Height + 2 * Rim);

    public Material LandMaterial
    {
        get
        {
            if (field is null)
            {
                field = Game.Load<Material>($"coast_{ground}")!.Copy();
                field.Values.Set(ScaleName, CoastScale);
            }

            return field;
        }
    }

    /// <summary>The first landing place belongs to the player, whatever else the stage says.</summary>
    public IEnumerable<string> Landings => LandingSigns.Select(sign => $"{sign}").Where(Plan.Places.ContainsKey);

    public IEnumerable<Rect> Areas => areaColumns is not [var last, var first]
        ? [Plan.Area]
        : [Plan.Area with { Width = last + 1 }, Plan.Area with { X = Plan.Area.X + first, Width = Plan.Width - first }];

    /// <summary>The pieces of the plan's blast signs need no description.</summary>
    public IEnumerable<NavAIInitialData> Pieces => navAIInitialDataList.Concat(Plan.Find(MapPlan.Blast).Select((_, place) =>
        new NavAIInitialData { navAgentType = NavAgentType.Enemy102, index = blastIndex, agentName = $"blast{place + 1}" }));

    public string GetSceneName(Vector3 place) =>
        backGroundSectionIdentifiers.Find(section => section.Inside(place.XZ()))?.sceneName ?? defaultSceneName;

    public static WalkableArea GroundOf(MapPlan plan) => new()
    {
        Points = Corners(plan.Area),
        Holes = [.. plan.Obstructions().Select(wall => Corners(new Rect(
            wall.Area.X - Overlap, wall.Area.Y - Overlap, wall.Area.Width + 2 * Overlap, wall.Area.Height + 2 * Overlap)))],
    };

    protected override void OnCreate()
    {
        if (Plan.Height == 0)
            return;
        Node.Add(GroundOf(Plan));
        new Node("Ground", Node).Add(new MapGround { Checker = this });
        foreach (var (name, place) in Plan.Places)
            new Node($"Place-{name}", Node).LocalPosition = place;
        foreach (var (index, sign) in MapPlan.Barriers.Index())
        {
            foreach (var place in Plan.Find(sign))
                Place<NavObstacle>("MapBarrier", place).GroupIndex = index + 1;
        }

        foreach (var patch in Plan.Patches(MapPlan.Brushwood))
            Place<NavTriggerBrushwood>("MapReeds", Vector3.Zero).Cover(Plan, patch);
        foreach (var patch in Plan.Patches(MapPlan.Mud))
            Place<NavTriggerOnce>("MapMud", Vector3.Zero).Cover(Plan, patch);
        foreach (var patch in Plan.Patches(MapPlan.Swamp))
            Place<NavTriggerOnce>("MapSwamp", Vector3.Zero).Cover(Plan, patch);
        foreach (var patch in Plan.Patches(MapPlan.Trap))
            Place<NavTriggerOnce>("MapTrap", Vector3.Zero).Cover(Plan, patch);
    }

    protected override void OnDestroy() => shore?.Unload();

    private static Vector2[] Corners(Rect area) =>
        [area.Min, new(area.XMax, area.Y), area.Max, new(area.X, area.YMax)];

    private (float Least, float Most) BeachAt(Vector2 place)
    {
        var inwards = MathF.Min(
            MathF.Min(place.X, Plan.Width + 2 * Rim - place.X), MathF.Min(place.Y, Plan.Height + 2 * Rim - place.Y)) - Rim;
        return (LeastBeach, Maths.Lerp(MostBeach, InnerBeach, Math.Clamp(inwards - 1, 0, 1)));
    }

    private T Place<T>(string template, Vector3 at)
        where T : Component
    {
        var made = Game.Load<Template>(template)!.Spawn<T>(Node);
        made.Node.Position = at;
        return made;
    }
}

/// <summary>A part of a map whose battles have a field of their own.</summary>
public sealed class BackGroundSectionIdentifier
{
    public bool circle;
    public Vector2 center;

    /// <summary>Width and depth. For a circle, the first is the radius.</summary>
    public Vector2 size;
    public string sceneName = "";

    public bool Inside(Vector2 point)
    {
        var way = Vector2.Abs(point - center);
        return circle ? way.Length() < size.X : way.X <= size.X / 2 && way.Y <= size.Y / 2;
    }
}
