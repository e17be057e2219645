namespace Tideward.Engine.UI;

/// <summary>
/// The state of the pointer, in window pixels from the lower left. One object serves all events: do not keep it.
/// </summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }

    /// <summary>Since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The pointer is still so close to where it was pressed that the player may have meant a click.</summary>
    public bool IsSlip => Vector2.Distance(Position, PressPosition) < Pointer.Slack;

    /// <summary>What a drag moves follows this, and not the pointer itself.</summary>
    public Grasp Grasp { get; } = new();

    /// <summary>The camera of the canvas that took the press.</summary>
    public Camera? Camera { get; internal set; }

    /// <summary>The front-most element under the pointer now.</summary>
    public Node? Over { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>The click is the second half of a double click on the same thing.</summary>
    public bool IsDoubleClick { get; internal set; }

    /// <summary>
    /// The click belongs to a series of clicks on one spot, the first of which was meant for something that lay there before.
    /// </summary>
    public bool BeganElsewhere { get; internal set; }

    /// <summary>Notches turned in this frame; positive away from the player. A touchpad or a stick turns by parts of one.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The whole notches that this frame has completed, for what turns by one thing at a time.</summary>
    public int Notches { get; internal set; }
}
