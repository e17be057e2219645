namespace Tideward.Engine.Animation;

/// <summary>The usual tweens of a node's placement. Each has the node as its target.</summary>
public static class NodeTweens
{
    public static Tween MoveTo(this Node node, Vector3 position, float seconds) =>
        Tween.To(() => node.Position, position, seconds, value => node.Position = value).On(node);

    public static Tween MoveLocalTo(this Node node, Vector3 position, float seconds) =>
        Tween.To(() => node.LocalPosition, position, seconds, value => node.LocalPosition = value).On(node);

    public static Tween ScaleTo(this Node node, Vector3 scale, float seconds) =>
        Tween.To(() => node.LocalScale, scale, seconds, value => node.LocalScale = value).On(node);

    /// <summary>Swells by <paramref name="punch"/> and comes back to the present scale.</summary>
    public static Tween PunchScale(this Node node, Vector3 punch, float seconds)
    {
        var rest = node.LocalScale;
        return Tween.Over(seconds, progress => node.LocalScale = rest + punch * float.SinPi(progress)).On(node);
    }
}
