namespace Tideward.Engine.Animation;

/// <summary>The usual tweens of a node's placement. Each has the node as its target.</summary>
public static class NodeTweens
{
    public static Tween MoveTo(this Node node, Vector3 position, float seconds) =>
        Tween.To(() => node.Position, position, seconds, value => node.Position = value).On(node);
}
