namespace Tideward.UI;

/// <summary>Keeps its box clear of the screen's notch and of the margins that the player has set.</summary>
public class UIRectLayout : Element
{
    public bool isInBattle;

    /// <summary>What has been taken from each side so far.</summary>
    private Vector2 taken;

    /// <summary>Takes no more than has changed: the box may be inset by itself, and slide in while its margin grows.</summary>
    public virtual void UpdateRect(float offset) => Take(new(offset, StrangeScreenConfig.resolutionSetOffset));

    protected void Take(Vector2 margins)
    {
        var change = margins - taken;
        if (change == Vector2.Zero)
            return;
        taken += change;
        Box.SetOffsets(Box.LowerOffset + change, Box.UpperOffset - change);
    }

    protected override void OnStart()
    {
        if (Box.Canvas is { InWorld: false } canvas)
            canvas.Node.GetOrAdd<UIRectCanvas>().isInBattle |= isInBattle;
    }

    /// <summary>Before anything slides in.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        OnStep();
    }

    protected override void OnStep() => UpdateRect(StrangeScreenConfig.MarginOf(isInBattle));
}

/// <summary>Reaches out to the screen's edge again, for a background inside a <see cref="UIRectLayout"/>.</summary>
public sealed class UIRectLayoutInverse : UIRectLayout
{
    public float mutipler = -1;

    public override void UpdateRect(float offset) =>
        Take(mutipler * new Vector2(offset, StrangeScreenConfig.resolutionSetOffset));
}

/// <summary>Makes its canvas as much larger as the player's margins need, so that what lies between them keeps its room.</summary>
public sealed class UIRectCanvas : Component
{
    public bool isInBattle;

    [Part(".")] private Canvas canvas = null!;
    private Vector2 reference;

    protected override void OnCreate() => reference = canvas.Reference;

    protected override void OnStep() => canvas.Reference =
        reference + new Vector2(2 * StrangeScreenConfig.MarginOf(isInBattle), StrangeScreenConfig.resolutionYAddSetValue);
}
