namespace Tideward.Engine.Scenes;

/// <summary>One thing of a <see cref="Stock{T}"/>, and the imprint that it goes back to for each new life.</summary>
internal sealed class Spare
{
    private readonly Imprint imprint;
    private readonly Node[] nodes;

    /// <summary>Takes a thing that was just built out of the world, and its twin as well if that is still there.</summary>
    public Spare(Component part, Component twin, Stack<Spare> shelf)
    {
        Part = part;
        Shelf = shelf;
        part.Node.Active = twin.Node.Active = false;
        var belongings = Belongings.Of(part, twin);
        imprint = new Imprint(belongings);
        nodes = Withdraw(belongings);
        if (!twin.IsGone)
            Withdraw(Belongings.Of(twin, part));
    }

    public Component Part { get; }

    /// <summary>Where it waits while it is free.</summary>
    public Stack<Spare> Shelf { get; }

    public Moment EndedAt { get; set; }

    /// <summary>The latest search has found a reference to it.</summary>
    public bool IsHeld { get; set; }

    public void Renew(Node parent)
    {
        imprint.Restore();
        foreach (var node in nodes)
            node.Rejoin(this, node == Part.Node ? parent : node.Parent);
        Part.Node.Reactivate();
    }

    private static Node[] Withdraw(HashSet<object> belongings)
    {
        Node[] nodes = [.. belongings.OfType<Node>()];
        foreach (var node in nodes)
            node.Withdraw(among: nodes);
        return nodes;
    }
}
