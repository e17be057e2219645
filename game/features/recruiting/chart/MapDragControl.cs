/*
 * Moves the chart under a fixed sonar in three ways: a slow turn, the pointer, and a tween towards
 * a port. OnStep keeps an order that matters: the map moves first, then names and islands follow
 * its new place and angle, and after that the nearest port is measured and chosen. The choice
 * lives in the static RecruitCharapterUI.zhaomudianIndex, an index into ports with -1 for none,
 * which the page reads when it recruits. Select passes a change on to the port's data, the name,
 * the line and the flag.
 */
namespace Tideward.Features.Recruiting;

/// <summary>
/// The sea chart under the sonar. It turns slowly round the sonar's middle and follows the pointer. A port that comes near enough
/// becomes the one where pilots are recruited.
/// </summary>
public sealed class MapDragControl : Element, IPressHandler
{
    private const int NoPortText = 10011266;
    private const float MoveSeconds = 0.5f;
    private const int PingSound = 100100000;
    private static readonly Color PortColor = Color.FromHex(0xFFF0AF);

    /// <summary>Degrees a second.</summary>
    public float RotateSpeed = 1.2f;

    /// <summary>The upper and the lower bound of the chart's place.</summary>
    public Vector2 clampX = new(430, -430), clampY = new(430, -430);

    /// <summary>How near a port has to come.</summary>
    public float radius = 105;

    /// <summary>A shorter touch does not move the chart.</summary>
    public float minTouchedTime = 0.06f;

    [Part] private Box map = null!, names = null!, scope = null!;
    [Part("Between")] private Box room = null!;
    [Part("map")] private ChartPort[] islands = [];
    /// <summary>
    /// The place in this array is the chosen index, and InitRecruitData looks for a RecruitOrder of
    /// index + 1. So the port of order 1 has to stand first, the one of order 2 second, and so on.
    /// </summary>
    [Part("names")] private ChartPort[] ports = [];
    [Part] private StateMachine saomiaoquan = null!;
    [Part] private RecruitQuan quan = null!;
    [Part("portLine")] private PortLine line = null!;
    [Stored] private PortFlag jishiPanel = null!;
    [Part] private Label zuobianTxt = null!, zuobianNameTxt = null!, zuobianXtxt = null!, zuobianYtxt = null!;
    [Part] private Button autoSelectBtn = null!, lastBtn = null!, nextBtn = null!;

    private float angle;
    private bool isTouched;
    private float touchedTime;
    private Vector2 lastPointer;
    private Tween? moving;

    private bool IsMoving => moving is { IsPlaying: true };

    public void OnPress(PointerEvent pointer)
    {
        isTouched = true;
        lastPointer = Box.ScreenToLocal(pointer.Position);
    }

    public void OnRelease(PointerEvent pointer) => LetGo();

    /// <summary>Brings a port into the middle of the sonar.</summary>
    public void AutoSelect(int index)
    {
        moving?.Stop();
        var from = map.At;
        // Shifting the map by the opposite of the port's place brings that port to the middle:
        // with the map at (100, 0) and the port seen at (30, 20), the target is (70, -20). Each
        // step passes through PositionClamp, so a target out of bounds ends at the edge.
        moving = Tween.To(from, from - ports[index].Place, MoveSeconds, PositionClamp).On(this);
    }

    public int GetMinDistanceIndex()
    {
        var nearest = 0;
        for (var i = 1; i < ports.Length; i++)
        {
            // Squared lengths give the same order without a root. Of two equally near ports the
            // first one wins.
            if (ports[i].Place.LengthSquared() < ports[nearest].Place.LengthSquared())
                nearest = i;
        }

        return nearest;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        autoSelectBtn.OnClick = _ => AutoSelect(GetMinDistanceIndex());
        lastBtn.OnClick = _ => AutoSelect(RecruitCharapterUI.zhaomudianIndex switch
        {
            -1 => 0,
            0 => ports.Length - 1,
            var chosen => chosen - 1,
        });
        // With no port chosen, -1 + 1 gives the first port, as the other arrow does; after the
        // last port the remainder leads back to 0.
        nextBtn.OnClick = _ => AutoSelect((RecruitCharapterUI.zhaomudianIndex + 1) % ports.Length);

        // After a fight, as after a start, the chart is new, and yet lies where the player has last sent for somebody.
        if (Array.Find(ports, port => RecruitCharapterUI.GetRecruitDataByOrder(port.order)?.ID == LocalUserStorage.recruitingPort)
            is { } last)
            map.At = -last.Box.At;
    }

    protected override void OnEnable()
    {
        // Select ignores an index that is already set. Starting from none makes the port under the
        // sonar count as new, so its flag is shown again.
        RecruitCharapterUI.zhaomudianIndex = -1;
        LetGo();
        ShowName();
        PositionClamp(map.At);
    }

    protected override void OnStep()
    {
        // The tween's target was worked out for the angle at its start; turning meanwhile would
        // carry the port away from it.
        if (!IsMoving)
            Turn(RotateSpeed * Clock.Delta);
        Drag();
        names.At = map.At;
        names.Node.LocalAngles = map.Node.LocalAngles;
        foreach (var island in islands)
            island.Follow(map.At, angle);
        var sides = room.Rect;
        foreach (var port in ports)
        {
            port.Follow(map.At, angle);
            // Place is counted from the sonar's middle, so the room's sides are shifted by the
            // sonar's position first.
            port.StayBetween(sides.X - scope.Node.LocalPosition.X, sides.XMax - scope.Node.LocalPosition.X);
        }

        var nearest = GetMinDistanceIndex();
        var distance = ports[nearest].Place.Length();
        // With a radius of 105 this is 1 up to a distance of 52.5, 0.9 where a port becomes
        // chosen, and 0 from 577.5 on.
        quan.Step = Math.Clamp(1.1f - distance / (5 * radius), 0, 1);
        Select(distance <= radius ? nearest : -1);
        if (RecruitCharapterUI.zhaomudianIndex is >= 0 and var chosen)
            line.Reach(ports[chosen].Place, jishiPanel.Box);
    }

    private void Turn(float degrees)
    {
        angle = Maths.Repeat(angle + degrees, 360);
        map.Node.LocalAngles = new Vector3(0, 0, angle);
        // The map's place has to circle the sonar's middle by the same step, or the chart would
        // only spin about itself. A place of (100, 0) turned by 90 degrees becomes (0, 100).
        var (sin, cos) = MathF.SinCos(degrees / Maths.ToDegrees);
        map.At = new Vector2(map.At.X * cos - map.At.Y * sin, map.At.X * sin + map.At.Y * cos);
    }

    private void Drag()
    {
        if (!isTouched)
            return;
        if (!Pointer.Enabled)
        {
            LetGo();
            return;
        }

        var pointer = Box.ScreenToLocal(Input.Pointer);
        touchedTime += Clock.Delta;
        if (touchedTime > minTouchedTime && pointer != lastPointer)
        {
            moving?.Stop();
            PositionClamp(map.At + pointer - lastPointer);
        }

        // Kept up to date during the first moments of a touch too, so that movement made before
        // minTouchedTime is dropped and the chart doesn't jump to catch up.
        lastPointer = pointer;
    }

    private void LetGo() => (isTouched, touchedTime) = (false, 0);

    private void PositionClamp(Vector2 at)
    {
        // The bounds hold the upper value in X and the lower in Y, hence the swapped look: 500
        // becomes 430.
        map.At = new Vector2(Math.Clamp(at.X, clampX.Y, clampX.X), Math.Clamp(at.Y, clampY.Y, clampY.X));
        zuobianTxt.Text = $"[ {map.At.X:f2} , {map.At.Y:f2} ]";
        // Drawn at random on each move, and unrelated to the chart's place: 1234 is shown as
        // 123.4.
        zuobianXtxt.Text = $"[ {Whim.Range(1000, 10000) / 10f:f1} ]";
        zuobianYtxt.Text = $"[ {Whim.Range(1000, 10000) / 10f:f1} ]";
    }

    private void Select(int index)
    {
        // Between two ports the flag stays.
        if (index == RecruitCharapterUI.zhaomudianIndex || (index < 0 && IsMoving))
            return;
        RecruitCharapterUI.zhaomudianIndex = index;
        // Has to follow the new index, which it reads, and precede ShowName and the flag, which
        // read the data it finds.
        RecruitCharapterUI.InitRecruitData();
        ShowName();
        if (index < 0)
        {
            jishiPanel.Fold();
            return;
        }

        InterfaceSound.Play(PingSound);
        saomiaoquan.Play("Ping");
        jishiPanel.Show(RecruitCharapterUI.recruitData!);
    }

    private void ShowName()
    {
        var chosen = RecruitCharapterUI.zhaomudianIndex;
        foreach (var (index, port) in ports.Index())
            port.Chosen = index == chosen;
        line.Node.Active = chosen >= 0;
        autoSelectBtn.Node.Active = chosen < 0;
        (zuobianNameTxt.Text, zuobianNameTxt.Color) = chosen < 0
            ? (DataTools.GetLanguageString(NoPortText), Color.White)
            : (RecruitCharapterUI.recruitData?.RecruitName ?? "", PortColor);
    }
}
