namespace Tideward.Engine.UI;

/// <summary>Hears presses on its node or below. The release comes wherever the pointer is by then.</summary>
public interface IPressHandler
{
    void OnPress(PointerEvent pointer);

    void OnRelease(PointerEvent pointer) { }
}

/// <summary>
/// A control that acts for as long as it is held. When something cuts its press off, it gets it back as soon as it can take it,
/// if the player has never let go.
/// </summary>
public interface IGripHandler : IPressHandler;

/// <summary>Hears a press that ended on the node where it began, after its release.</summary>
public interface IClickHandler
{
    /// <summary>
    /// For so long after a slow hand's click on something else on the same spot, a press is the second half of that double click.
    /// </summary>
    float DoubleClickSeconds => PressTimes.DoubleClick;

    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Hears the pointer come over its node or a descendant, and leave them all.</summary>
public interface IHoverHandler
{
    void OnEnter(PointerEvent pointer);

    void OnExit(PointerEvent pointer);
}

/// <summary>Hears drags that begin on its node or below; they go on outside it.</summary>
public interface IDragHandler
{
    /// <summary>A drag that is declined is offered to the ancestors.</summary>
    bool WantsDrag(PointerEvent pointer) => true;

    void OnBeginDrag(PointerEvent pointer) { }

    void OnDrag(PointerEvent pointer);

    void OnEndDrag(PointerEvent pointer) { }
}

/// <summary>Hears the wheel while the pointer is over its node or below.</summary>
public interface IWheelHandler
{
    void OnWheel(PointerEvent pointer);
}

/// <summary>Holds the focus from a press on it until a press elsewhere.</summary>
public interface IFocusHandler
{
    /// <summary>Whether it stays in focus when the player presses something that takes none.</summary>
    bool KeepsFocus => false;

    void OnFocus();

    void OnBlur();
}
