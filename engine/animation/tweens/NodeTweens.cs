namespace Tideward.Engine.Animation;

/// <summary>The usual tweens of a node's placement. Each has the node as its target.</summary>
public static class NodeTweens
{
    public static Tween MoveTo(this Node node, Vector3 position, float seconds) =>
        Tween.To(() => node.Position, position, seconds, value => node.Position = value).On(node);

    /// <summary>Swells the node by <paramref name="punch"/> in the first third of the time, then lets it settle back.</summary>
    public static Tween PunchScale(this Node node, Vector3 punch, float seconds)
    {
        const float Peak = 1f / 3;
        var rest = node.LocalScale;
        return Tween.Over(seconds, progress =>
        {
            var swell = progress < Peak ? 1 - MathF.Pow(1 - progress / Peak, 2) : MathF.Pow((1 - progress) / (1 - Peak), 2);
            node.LocalScale = rest + punch * swell;
        }).Eased(Ease.Linear).On(node);
    }
}
