namespace Tideward.UI;

/// <summary>
/// How the player has left a view: its tabs, what she had chosen, and where its lists stood. All of it is known by the names of the
/// nodes, since a battle destroys the view.
/// </summary>
internal sealed class ViewNotes
{
    /// <summary>A list that is filled late is waited for so long, unless she has gone on by then.</summary>
    private const float Patience = 1;

    private readonly Node view;
    private readonly List<(string Path, Action<Node> PutBack)> choices = [];
    private readonly List<(string Path, Vector2 Offset)> scrolled = [];

    public ViewNotes(Node view)
    {
        this.view = view;
        foreach (var tabs in view.GetAllBelow<ToggleTools>())
        {
            if (tabs.CurrentIndex is >= 0 and var index)
                Note(tabs.Node, node => Choose(node.Get<ToggleTools>(), index));
        }

        foreach (var tabs in view.GetAllBelow<ToggleGroupHandler>())
        {
            if (tabs.CurrentIndex is >= 0 and var index)
                Note(tabs.Node, node => Choose(node.Get<ToggleGroupHandler>(), index));
        }

        foreach (var panel in view.GetAllBelow<BaseUI>())
        {
            if (panel.Place is { } place)
                Note(panel.Node, node => node.Get<BaseUI>()?.Place = place);
        }

        foreach (var list in view.GetAllBelow<ScrollView>())
        {
            if (list.Content.IsAlive() && list.Offset.Length() > 1 && PathOf(list.Node) is { } path)
                scrolled.Add((path, list.Offset));
        }
    }

    public void PutBack(Node shown)
    {
        // A tab can open the panel in which the next choice is made, and a choice the panel that has further tabs.
        while (choices.FindIndex(choice => Find(shown, choice.Path) is not null) is >= 0 and var next)
        {
            var (path, putBack) = choices[next];
            choices.RemoveAt(next);
            putBack(Find(shown, path)!);
        }

        foreach (var (path, offset) in scrolled)
        {
            if (Find(shown, path)?.Get<ScrollView>() is { } list)
                list.Run(Scroll(list, offset));
        }
    }

    private static Node? Find(Node view, string path) =>
        (path == "" ? view : view.Find(path)) is { ActiveInTree: true } node ? node : null;

    private static void Choose(ToggleTools? tabs, int index)
    {
        if (tabs?.CurrentIndex != index && tabs?.btn_typelist.ElementAtOrDefault(index) is { Node.ActiveInTree: true })
            tabs.Click(index);
    }

    private static void Choose(ToggleGroupHandler? tabs, int index)
    {
        if (tabs?.CurrentIndex != index && tabs?.toggles.ElementAtOrDefault(index) is { Node.ActiveInTree: true })
            tabs.Click(index, mute: true);
    }

    private static IEnumerator<Wait> Scroll(ScrollView list, Vector2 offset)
    {
        for (var waited = 0f; list.Content.IsAlive(); waited += Clock.RealDelta)
        {
            list.ScrollTo(offset);
            if (Vector2.DistanceSquared(list.Offset, offset) < 1 || waited > Patience || Input.AnyWentDown)
                yield break;
            yield return Wait.Frame;
        }
    }

    private void Note(Node node, Action<Node> putBack)
    {
        if (PathOf(node) is { } path)
            choices.Add((path, putBack));
    }

    /// <summary>Null for one of several nodes of the same name, such as the cells of a list.</summary>
    private string? PathOf(Node node)
    {
        var path = node == view ? "" : node.Path[(view.Path.Length + 1)..];
        return Find(view, path) == node ? path : null;
    }
}
