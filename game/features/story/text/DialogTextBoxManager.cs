namespace Tideward.Features.Story;

/// <summary>
/// A speech bubble. It hangs above a node, stays inside its parent, fits its text, and grows in and shrinks away.
/// </summary>
public sealed class DialogTextBoxManager : Component
{
    private const float GrowSeconds = 0.2f;
    private const float ArrowInset = 54;

    /// <summary>The least height of a bubble that keeps room for a portrait or a button.</summary>
    private const float HeightWithBlank = 100;

    private static readonly Vector2 FixedSize = new(275, 140);
    private static readonly Vector2 Margins = new(75, 55);
    private static readonly Vector2 Largest = new(340, 400);

    [Part(".")] public TextAnimation txt = null!;

    /// <summary>Keeps the bubble above its parent's middle.</summary>
    public bool limitY = true;

    /// <summary>The arrow points at the speaker even where the bubble cannot follow her.</summary>
    public bool pointsAtTarget;

    [Part(".")] private Box bubbleRect = null!;
    [Part(".")] private Group group = null!;
    [Part] private Box words = null!;
    [Part(Optional = true)] private Box? arrow = null;

    private Camera? worldToScreenCamera;
    private Node? targetTransform;
    private Vector2 offse;
    private Routine? leaving;

    /// <summary>Only a bubble that follows something in a scene needs the camera of that scene.</summary>
    public void Init(Camera worldToScreenCamera) => this.worldToScreenCamera = worldToScreenCamera;

    public void SetFollow(Node? target, Vector2 offset)
    {
        (targetTransform, offse) = (target, offset);
        OnLateStep();
    }

    /// <param name="place">From its corner; a coordinate of 0 keeps the usual one.</param>
    public void SetArrow(bool down, bool onRight, Float2 place = default)
    {
        if (arrow is null)
            return;
        arrow.AnchorMin = arrow.AnchorMax = new Vector2(onRight ? 1 : 0, down ? 0 : 1);
        arrow.At = new Vector2((place.x == 0 ? ArrowInset : place.x) * (onRight ? -1 : 1), place.y);
        arrow.Node.LocalScale = new Vector3(1, down ? 1 : -1, 1);
    }

    /// <param name="first">The first line of a talk, with which the bubble grows in.</param>
    /// <param name="rightBlank">Room that the text leaves free, like <paramref name="bottomBlank"/>.</param>
    public void Dialog(
        string value, bool first, Action? completeAction, DialogTextbox.textboxSkin textboxskin = default,
        float rightBlank = 0, float bottomBlank = 0, float minX = 200, float minY = 80)
    {
        leaving?.Stop();
        Tweens.StopAll(group);
        group.Alpha = 1;
        txt.PlayText(value, completeAction);
        var wanted = Vector2.Min(MeasureEvenly(txt.txt.Text) + Margins, Largest);
        var least = new Vector2(minX, rightBlank > 0 ? HeightWithBlank : minY);
        var fitted = Vector2.Max(wanted, least) + new Vector2(rightBlank, bottomBlank);
        bubbleRect.Size = textboxskin == DialogTextbox.textboxSkin.Default ? fitted : FixedSize;
        words.Inset = new Vector4(0, 0, rightBlank, bottomBlank);
        if (first)
            Swell(0, 1).Eased(Ease.OutBack);
    }

    public void ScaleZero(bool immediately)
    {
        var shrinking = Swell(bubbleRect.Swell, 0);
        if (immediately)
            shrinking.Complete();
    }

    /// <summary>As narrow as the same number of lines allows, so that the last one does not hold a single word.</summary>
    private Vector2 MeasureEvenly(string text)
    {
        var size = txt.txt.Measure(text, Largest.X - Margins.X);
        while (true)
        {
            var narrower = txt.txt.Measure(text, size.X - 1);
            if (narrower.Y > size.Y || narrower.X >= size.X)
                return size;
            size = narrower;
        }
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

    public void Fade() => group.FadeTo(0, GrowSeconds).InRealTime();

    protected override void OnLateStep()
    {
        if (!targetTransform.IsAlive() || Node.Parent?.Get<Box>() is not { Rect: var room } parent)
            return;
        var half = bubbleRect.Size / 2;
        var place = offse + (worldToScreenCamera.IsAlive()
            ? parent.ScreenToLocal(worldToScreenCamera.WorldToScreen(targetTransform.Position).XY())
            : parent.Node.ToLocal(targetTransform.Position).XY());
        var wanted = place.X;
        place.X = MathF.Min(MathF.Max(place.X, room.Min.X + half.X), room.Max.X - half.X);
        bubbleRect.At = limitY ? place with { Y = MathF.Max(place.Y, half.Y) } : place;
        if (!pointsAtTarget || arrow is null)
            return;
        var reach = MathF.Max(0, half.X - ArrowInset);
        arrow.AnchorMin = arrow.AnchorMax = arrow.AnchorMin with { X = 0.5f };
        arrow.At = arrow.At with { X = Math.Clamp(wanted - place.X, -reach, reach) };
    }

    private Tween Swell(float from, float to)
    {
        Tweens.StopAll(this);
        bubbleRect.Swell = from;
        return Tween.To(from, to, GrowSeconds, swell => bubbleRect.Swell = swell).On(this).InRealTime();
    }
}
