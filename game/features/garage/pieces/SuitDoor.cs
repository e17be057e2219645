namespace Tideward.Features.Garage;

/// <summary>The gate that closes over a mecha while it turns from single pieces into a suit, or back.</summary>
public sealed class SuitDoor : Component
{
    private const int FoldSound = 100090000;
    private const float SlideSeconds = 0.3f, StaysSeconds = 0.2f;
    private const float Open = 720;

    [Part] private Box left = null!, right = null!;

    private Routine? switching;

    /// <summary>Asks the server behind the closed gate. It opens again whatever the answer is.</summary>
    public void Switch(ProtoWidgetGroup mecha, Action done)
    {
        if (switching is not { IsDone: false })
            switching = Run(Close(mecha, done));
    }

    protected override void OnCreate() => left.Node.Active = right.Node.Active = false;

    private IEnumerator<Wait> Close(ProtoWidgetGroup mecha, Action done)
    {
        using var inputLock = OLUIRoot.LockInput();
        Game.Play(FoldSound);
        left.Node.Active = right.Node.Active = true;
        try
        {
            yield return Slide(Open, 0, Ease.InQuad);
            yield return ServerManager.ActivateWidgetGroup(mecha.Id, !mecha.IsActivated);
            done();
            yield return Wait.RealSeconds(StaysSeconds);
            yield return Slide(0, Open, Ease.OutCubic);
        }
        finally
        {
            left.Node.Active = right.Node.Active = false;
        }
    }

    private Wait Slide(float from, float to, Ease ease)
    {
        Tween.To(from, to, SlideSeconds, way => (left.At, right.At) = (new Vector2(-way, 0), new Vector2(way, 0)))
            .Eased(ease).On(left).InRealTime();
        return Wait.RealSeconds(SlideSeconds);
    }
}
