namespace Tideward.Debugging;

/// <summary>
/// Travels along the line that the player draws from it. Its siblings shape the way: one named "Not" cuts a line that crosses it,
/// and over "add" and "reduce" it goes faster and slower.
/// </summary>
public sealed class DrawByMouse : Component
{
    /// <summary>The least distance between two points of the line.</summary>
    public float minSampleDValue = 8;

    /// <summary>In units a second.</summary>
    public float movingSpeed = 160;

    /// <summary>What a zone adds to the speed, or takes from it.</summary>
    public float zoneSpeed = 80;

    /// <summary>Lies in the middle of the sheet.</summary>
    public LineDrawer lineRenderer = null!;

    [Part(".")] private Box item = null!;
    private Box backGround = null!;
    private Rect[] obstacles = [], fastZones = [], slowZones = [];

    public bool Moving { get; private set; }

    private List<Vector3> LinePoints => lineRenderer.Points;

    private Vector3 Place
    {
        get => new(item.At, 0);
        set => item.At = value.XY();
    }

    protected override void OnStart()
    {
        backGround = Node.Parent!.Get<Box>()!;
        obstacles = Siblings("Not");
        fastZones = Siblings("add");
        slowZones = Siblings("reduce");
    }

    protected override void OnStep()
    {
        if (Input.PointerWentDown)
        {
            LinePoints.Clear();
            Moving = false;
        }
        else if (Input.PointerWentUp)
        {
            Moving = LinePoints.Count > 0;
        }

        if (Input.PointerHeld)
            Draw(new Vector3(backGround.ScreenToLocal(Input.Pointer), 0));
        if (Moving)
            Travel(Clock.Delta * (movingSpeed + zoneSpeed * (Count(fastZones) - Count(slowZones))));
    }

    private Rect[] Siblings(string name) =>
        [.. backGround.Node.Children.Where(node => node.Name == name).Select(node => node.Get<Box>()!.RectInParent)];

    private int Count(Rect[] zones)
    {
        var count = 0;
        foreach (var zone in zones)
            count += zone.Contains(item.At) ? 1 : 0;
        return count;
    }

    private void Draw(Vector3 pointer)
    {
        if (LinePoints.Count == 0)
        {
            if (item.Contains(Input.Pointer))
                lineRenderer.SetPoints(Place, pointer);
        }
        else if (Vector3.Distance(LinePoints[^1], pointer) > minSampleDValue)
        {
            if (IsBlocked(LinePoints[^1], pointer))
                LinePoints.Clear();
            else
                LinePoints.Add(pointer);
        }
    }

    private bool IsBlocked(Vector3 from, Vector3 to)
    {
        foreach (var obstacle in obstacles)
        {
            var wall = new Bounds(new(obstacle.Center, 0), new(obstacle.Size, 1));
            if (wall.Meets(new Ray(from, to - from), out var distance) && distance <= Vector3.Distance(from, to))
                return true;
        }

        return false;
    }

    private void Travel(float step)
    {
        while (LinePoints.Count > 1)
        {
            var rest = Vector3.Distance(Place, LinePoints[1]);
            if (rest > step)
            {
                LinePoints[0] = Place = Vector3.Lerp(Place, LinePoints[1], step / rest);
                return;
            }

            step -= rest;
            Place = LinePoints[1];
            LinePoints.RemoveAt(0);
        }

        Moving = false;
    }
}
