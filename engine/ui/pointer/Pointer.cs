namespace Tideward.Engine.UI;

/// <summary>Turns the mouse into events for the front-most element under it, at the start of each frame.</summary>
public static class Pointer
{
    private const float LeastSlack = 8, SlackOfHeight = 0.02f;

    private static readonly PointerEvent Event = new();
    private static readonly List<Node> Hovered = [];
    private static Node? pressOrigin;
    private static Node? pressed;

    /// <summary>What the player still holds, although its press was cut off.</summary>
    private static Node? gripped;

    private static Node? clickable;
    private static Node? dragged;
    private static Node? focused;
    private static Node? lastClicked;
    private static Vector2 lastClickAt;
    private static Vector2 lastClickScreen;
    private static float lastClickTime = float.NegativeInfinity;
    private static bool wasClickSlow;
    private static Node? firstOfSeries;
    private static Vector2 lastPressAt;
    private static float lastPressTime = float.NegativeInfinity;
    private static float partOfNotch;
    private static Vector2 restsAt;

    static Pointer() => World.Resetting += Reset;

    /// <summary>
    /// Pixels that a hand may tremble while it clicks. Further away a press becomes a drag, and the next one is on another spot.
    /// </summary>
    public static float Slack => MathF.Max(LeastSlack, SlackOfHeight * Screen.Height);

    /// <summary>The switch for all interface input. Switching it off ends a press without a click.</summary>
    public static bool Enabled { get; set; } = true;

    /// <summary>Whether the pointer is over any element, also while input is switched off.</summary>
    public static bool IsOverUI => HitTest.Top(Input.Pointer) is not null;

    /// <summary>Whether the present or last press began on an element.</summary>
    public static bool PressedOnUI { get; private set; }

    public static Node? Focus
    {
        get => focused.IsAlive() ? focused : null;
        set
        {
            if (focused == value)
                return;
            var before = focused;
            focused = value;
            Delivery.Send<IFocusHandler>(before, Event, static (handler, _) => handler.OnBlur());
            Delivery.Send<IFocusHandler>(value, Event, static (handler, _) => handler.OnFocus());
        }
    }

    /// <summary>
    /// Whether a press there is the second half of a double click that was meant for something else: a page that has opened under
    /// the pointer meanwhile must not take it.
    /// </summary>
    public static bool IsStray(Vector2 point, Node? over) => Delivery.Find<IClickHandler>(over, Event) is var hit && hit != lastClicked
        && FollowsClick(point, (wasClickSlow ? hit?.Get<IClickHandler>()?.DoubleClickSeconds : null) ?? PressTimes.DoubleClick);

    /// <summary>Whether the last click belongs to a row on one spot that has begun on something else.</summary>
    public static bool IsRowFromElsewhere => Event.BeganElsewhere;

    /// <summary>The moment of <see cref="Clock.RealTime"/> since which the pointer has not left the spot where it is.</summary>
    public static float RestsSince { get; private set; } = float.NegativeInfinity;

    /// <summary>Whoever presses a button at its edge may slip off it, and still means the button.</summary>
    private static Vector2 Spot =>
        pressOrigin is not null && !Input.PointerWentDown && !Event.IsDragging && Event.IsSlip ? Event.PressPosition : Event.Position;

    /// <summary>Whether a press is under way that began on the node or below.</summary>
    public static bool IsPressWithin(Node node) => pressOrigin is { } origin && origin.IsWithin(node);

    /// <summary>The press that is under way has done its work, and will not click.</summary>
    public static void ForgoClick() => clickable = null;

    /// <summary>The last click has settled something. Those that follow on the same spot were meant for that, whatever they hit.</summary>
    public static void EndSeries() => firstOfSeries = null;

    /// <summary>Takes its place in the frame behind the sampling of the input.</summary>
    internal static void Start()
    {
        Event.Position = Input.Pointer;
        World.Hook(FramePhase.Input, Step);
    }

    private static void Reset()
    {
        Enabled = true;
        PressedOnUI = false;
        pressOrigin = pressed = gripped = clickable = dragged = focused = lastClicked = firstOfSeries = Event.Over = null;
        lastClickTime = lastPressTime = RestsSince = float.NegativeInfinity;
        partOfNotch = 0;
        Event.Camera = null;
        Event.IsDragging = false;
        Hovered.Clear();
    }

    private static void Step()
    {
        Event.Delta = Input.Pointer - Event.Position;
        Event.Position = Input.Pointer;
        if (Vector2.Distance(Event.Position, restsAt) > Slack)
            (restsAt, RestsSince) = (Event.Position, Clock.RealTime);
        Event.Wheel = Input.Wheel;
        partOfNotch = partOfNotch * Event.Wheel < 0 ? Event.Wheel : partOfNotch + Event.Wheel;
        Event.Notches = (int)partOfNotch;
        partOfNotch -= Event.Notches;
        if (Input.PointerWentDown)
        {
            PressedOnUI = IsOverUI;
            NoteSeries();
        }

        KeepGrip();
        if (!Enabled)
        {
            Release(mayClick: false);
            Hover(null);
            return;
        }

        Deed.Pass(Input.AnyWentDown);
        if (Event.Delta != Vector2.Zero || Event.Wheel != 0 || Input.PointerWentDown || Input.PointerWentUp)
            Hover(HitTest.Top(Spot)?.Node);
        if (Event.Wheel != 0)
            Delivery.Send<IWheelHandler>(Delivery.Find<IWheelHandler>(Event.Over, Event), Event, static (h, e) => h.OnWheel(e));
        if (Input.PointerWentDown)
            Press();
        else if (gripped is not null && TakesPress(gripped))
            GripAgain(gripped);
        else if (pressOrigin is not null && (Event.Delta != Vector2.Zero || (Event.IsDragging && Event.Grasp.IsBehind)))
            Drag();

        // Another window that comes in front of a press ends it, which is no consent.
        if (!Input.PointerHeld)
            Release(mayClick: App.HasFocus);
    }

    private static void Hover(Node? over)
    {
        Event.Over = over;
        for (var i = Hovered.Count - 1; i >= 0; i--)
        {
            var node = Hovered[i];
            if (over is not null && over.IsWithin(node))
                continue;
            Hovered.RemoveAt(i);
            Delivery.Send<IHoverHandler>(node, Event, static (handler, pointer) => handler.OnExit(pointer));
        }

        for (var node = over; node is not null; node = node.Parent)
        {
            if (Hovered.Contains(node))
                continue;
            Hovered.Add(node);
            Delivery.Send<IHoverHandler>(node, Event, static (handler, pointer) => handler.OnEnter(pointer));
        }
    }

    private static void Press()
    {
        Release(mayClick: false);
        if (IsStray(Event.Position, Event.Over))
            return;
        pressOrigin = Event.Over;
        pressed = Delivery.Find<IPressHandler>(pressOrigin, Event);
        clickable = Delivery.Find<IClickHandler>(pressOrigin, Event);
        Event.PressPosition = Event.Position;
        Event.Camera = pressOrigin?.GetAbove<Canvas>()?.ViewCamera;
        using var deed = Deed.BeginPress();
        var taker = Delivery.Find<IFocusHandler>(pressOrigin, Event);
        if (taker is not null || Focus?.Get<IFocusHandler>() is not { KeepsFocus: true })
            Focus = taker;
        Delivery.Send<IPressHandler>(pressed, Event, static (handler, pointer) => handler.OnPress(pointer));
    }

    /// <summary>Also of a press that nothing hears, as while a page opens.</summary>
    private static void NoteSeries()
    {
        if (Clock.RealTime - lastPressTime >= PressTimes.Pause || Vector2.Distance(Event.Position, lastPressAt) > Slack)
            firstOfSeries = Delivery.Find<IClickHandler>(HitTest.Top(Event.Position)?.Node, Event);
        (lastPressAt, lastPressTime) = (Event.Position, Clock.RealTime);
    }

    /// <summary>If the click has changed the window's size, the same spot lies elsewhere in it.</summary>
    private static bool FollowsClick(Vector2 point, float within = PressTimes.DoubleClick) => Clock.RealTime - lastClickTime < within
        && (Vector2.Distance(point, lastClickAt) <= Slack || Screen.Size != lastClickScreen);

    private static bool TakesPress(Node node) => Delivery.Find<IPressHandler>(node, Event) == node;

    private static void KeepGrip()
    {
        if (!Input.PointerHeld || Input.PointerWentDown || !gripped.IsAlive())
            gripped = null;
        if (!Input.PointerHeld || pressed is not { } held || !held.IsAlive())
            return;
        if ((Enabled && TakesPress(held)) || held.GetAll<IGripHandler>() is [])
            return;
        gripped = held;
        Release(mayClick: false);
    }

    private static void GripAgain(Node node)
    {
        (pressOrigin, pressed, gripped) = (node, node, null);
        Event.PressPosition = Event.Position;
        Delivery.Send<IPressHandler>(node, Event, static (handler, pointer) => handler.OnPress(pointer));
        Drag();
    }

    private static void Drag()
    {
        if (!Event.IsDragging)
            BeginDrag();
        Event.Grasp.Follow(Event.Position);
        Delivery.Send<IDragHandler>(dragged, Event, static (handler, pointer) => handler.OnDrag(pointer));
    }

    private static void BeginDrag()
    {
        var target = Delivery.Find<IDragHandler>(pressOrigin, Event, static (handler, pointer) => handler.WantsDrag(pointer));
        if (target is null)
            return;

        // A stick or a slider follows at once; anything that would swallow a click waits until the player means it.
        var followsAtOnce = target == pressed && (clickable is null || clickable == target);
        if (!followsAtOnce && Event.IsSlip)
            return;
        if (target != clickable)
            clickable = null;
        if (target != pressed)
            EndPress();

        dragged = target;
        Event.IsDragging = true;
        Event.Grasp.Begin(Event.PressPosition, Event.Position - Event.Delta);
        Delivery.Send<IDragHandler>(dragged, Event, static (handler, pointer) => handler.OnBeginDrag(pointer));
    }

    private static void EndPress()
    {
        var node = pressed;
        pressed = null;
        Delivery.Send<IPressHandler>(node, Event, static (handler, pointer) => handler.OnRelease(pointer));
    }

    private static void Release(bool mayClick)
    {
        if (pressOrigin is null)
            return;

        var clicked = mayClick && clickable == Delivery.Find<IClickHandler>(Event.Over, Event) ? clickable : null;
        using var deed = clicked is null ? Deed.BeginPress() : Deed.Begin();
        var dropped = dragged;
        pressOrigin = clickable = dragged = null;
        EndPress();
        Event.IsDoubleClick = clicked is not null && clicked == lastClicked && FollowsClick(Event.PressPosition);
        Event.BeganElsewhere = clicked != firstOfSeries;
        if (clicked is not null)
        {
            (lastClicked, lastClickAt, lastClickScreen, lastClickTime) = (clicked, Event.PressPosition, Screen.Size, Clock.RealTime);
            wasClickSlow = Clock.RealTime - lastPressTime > PressTimes.QuickClick;
        }

        Delivery.Send<IClickHandler>(clicked, Event, static (handler, pointer) => handler.OnPointerClick(pointer));
        Delivery.Send<IDragHandler>(dropped, Event, static (handler, pointer) => handler.OnEndDrag(pointer));
        Event.IsDragging = false;
    }
}
