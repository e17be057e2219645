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
    private const float SecondsToRepeat = 0.6f, SecondsBetween = 0.13f;
    private const float FramePadding = 5;

    /// <summary>The next row of a list that was scrolled comes within this time.</summary>
    private const float SecondsToCome = 0.3f;

    private static PadHand? instance;

    [Part] private Box frame = null!, spot = null!;

    private OLUIPage? page;
    private Box? target;
    private Vector2 place, lastWay;
    private float untilNext, lastRest, lastCrossRest;

    /// <summary>Where the frame follows a list that has been scrolled, and until when.</summary>
    private (Vector2 Way, float Until) followed;

    /// <summary>
    /// Until a button that costs something, and was pointed out, takes an A. Every A before that begins it anew.
    /// </summary>
    private float untilRead;

    private int calledAt;

    /// <summary>Resting: the mouse or the keyboard is in use, and the next A only shows the hand again.</summary>
    private bool isPointing, isPressing, isResting;

    /// <summary>Whether A was struck and is not the hand's.</summary>
    public static bool LetsGoOn => GamepadControl.GetAdown() && !(instance.IsAlive() && instance.TakesPress);

    /// <summary>The control on which the hand lies.</summary>
    public static Box? Target => instance is { isPointing: true, isResting: false } hand ? hand.target : null;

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
    /// <param name="scrolls">Whether a list keeps her until it has shown all that it has that way.</param>
    public static Box? After(Box? control, Vector2 way, bool scrolls = true)
    {
        control ??= scrolls ? null : Target;
        return control is null
            ? instance?.Next(way)
            : PadRoads.Next(ScreenQuery.VisibleRect(control).Center, control, way, scrolls ? control.Node : null);
    }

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
            Lose();
        untilRead -= Clock.RealDelta;
        if (GamepadControl.GetleftAxis().Length() <= DeadZone)
            lastRest = Clock.RealTime;
        if (Cross == Vector2.Zero)
            lastCrossRest = Clock.RealTime;

        if ((isPointing && GamepadControl.GetBdown()) || !IsPageOpen() || page is { } old && !old.isActive())
            LetGo();
        else if (!Input.IsOnGamepad)
            Rest();
        else if (Pointer.Enabled)
            Work();
        Show();
    }

    /// <summary>Whether the next push follows the lesson. On a page on which the hand points at nothing yet, it always does.</summary>
    private bool IsGuided => !isPointing || PadLesson.Leads;

    private Node? Under => isPointing ? target?.Node ?? HitTest.Top(place)?.Node : null;

    private static Vector2 Cross => new(GamepadControl.GetHAT_X(), -GamepadControl.GetHAT_Y());

    /// <summary>One arm of the cross. A thumb that rolls onto the next one, and perhaps back, has pushed once.</summary>
    private Vector2 Arm => Cross is { X: not 0, Y: not 0 } both
        ? Vector2.Dot(both, lastWay) > 0 ? lastWay : both with { X = 0 }
        : Cross;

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
        var way = lastCrossRest > OLUIPage.ChangedAt ? Arm : Vector2.Zero;
        untilNext = way == lastWay ? untilNext - Clock.RealDelta : 0;
        if (way == Vector2.Zero || untilNext > 0)
        {
            lastWay = way;
            Follow();
            return;
        }

        var isHeld = way == lastWay;
        untilNext = isHeld ? SecondsBetween : SecondsToRepeat;
        lastWay = way;
        followed = default;
        if (!isPointing)
            PadLesson.Begin();
        else if (isHeld)
            PadLesson.Leave();

        if (IsGuided && PadLesson.PlaceInScene is { } sight)
        {
            PadLesson.Leave();
            Point(sight);
        }
        else if (Next(way) is { } next)
        {
            PadLesson.Count(next);
            GoTo(next);
        }
        else if (PadRoads.Scroll(Under, way))
        {
            followed = (way, Clock.RealTime + SecondsToCome);
        }
    }

    /// <summary>Goes on to the row that a list has just brought.</summary>
    private void Follow()
    {
        if (Clock.RealTime >= followed.Until || !isPointing || Next(followed.Way) is not { } next)
            return;
        followed = default;
        GoTo(next);
    }

    /// <summary>What the cross itself has scrolled away leaves the hand in its list, of which there is more to see.</summary>
    private void Lose()
    {
        if (Clock.RealTime < followed.Until)
            Point(place);
        else
            LetGo();
    }

    private void GoTo(Box control)
    {
        Take(control);
        PadRoads.Reveal(control);
    }

    private Box? Next(Vector2 way)
    {
        var left = isPointing ? target : null;
        var from = left is not null ? PlaceOn(left) : isPointing ? place : Screen.Size / 2;
        return IsGuided && PadLesson.Control is { } goal && goal != left && ScreenQuery.Obstacle(goal, afterLull: true) is null
            ? goal
            : PadRoads.Next(from, left, way, Under);
    }

    /// <summary>A slider is taken where it stands, so that the press alone doesn't move it, and a text at its link.</summary>
    private static Vector2 PlaceOn(Box control) => control.Node.Get<HrefText>()?.LinkPlace
        ?? ScreenQuery.VisibleRect(control.Node.Get<Slider>()?.Handle ?? control).Center;

    private void Take(Box control)
    {
        Point(PlaceOn(control));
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
            PadLesson.Press(place);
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
