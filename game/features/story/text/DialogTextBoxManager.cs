namespace Tideward.Features.Story;

/// <summary>
/// A speech bubble. It hangs above a node, stays inside its parent, fits its text, and grows in and shrinks away.
/// </summary>
public sealed class DialogTextBoxManager : Component
{
    private const float GrowSeconds = 0.2f;

    private static readonly Vector2 FixedSize = new(275, 140);
    private static readonly Vector2 Margins = new(75, 55);
    private static readonly Vector2 Largest = new(340, 400);

    [Part(".")] public TextAnimation txt = null!;

    /// <summary>Keeps the bubble above its parent's middle.</summary>
    public bool limitY = true;

    [Part(".")] private Box bubbleRect = null!;
    private Node? targetTransform;
    private Vector2 offse;
    private Routine? leaving;

    public void SetFollow(Node? target, Vector2 offset)
    {
        (targetTransform, offse) = (target, offset);
        OnLateStep();
    }

    /// <param name="first">The first line of a talk, with which the bubble grows in.</param>
    public void Dialog(
        string value, bool first, Action? completeAction, DialogTextbox.textboxSkin textboxskin = default,
        float minX = 200, float minY = 80)
    {
        leaving?.Stop();
        txt.PlayText(value, completeAction);
        var wanted = txt.txt.Measure(txt.txt.Text, Largest.X - Margins.X) + Margins;
        var fitted = Vector2.Max(Vector2.Min(wanted, Largest), new Vector2(minX, minY));
        bubbleRect.Size = textboxskin == DialogTextbox.textboxSkin.Default ? fitted : FixedSize;
        if (first)
            Swell(0, 1).Eased(Ease.OutBack);
    }

    public void ScaleZero(bool immediately)
    {
        var shrinking = Swell(bubbleRect.Swell, 0);
        if (immediately)
            shrinking.Complete();
    }

    /// <summary>Hides the bubble after a time, or sooner when the button is tapped.</summary>
    public void ScaleZeroDelay(float delay, Button button)
    {
        leaving?.Stop();
        leaving = Run(Game.instance.DelayEvent(delay, () => ScaleZero(false)));
        button.OnClick = _ =>
        {
            leaving.Stop();
            ScaleZero(false);
        };
    }

    protected override void OnLateStep()
    {
        if (!targetTransform.IsAlive() || Node.Parent?.Get<Box>()?.Rect is not { } room)
            return;
        var half = bubbleRect.Size / 2;
        var place = Node.Parent.ToLocal(targetTransform.Position).XY() + offse;
        place.X = MathF.Min(MathF.Max(place.X, room.Min.X + half.X), room.Max.X - half.X);
        bubbleRect.At = limitY ? place with { Y = MathF.Max(place.Y, half.Y) } : place;
    }

    private Tween Swell(float from, float to)
    {
        Tweens.StopAll(this);
        bubbleRect.Swell = from;
        return Tween.To(from, to, GrowSeconds, swell => bubbleRect.Swell = swell).On(this).InRealTime();
    }
}
