namespace Tideward.Engine.Scenes;

// How a node of a Stock leaves the world and comes back.
public sealed partial class Node
{
    /// <summary>It waits in a pool, and whatever it still remembers of its last use will never be acted on.</summary>
    public bool IsShelved { get; set; }

    /// <summary>None unless the node is part of something that a stock has lent.</summary>
    internal Spare? Spare { get; private set; }

    /// <summary>An inactive node is gone from here on, and no hook hears of it.</summary>
    internal void Withdraw(Node[] among)
    {
        IsGone = true;
        Template?.Release();
        if (Parent is null || !among.Contains(Parent))
            Siblings.Remove(this);
        NoteTreeChange();
    }

    /// <summary>For a node whose fields are again what they were before it was withdrawn.</summary>
    internal void Rejoin(Spare spare, Node? parent)
    {
        Spare = spare;
        Parent = parent;
        isMatrixStale = true;
        Template?.Retain();
        if (!Siblings.Contains(this))
            Siblings.Add(this);
        foreach (var component in components)
            component.Rejoin();
        NoteTreeChange();
    }

    /// <summary>Activates it so that its components step in the order that they had before, whatever the tree's order.</summary>
    internal void Reactivate()
    {
        active = true;
        RefreshActivity(static (a, b) => a.RunningSince.CompareTo(b.RunningSince));
    }
}
