namespace Tideward.Engine.Scenes;

/// <summary>Destructions that were asked for and complete at the end of a frame.</summary>
internal static class Graveyard
{
    private static readonly Queue<object> Buried = [];
    private static readonly List<(Node Node, double Due)> Doomed = [];

    public static void Bury(object nodeOrComponent) => Buried.Enqueue(nodeOrComponent);

    public static void Doom(Node node, float seconds) => Doomed.Add((node, Clock.ExactTime + seconds));

    public static void Complete()
    {
        for (var i = Doomed.Count - 1; i >= 0; i--)
        {
            var (node, due) = Doomed[i];
            if (due > Clock.ExactTime && !node.IsGone)
                continue;
            Doomed.RemoveAt(i);
            node.Destroy();
        }

        while (Buried.TryDequeue(out var thing))
        {
            if (thing is Component component)
                component.Node.Remove(component);
            else
                ((Node)thing).Finish();
        }
    }
}
