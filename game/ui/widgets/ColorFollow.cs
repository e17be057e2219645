namespace Tideward.UI;

/// <summary>Gives the graphics at and below its node the tint of another, so that a caption dims with its button.</summary>
public sealed class ColorFollow : Component
{
    public Graphic? target;

    /// <summary>When off, only the opacity is taken over.</summary>
    public bool followColor = true;

    private Graphic[] mRenderers = [];

    protected override void OnCreate() => mRenderers = Node.GetAllBelow<Graphic>();

    protected override void OnLateStep()
    {
        if (!target.IsAlive())
            return;
        foreach (var graphic in mRenderers)
            graphic.Tint = followColor ? target.Tint : graphic.Tint.WithAlpha(target.Tint.A);
    }
}
