namespace Tideward.Features.Story;

/// <summary>
/// The eye of a staged scene. The scene's graph moves this node over the set and swells it to come nearer, and the set is shown
/// as it is seen from there. It never looks past the edge of the set.
/// </summary>
public sealed class TimelineCameraManager : Component
{
    [Part(".")] private Box eye = null!;

    /// <summary>A child of the scene's root, which is the window.</summary>
    [Stored] private Box set = null!;

    protected override void OnLateStep()
    {
        var window = set.Node.Parent!.Get<Box>()!.Rect.Size;
        var zoom = MathF.Max(window.X / set.Width, window.Y / set.Height) * eye.Swell;
        var room = Vector2.Max((set.Size * zoom - window) / 2, Vector2.Zero);
        set.Swell = zoom;
        set.At = Vector2.Clamp(-eye.At * zoom, -room, room);
    }
}
