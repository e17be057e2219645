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

    /// <summary>For what the player may not have called by a click.</summary>
    public static void BeginUnlessCalled(Node view)
    {
        if (Deed.Current.IsFresh)
            view.Find(nameof(Lull))?.Destroy();
        else
            Begin(view);
    }

    /// <summary>For what a click may bring before she has seen that it is there.</summary>
    public static void Begin(Node view)
    {
        view.Find(nameof(Lull))?.Destroy();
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
