namespace Tideward.UI;

/// <summary>
/// The gamepad's way to whatever a mouse can reach on a page. The cross leaps from control to control, the left stick wanders, the
/// right one scrolls, and A presses what the hand points at. Until the player calls it, and while it points at nothing, A is left to
/// the page's red button.
/// </summary>
public sealed class PadHand : Element
{
    private const float DeadZone = 0.3f;
    private const float ScreensPerSecond = 0.9f;
    private const float NotchesPerSecond = 10;
    private const float SecondsToRepeat = 0.4f, SecondsBetween = 0.13f;
    private const float FramePadding = 5;

    /// <summary>A pixel aside counts as so many ahead.</summary>
    private const float Aside = 2;

    /// <summary>The share of the window from which on a control lies behind the others, to turn a leaf or close a page.</summary>
    private const float LargestShare = 0.4f;

    private static PadHand? instance;

    [Part] private Box frame = null!, spot = null!;

    private OLUIPage? page;
    private Box? target;
    private Vector2 place, lastWay;
    private float untilNext, lastRest, lastCrossRest;

    /// <summary>
    /// Until a button that costs something, and was pointed out, takes an A. Every A before that begins it anew.
    /// </summary>
    private float untilRead;

    private int calledAt;

    /// <summary>Resting: the mouse or the keyboard is in use, and the next A only shows the hand again.</summary>
    private bool isPointing, isPressing, isResting;

    /// <summary>Whether A was struck and is not the hand's.</summary>
    public static bool LetsGoOn => GamepadControl.GetAdown() && !(instance.IsAlive() && instance.TakesPress);

    /// <summary>What a lesson points at. The first push of the cross leads there.</summary>
    public static Node? Goal { get; set; }

    /// <summary>Where the window shows it, if it is no control but stands in the scene.</summary>
    public static Vector2? GoalInScene { get; set; }

    private bool TakesPress => isPointing && (isResting || calledAt == Clock.Frame || target is not null || page!.IsTouchable
        || HitTest.Top(place)?.Node is { } under
            && (under.GetAbove<IPressHandler>() is not null || under.GetAbove<ChartCamera>() is not null));

    /// <summary>Shows a player with a gamepad where an answer is given, without giving it.</summary>
    public static void PointAt(Box control)
    {
        if (!Input.IsOnGamepad || !instance.IsAlive())
            return;
        instance.Take(control);

        // The stroke that called the hand is not its first press.
        instance.calledAt = Clock.Frame;
        instance.untilRead = PressTimes.Pause;
    }

    /// <summary>Where a push of the cross leads from that control; without one, from where the hand is.</summary>
    public static Box? After(Box? control, Vector2 way) => control is null
        ? instance?.Next(way)
        : Next(ScreenQuery.VisibleRect(control).Center, control, way);

    protected override void OnCreate()
    {
        base.OnCreate();
        instance = this;
    }

    protected override void OnStep()
    {
        // It waits on its page while another lies above, and goes with the control that it points at.
        isPointing = page is not null && OLUIPage.GetLastPage() == page;
        if (isPointing && target is not null && !(target.IsAlive() && ScreenQuery.IsVisible(target)))
            LetGo();
        untilRead -= Clock.RealDelta;
        if (GamepadControl.GetleftAxis().Length() <= DeadZone)
            lastRest = Clock.RealTime;
        if (Cross == Vector2.Zero)
            lastCrossRest = Clock.RealTime;

        if (GamepadControl.GetBdown() || !IsPageOpen() || page is { } old && !old.isActive())
            LetGo();
        else if (!Input.IsOnGamepad)
            Rest();
        else if (Pointer.Enabled)
            Work();
        Show();
    }

    private static Vector2 Cross => new(GamepadControl.GetHAT_X(), -GamepadControl.GetHAT_Y());

    private static bool IsPageOpen()
    {
        for (var i = 0; i < OLUIPage.allPages.Count; i++)
        {
            if (OLUIPage.allPages[i] is { type: not UIType.Fixed } page && page.isActive())
                return true;
        }

        return false;
    }

    private void Rest()
    {
        if (isPressing)
            Release();
        isResting = page is not null;
    }

    private void Work()
    {
        if (isResting)
        {
            isResting = false;
            calledAt = Clock.Frame;
        }

        Leap();
        Wander();
        Press();
    }

    private void Leap()
    {
        // The stroke that has called the page, or an order that is still held, points at nothing on it.
        var way = lastCrossRest > OLUIPage.ChangedAt ? Cross : Vector2.Zero;
        untilNext = way == lastWay ? untilNext - Clock.RealDelta : 0;
        if (way == Vector2.Zero || untilNext > 0)
        {
            lastWay = way;
            return;
        }

        untilNext = way == lastWay ? SecondsBetween : SecondsToRepeat;
        lastWay = way;
        if (!isPointing && Goal.IsAlive() && GoalInScene is { } sight)
            Point(sight);
        else if (Next(way.Normalized()) is { } next)
            Take(next);
        else if (HitTest.Top(place)?.Node.GetAbove<ScrollView>() is not null)
            InputFeed.Scroll(way.Y - way.X);
    }

    private Box? Next(Vector2 way)
    {
        if (isPointing)
            return Next(place, target, way);
        return Goal.IsAlive() && Goal.Get<Box>() is { } goal && ScreenQuery.Obstacle(goal, afterLull: true) is null
            ? goal
            : Next(Screen.Size / 2, null, way);
    }

    private static Box? Next(Vector2 from, Box? left, Vector2 way) =>
        ScreenQuery.Controls()
            .Concat(ScreenQuery.Graphics().OfType<HrefText>().Where(ShowsLink).Select(text => text.Box))
            .Where(box => box != left)
            .Select(box => (Box: box, Distance: Distance(from, way, ScreenQuery.VisibleRect(box))))
            .Where(each => each.Distance < float.PositiveInfinity)
            .OrderBy(each => each.Distance)
            .Select(each => each.Box)
            .FirstOrDefault(box => ScreenQuery.Obstacle(box, afterLull: true) is null);

    /// <summary>One that is scrolled out of its list lies behind whatever stands there.</summary>
    private static bool ShowsLink(HrefText text) =>
        text.LinkPlace is { } link && ScreenQuery.VisibleRect(text.Box).Contains(link);

    private static float Distance(Vector2 from, Vector2 way, Rect control)
    {
        var ahead = Vector2.Dot(control.Center - from, way);
        var nearest = Vector2.Clamp(from, control.Min, control.Max) - from;
        var aside = (nearest - way * Vector2.Dot(nearest, way)).Length();
        var isBackground = control.Width * control.Height > LargestShare * Screen.Width * Screen.Height;
        return ahead < 1 || isBackground ? float.PositiveInfinity : ahead + Aside * aside;
    }

    /// <summary>A slider is taken where it stands, so that the press alone doesn't move it, and a text at its link.</summary>
    private void Take(Box control)
    {
        Point(control.Node.Get<HrefText>()?.LinkPlace
            ?? ScreenQuery.VisibleRect(control.Node.Get<Slider>()?.Handle ?? control).Center);
        target = control;
    }

    private void Wander()
    {
        // A stick that still steers the battle before the page is not meant for it.
        if (GamepadControl.GetleftAxis() is var stick && stick.Length() > DeadZone && lastRest > OLUIPage.ChangedAt)
        {
            var from = isPointing ? place : Screen.Size / 2;
            var step = stick * (ScreensPerSecond * Screen.Height * Clock.RealDelta);
            Point(Vector2.Clamp(from + step, Vector2.Zero, Screen.Size - Vector2.One));
        }

        if (GamepadControl.GetrihtAxis().Y is var turn && MathF.Abs(turn) > DeadZone)
        {
            InputFeed.MovePointer(PlaceToScroll(), Key.PadA);
            InputFeed.Scroll(turn * NotchesPerSecond * Clock.RealDelta);
        }
    }

    /// <summary>Without a list or a chart under the hand, the largest list in sight.</summary>
    private Vector2 PlaceToScroll()
    {
        var here = isPointing ? place : Screen.Size / 2;
        var under = HitTest.Top(here)?.Node;
        if (under?.GetAbove<IWheelHandler>() is not null and not ScrollView { Range: { X: 0, Y: 0 } }
            || (under is null && OLUIPage.GetLastPage() is { IsTouchable: true }))
            return here;
        return ScreenQuery.Lists().Select(list => ScreenQuery.VisibleRect(list.Viewport))
            .OrderByDescending(rect => rect.Width * rect.Height).Select(rect => rect.Center).FirstOrDefault(here);
    }

    private void Point(Vector2 position)
    {
        page = OLUIPage.GetLastPage();
        isPointing = true;
        target = null;
        place = position;
        InputFeed.MovePointer(position, Key.PadA);
    }

    private void Press()
    {
        if (GamepadControl.GetAdown() && TakesPress && Clock.Frame != calledAt && OLUIPage.HearsKeys)
        {
            if (untilRead > 0)
            {
                untilRead = PressTimes.Pause;
                return;
            }

            // What it points at may have moved along with its list, and the pointer may have gone to scroll another.
            if (target is not null)
                Take(target);
            else
                InputFeed.MovePointer(place, Key.PadA);
            isPressing = true;
            InputFeed.PressPointer(Key.PadA);
        }
        else if (isPressing && !Input.IsHeld(Key.PadA))
        {
            Release();
        }
    }

    private void Release()
    {
        isPressing = false;
        InputFeed.ReleasePointer();
    }

    private void LetGo()
    {
        if (isPressing)
            Release();
        page = null;
        target = null;
        isPointing = isResting = false;
    }

    private void Show()
    {
        var isShown = isPointing && !isResting;
        frame.Node.Active = isShown && target is not null;
        spot.Node.Active = isShown && target is null;
        if (!isShown)
            return;
        spot.At = Box.ScreenToLocal(place);
        if (target is null)
            return;
        var rect = ScreenQuery.VisibleRect(target);
        var (lower, upper) = (Box.ScreenToLocal(rect.Min), Box.ScreenToLocal(rect.Max));
        frame.At = (lower + upper) / 2;
        frame.Size = upper - lower + new Vector2(2 * FramePadding);
    }
}
