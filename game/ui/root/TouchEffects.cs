namespace Tideward.UI;

/// <summary>Answers every press with a ripple, and follows it with a glow while it lasts. It lies on the screen layer.</summary>
public sealed class TouchEffects : Element
{
    private const float RippleSeconds = 1;

    private readonly Dictionary<int, Node> screenDragInstances = [];

    [Stored] private Template screenClickEffect = null!;
    [Stored] private Template screenDragEffect = null!;

    protected override void OnStep()
    {
        foreach (var touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began && !screenDragInstances.ContainsKey(touch.Finger))
            {
                Run(Ripple(touch.Position));
                screenDragInstances[touch.Finger] = screenDragEffect.Spawn(Node);
            }

            if (touch.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled))
                Place(screenDragInstances.GetValueOrDefault(touch.Finger), touch.Position);
            else if (screenDragInstances.Remove(touch.Finger, out var glow))
                glow.Destroy();
        }
    }

    /// <summary>In real time, or ripples would pile up in a pause.</summary>
    private IEnumerator<Wait> Ripple(Vector2 position)
    {
        var ripple = screenClickEffect.Spawn(Node);
        Place(ripple, position);
        yield return Wait.RealSeconds(RippleSeconds);
        ripple.Destroy();
    }

    private void Place(Node? effect, Vector2 position) => effect?.Get<Box>()!.At = Box.ScreenToLocal(position);
}
