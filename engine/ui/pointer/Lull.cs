namespace Tideward.Engine.UI;

/// <summary>
/// Lies over what has come by itself, and takes the presses that are still meant for what was there before. It goes once the player has
/// let half a second pass without one. Whatever she merely holds keeps it for a second at most.
/// </summary>
public sealed class Lull : Catcher
{
    private const float QuietSeconds = 0.5f, MostHeldSeconds = 1;

    private readonly Moment came = Moment.Now;
    private Moment pressed = Moment.Now, held = Moment.Now;

    /// <summary>Whether one lies over the view or a part of it.</summary>
    public static bool IsOver(Node view) => view.GetBelow<Lull>() is not null;

    /// <param name="isCalled">She waits for the view, and needs none. One that is left of an earlier time goes.</param>
    public static void Begin(Node view, bool isCalled = false)
    {
        view.Find(nameof(Lull))?.Destroy();
        if (!isCalled)
            new Node(nameof(Lull), view).Add(new Lull());
    }

    protected override void OnStep()
    {
        if (Input.AnyWentDown)
            pressed = Moment.Now;
        if (Input.IsAnythingHeld)
            held = Moment.Now;
        if (pressed.RealSecondsAgo >= QuietSeconds
            && (held.RealSecondsAgo >= QuietSeconds || came.RealSecondsAgo >= MostHeldSeconds))
            Node.Destroy();
    }
}
