namespace Tideward.Map;

/// <summary>
/// Looks down on a map: dragged, zoomed at the pointer, and sent to places. Its size is half the height of what it shows, in
/// cells.
/// </summary>
public sealed class NavCameraController : Component
{
    public const float cameraSize = 5.12f, minCameraSize = 4.12f;

    /// <summary>
    /// What a pilot's words cover from above, the squads from below, and other panels from both sides, on a page of that size. The plan
    /// fits between them.
    /// </summary>
    private const float PanelsAbove = 86, PanelsBelow = 90, PanelsBeside = 114, ScreenWidth = 1136, ScreenHeight = 640;

    /// <summary>Pins rise from their cells past the northern edge. At the southern one nobody stands, so the squads may cover it.</summary>
    private const float PinsPastTheNorth = 0.3f, SeaInTheSouth = 0.85f;

    /// <summary>How much of the sea around the plan the overall view shows.</summary>
    private const float RoomForTheSea = 1.25f;

    /// <summary>How far past the edge a drag has to pull, in heights of the picture, until the overall view opens.</summary>
    private const float PullToOverall = 0.5f;

    private const float Height = 10, ZoomPerNotch = 1.12f, ZoomPerPress = 1.5f, GlideRate = 10;

    /// <summary>How far the view may reach past the plan, so that nothing stays under the panels at the edges.</summary>
    private static readonly Vector2 Margin = new(1, 1.6f);

    private readonly Queue<Command> commandQueue = [];

    /// <summary>The middle of the picture and its size: as aimed at, and as shown.</summary>
    private (Vector2 Place, float Size) goal = (Vector2.Zero, cameraSize), shown = (Vector2.Zero, cameraSize);

    private bool executing;

    /// <summary>What the player has asked for while the view was being led.</summary>
    private Action? afterwards;

    /// <summary>What the edge has refused of the present drag, in cells.</summary>
    private Vector2 pull;

    /// <summary>The width of the window for each unit of its height, for which the view was fitted.</summary>
    private float aspect = 1;

    private float aside;

    [Part(".")] private Camera currentCamera = null!;

    /// <summary>Draws the other area of a map that has two, for the button that leads there.</summary>
    [Part("Second")] public Camera OtherLens { get; private set; } = null!;

    public ValidArea Area = null!;

    /// <summary>Where to look, and how closely; 0 keeps the size.</summary>
    /// <param name="Overall">It begins with the whole plan in view.</param>
    /// <param name="MayLeave">The view may go past the edge of the plan, since a page covers a part of it.</param>
    public readonly record struct Command(
        Vector3 Destination, float Size, float Seconds, bool Pauses = false, bool MayLeave = false,
        Ease Ease = Ease.InOutSine, bool Overall = false);

    public event Action? AreaChanged;

    public Camera Lens => currentCamera;
    public Vector3 Target => new(goal.Place.X, 0, goal.Place.Y);
    public bool IsBusy => executing || commandQueue.Count > 0;
    public bool IsMinZoom => goal.Size <= minCameraSize;
    public bool IsMaxZoom => Overall && goal.Size >= maxCameraSize;

    /// <summary>The size that shows everything there is to see, between the panels above and below.</summary>
    public float maxCameraSize => SizeFor(Area.Shown) * (Overall ? RoomForTheSea : 1);

    /// <summary>
    /// Whether the whole plan is shown, with both of its areas and the sea around it. Zooming out at the end of the scale leads
    /// there, and zooming in back to the area in the middle.
    /// </summary>
    public bool Overall
    {
        get => Area.ShowsAll;
        private set
        {
            if (Area.ShowsAll == value)
                return;
            Area.ShowsAll = value;
            AreaChanged?.Invoke();
        }
    }

    /// <summary>The share of the window that a panel covers from the left. What was in view stays so beside it.</summary>
    public float Aside { get; set; }

    /// <summary>The edge at which the player pulls, and how near she is to the overall view, from 0 to 1.</summary>
    public (MapEdge Edge, float Share) Pull
    {
        get
        {
            var (across, along) = (MathF.Abs(pull.X), MathF.Abs(pull.Y));
            var edge = across > along ? (pull.X < 0 ? MapEdge.Left : MapEdge.Right) : pull.Y < 0 ? MapEdge.Bottom : MapEdge.Top;
            return (edge, MathF.Min(1, MathF.Max(across, along) / (2 * shown.Size * PullToOverall)));
        }
    }

    private Vector2 Extents => Area.Shown.Size / 2;

    /// <summary>The share of the window's width that panels take at each side, with the player's margin.</summary>
    private static float CoveredBeside =>
        (PanelsBeside + StrangeScreenConfig.MarginOf(isInBattle: false))
        / (ScreenWidth + 2 * StrangeScreenConfig.MarginOf(isInBattle: false));

    /// <summary>The middle of a picture that shows everything.</summary>
    private Vector2 Middle => Area.Shown.Center
        + Vector2.UnitY * ((PinsPastTheNorth + SeaInTheSouth) / 2 + maxCameraSize * (Covered(PanelsAbove) - Covered(PanelsBelow)));

    public void Init(PrefabChecker map)
    {
        Area.Init(map);
        aspect = currentCamera.Aspect;
        Jump(Middle, maxCameraSize);
    }

    /// <summary>Whatever it was sent to look at, it shows the whole of an area again.</summary>
    public void ShowAll(int area, float seconds)
    {
        commandQueue.Clear();
        if (Area.areaIndex != area)
        {
            Area.Exchange();
            AreaChanged?.Invoke();
        }

        AddCommand(Widest(seconds));
    }

    /// <summary>Something happens to all of this area, which whoever looks closely would miss.</summary>
    public void ShowAll(float seconds)
    {
        if (goal.Size < maxCameraSize)
            AddCommand(Widest(seconds));
    }

    /// <summary>Shows the other area of a map that has two.</summary>
    public void ExchangeTotalArea()
    {
        if (!Area.HasSecond || executing)
            return;
        Overall = false;
        Area.Exchange();
        Jump(Middle, maxCameraSize);
        AreaChanged?.Invoke();
    }

    /// <summary>Comes down on the map from above.</summary>
    public void PlayEnterZoom() => shown.Size = maxCameraSize * ZoomPerPress;

    public Vector3 GroundAt(Vector2 screenPoint) => currentCamera.ScreenToGround(screenPoint) ?? Vector3.Zero;

    public void MoveByDrag(Vector2 from, Vector2 to)
    {
        if (executing)
            return;
        var wanted = shown.Place + (GroundAt(from) - GroundAt(to)).XZ();
        goal.Place = shown.Place = Clamp(wanted, shown.Size);
        var refused = wanted - shown.Place;
        pull = Overall ? Vector2.Zero : new(refused.X == 0 ? 0 : pull.X + refused.X, refused.Y == 0 ? 0 : pull.Y + refused.Y);
        if (Pull.Share < 1)
            return;
        pull = Vector2.Zero;
        Overall = true;
        goal = (Middle, maxCameraSize);
    }

    public void EndMoveByDrag() => pull = Vector2.Zero;

    private Command Widest(float seconds) => new(new Vector3(Middle.X, 0, Middle.Y), maxCameraSize, seconds);

    /// <summary>What is under the pointer stays there.</summary>
    public void Wheel(float notches, Vector2 screenPoint)
    {
        if (executing)
            return;
        var before = goal.Size;
        Resize(before * MathF.Pow(ZoomPerNotch, -notches));
        var offset = GroundAt(screenPoint).XZ() - shown.Place;
        goal.Place = Clamp(goal.Place + offset * (1 - goal.Size / before), goal.Size);
    }

    public void ZoomIn() => OnceFree(() => Zoom(1 / ZoomPerPress));

    public void ZoomOut() => OnceFree(() => Zoom(ZoomPerPress));

    /// <summary>Looks at one place after the other.</summary>
    public void AddCommand(Command command) => commandQueue.Enqueue(command);

    public void GlideTo(Vector3 place, float size = 0) => OnceFree(() =>
        goal = (Clamp(place.XZ(), size > 0 ? size : goal.Size), size > 0 ? size : goal.Size));

    public NavCameraProtoBufData Save() => new()
    {
        cameraSize = goal.Size,
        cameraPosition = [goal.Place.X, goal.Place.Y],
        obstacleEdge = (int)Area.edge,
        obstacleScale = Area.obstacleScale,
        areaIndex = Area.areaIndex,
        overall = Overall,
    };

    public void Load(NavCameraProtoBufData record)
    {
        Area.Load(record);
        Overall = record.overall;
        if (record.cameraPosition is [var x, var z] && record.cameraSize > 0)
            Jump(new Vector2(x, z), record.cameraSize);
    }

    protected override void OnStep()
    {
        if (!executing && commandQueue.TryDequeue(out var next))
            Run(Execute(next));
        if (!executing)
        {
            if (aspect != currentCamera.Aspect)
                Refit();
            var share = 1 - MathF.Exp(-GlideRate * Clock.RealDelta);
            shown = (Vector2.Lerp(shown.Place, goal.Place, share), float.Lerp(shown.Size, goal.Size, share));
        }

        aside = float.Lerp(aside, Aside, 1 - MathF.Exp(-GlideRate * Clock.RealDelta));

        // The panels at the right edge don't shrink with a map that moves aside.
        var right = aside * CoveredBeside;
        currentCamera.HalfHeight = shown.Size / (1 - aside - right);
        Node.Position = new Vector3(shown.Place.X - (aside - right) * aspect * currentCamera.HalfHeight, Height, shown.Place.Y);
    }

    /// <summary>The window has another shape. What was seen whole is whole in it too.</summary>
    private void Refit()
    {
        var wasWhole = goal.Size >= maxCameraSize;
        aspect = currentCamera.Aspect;
        goal = wasWhole ? (Middle, maxCameraSize) : (Clamp(goal.Place, goal.Size), goal.Size);
    }

    private void Zoom(float factor)
    {
        Resize(goal.Size * factor);
        goal.Place = Clamp(goal.Place, goal.Size);
    }

    private float SizeFor(Rect seen) => MathF.Max(minCameraSize, MathF.Max(
        (seen.Height + PinsPastTheNorth - SeaInTheSouth) / 2 / (1 - Covered(PanelsAbove) - Covered(PanelsBelow)),
        seen.Width / 2 / aspect / (1 - 2 * CoveredBeside)));

    /// <summary>The share of the window's height that a panel takes there, with the player's margin.</summary>
    private static float Covered(float panel) =>
        (panel + StrangeScreenConfig.resolutionSetOffset) / (ScreenHeight + StrangeScreenConfig.resolutionYAddSetValue);

    private void Resize(float size)
    {
        if (size > maxCameraSize && goal.Size >= maxCameraSize)
            Overall = true;
        else if (Overall && size <= SizeFor(Area.TotalBounds))
        {
            Area.ShowAround(goal.Place);
            Overall = false;
        }

        goal.Size = Math.Clamp(size, minCameraSize, maxCameraSize);
    }

    private void Jump(Vector2 place, float size)
    {
        size = Math.Clamp(size, minCameraSize, maxCameraSize);
        goal = shown = (Clamp(place, size), size);
    }

    private IEnumerator<Wait> Execute(Command command)
    {
        var map = NavController.instance!;
        executing = true;
        if (command.Pauses)
            map.SystemPause(this);
        Overall |= command.Overall;
        var (start, size) = (shown, command.Size > 0 ? command.Size : goal.Size);
        var place = command.Destination.XZ();
        var end = (Place: command.MayLeave ? place : Clamp(place, size), Size: size);
        var gone = 0f;
        while (gone < command.Seconds)
        {
            gone += App.SeenDelta;
            var share = command.Ease.At(Maths.Clamp01(gone / command.Seconds));
            shown = (Vector2.Lerp(start.Place, end.Place, share), float.Lerp(start.Size, end.Size, share));
            yield return Wait.Frame;
        }

        goal = shown = end;
        executing = false;
        if (commandQueue.Count > 0)
            yield break;
        map.SystemResume(this);
        var asked = afterwards;
        afterwards = null;
        asked?.Invoke();
    }

    private void OnceFree(Action move)
    {
        if (IsBusy)
            afterwards += move;
        else
            move();
    }

    private Vector2 Clamp(Vector2 place, float size)
    {
        var room = Vector2.Max(Margin, Extents + Margin - new Vector2(size * aspect, size));
        return Vector2.Clamp(place, Middle - room, Middle + room);
    }
}
