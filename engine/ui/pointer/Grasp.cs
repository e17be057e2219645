namespace Tideward.Engine.UI;

/// <summary>
/// What a drag has hold of. A press becomes a drag only some way off, as hands tremble. What it moves makes up for that way in a moment
/// and without a leap, and then the spot that was pressed lies under the pointer.
/// </summary>
public sealed class Grasp
{
    private const float CatchUpRate = 25, LeastPixels = 0.5f;

    private Vector2 behind;

    /// <summary>In window pixels. What the drag moves goes from <see cref="Before"/> to here in this frame.</summary>
    public Vector2 Position { get; private set; }

    public Vector2 Before { get; private set; }

    /// <summary>The part of this frame's way that only makes up for the past, and says nothing of how fast the hand is.</summary>
    public Vector2 MadeUp { get; private set; }

    /// <summary>It moves on even if the pointer rests.</summary>
    public bool IsBehind => behind != Vector2.Zero;

    /// <param name="pressedAt">Where the press began.</param>
    /// <param name="pointer">Where the pointer was before the step that has made a drag of it.</param>
    public void Begin(Vector2 pressedAt, Vector2 pointer) => (Position, behind) = (pressedAt, pointer - pressedAt);

    public void Follow(Vector2 pointer)
    {
        var left = behind * MathF.Exp(-CatchUpRate * Clock.RealDelta);
        if (left.Length() < LeastPixels)
            left = Vector2.Zero;
        (MadeUp, behind) = (behind - left, left);
        (Before, Position) = (Position, pointer - behind);
    }
}
