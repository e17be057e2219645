namespace Tideward.Features.PersonalStory;

/// <summary>
/// The place of a part, drawn larger than the window. The thing that the part is about stands on one of its spots, and the camera
/// can close in on it.
/// </summary>
public sealed class RoleStroyAreaObj : Component
{
    private const float WayClose = 1.1f, WayBack = 0.7f;
    private const float CloseUp = 1.32f;

    /// <summary>Where the thing comes to rest, from the middle of the window: between the pilot and the sheet.</summary>
    private static readonly Vector2 Focus = new(50, -90);

    [Part(".")] private Box window = null!;
    [Part] private Box picture = null!;
    [Part] private Image thing = null!;
    [Part("targets")] private Box[] targetTransform = [];

    private Vector2 spot;
    private float zoom = 1, share;

    public Node CurTarget { get; private set; } = null!;

    /// <param name="index">Of the spot, from 1.</param>
    public void Enter(string thingOfPart, int index)
    {
        thing.Sprite = Game.Load<Sprite>(thingOfPart);
        var target = targetTransform[Math.Clamp(index, 1, targetTransform.Length) - 1];
        (CurTarget, spot) = (target.Node, target.At);
        thing.Box.At = target.At;
        OnLateStep();
    }

    /// <summary>Closes in on the spot of the last entrance, or draws back to the whole place.</summary>
    public Tween Follow(bool close)
    {
        Tweens.StopAll(this);
        var (fromZoom, fromShare) = (zoom, share);
        return Tween.Over(close ? WayClose : WayBack, way =>
        {
            zoom = float.Lerp(fromZoom, close ? CloseUp : 1, way);
            share = float.Lerp(fromShare, close ? 1 : 0, way);
        }).On(this).Eased(Ease.InOutCubic).InRealTime();
    }

    /// <summary>The picture covers a window of any shape, however near the camera is.</summary>
    protected override void OnLateStep()
    {
        var size = window.Rect.Size;
        var cover = MathF.Max(size.X / picture.Width, size.Y / picture.Height) * zoom;
        var room = Vector2.Max((picture.Size * cover - size) / 2, Vector2.Zero);
        picture.Swell = cover;
        picture.At = Vector2.Clamp((Focus - spot * cover) * share, -room, room);
    }
}
