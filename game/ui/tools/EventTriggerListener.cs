/*
 * Forwards the interface callbacks of one node to delegate fields, which callers fill after
 * fetching the component through Get. Handlers that take a Node learn only which element it was;
 * those that take a PointerEvent get the pointer itself. A field left null is skipped.
 */
namespace Tideward.UI;

/// <summary>Hands the pointer's doings on one element to plain handlers.</summary>
public sealed class EventTriggerListener : Component, IPressHandler, IClickHandler, IHoverHandler, IDragHandler, IFocusHandler
{
    public Action<Node>? onClick, onDown, onUp, onEnter, onExit, onSelect, onUpdateSelect;
    public Action<PointerEvent>? PointerDown, PointerUp, BeginDrag, Drag, EndDrag;

    /// <summary>
    /// The same node yields the same listener, so = on a field drops a handler set earlier, while
    /// += keeps it.
    /// </summary>
    public static EventTriggerListener Get(Node node) => node.GetOrAdd<EventTriggerListener>();

    public void OnPress(PointerEvent pointer)
    {
        onDown?.Invoke(Node);
        PointerDown?.Invoke(pointer);
    }

    public void OnRelease(PointerEvent pointer)
    {
        onUp?.Invoke(Node);
        PointerUp?.Invoke(pointer);
    }

    public void OnPointerClick(PointerEvent pointer) => onClick?.Invoke(Node);

    public void OnEnter(PointerEvent pointer) => onEnter?.Invoke(Node);

    public void OnExit(PointerEvent pointer) => onExit?.Invoke(Node);

    /// <summary>A listener for taps must not keep the list around it from scrolling.</summary>
    public bool WantsDrag(PointerEvent pointer) => (BeginDrag ?? Drag ?? EndDrag) is not null;

    /// <summary>
    /// One filled drag field makes WantsDrag true, so this one may still be null.
    /// </summary>
    public void OnBeginDrag(PointerEvent pointer) => BeginDrag?.Invoke(pointer);

    public void OnDrag(PointerEvent pointer) => Drag?.Invoke(pointer);

    public void OnEndDrag(PointerEvent pointer) => EndDrag?.Invoke(pointer);

    public void OnFocus() => onSelect?.Invoke(Node);

    public void OnBlur() { }

    /// <summary>
    /// Polls the focus, so onUpdateSelect repeats on each step while this node holds it.
    /// </summary>
    protected override void OnStep()
    {
        if (Pointer.Focus == Node)
            onUpdateSelect?.Invoke(Node);
    }
}
