using System.Runtime.InteropServices;

namespace Tideward.Engine.Scenes;

/// <summary>A thing in the world: a named place in a tree that carries components.</summary>
public sealed partial class Node
{
    /// <summary>Used as a stack, because the hooks that are called from it may switch further nodes.</summary>
    private static readonly List<Component> Affected = [];

    private readonly List<Node> children = [];
    private readonly List<Component> components = [];
    private bool active = true;
    private bool isBeingBuilt;

    public Node(string name, Node? parent = null)
        : this(name, parent, beingBuilt: false)
    {
    }

    /// <summary>A node that is being built stays inactive, with all below it, until <see cref="FinishBuilding"/>.</summary>
    internal Node(string name, Node? parent, bool beingBuilt)
    {
        Name = name;
        Parent = parent;
        Layer = parent?.Layer ?? 0;
        IsGone = parent is { IsGone: true };
        isBeingBuilt = beingBuilt;
        Siblings.Add(this);
        ActiveInTree = ShouldBeActive;
        NoteTreeChange();
    }

    /// <summary>Counts every change to any tree's shape or activity, so that what is derived from it can be cached.</summary>
    public static int TreeVersion { get; private set; }

    public string Name { get; set; }
    public string? Tag { get; set; }

    /// <summary>0 to 31. A new node takes its parent's.</summary>
    public int Layer { get; set; }

    public bool KeepAcrossScenes { get; set; }
    public bool IsGone { get; private set; }
    public bool ActiveInTree { get; private set; }
    public Node? Parent { get; private set; }

    /// <summary>Destroyed children stay in the list until the frame ends.</summary>
    public IReadOnlyList<Node> Children => children;

    /// <summary>The children for loops that must not allocate and do not change the tree.</summary>
    public ReadOnlySpan<Node> ChildSpan => CollectionsMarshal.AsSpan(children);

    /// <summary>The template that this node is the root of a copy of.</summary>
    public Template? Template { get; internal set; }

    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    public bool Active
    {
        get => active;
        set
        {
            active = value;
            RefreshActivity();
        }
    }

    /// <summary>Values beyond either end put the node first or last.</summary>
    public int SiblingIndex
    {
        get
        {
            // The list's own search would ask each node whether it equals this one; sounds change their parent at every shot.
            var siblings = CollectionsMarshal.AsSpan(Siblings);
            var index = siblings.Length - 1;
            while (index >= 0 && siblings[index] != this)
                index--;
            return index;
        }
        set
        {
            if (LeaveSiblings())
                Siblings.Insert(Math.Clamp(value, 0, Siblings.Count), this);
            NoteTreeChange();
        }
    }

    internal NodePlan? Plan { get; set; }

    private List<Node> Siblings => Parent?.children ?? World.RootList;

    private bool ShouldBeActive => active && !IsGone && !isBeingBuilt && Parent is null or { ActiveInTree: true };

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void SetParent(Node? parent, bool keepWorld = true)
    {
        if (parent == Parent || IsGone)
            return;
        if (parent is not null && parent.IsWithin(this))
            throw new InvalidOperationException($"{Path} cannot become a child of {parent.Path}.");

        var position = Position;
        var rotation = Rotation;
        var scale = WorldScale;
        LeaveSiblings();
        Parent = parent;
        Siblings.Add(this);
        NoteTreeChange();
        Moved();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            WorldScale = scale;
        }

        if (parent is { IsGone: true })
            Destroy();
        RefreshActivity();
    }

    /// <summary>True for the node itself, too.</summary>
    public bool IsWithin(Node ancestor) => this == ancestor || (Parent?.IsWithin(ancestor) ?? false);

    public void SetLayerDeep(int layer)
    {
        Layer = layer;
        foreach (var child in children)
            child.SetLayerDeep(layer);
    }

    /// <summary>Makes another copy of this part of a template, as it was written, and as active as this node is now.</summary>
    public Node Copy(Node? parent) =>
        TemplateBuilder.Spawn(
            Plan ?? throw new InvalidOperationException($"{Path} is not from a template."), parent, Template, active);

    /// <summary>Gone and disabled at once, with all below it; the destroy hooks run at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsGone)
            return;
        MarkGone();
        Graveyard.Bury(this);
        RefreshActivity();
    }

    public void Destroy(float afterSeconds) => Graveyard.Doom(this, afterSeconds);

    public void DestroyChildren()
    {
        foreach (var child in children.ToArray())
            child.Destroy();
    }

    public override string ToString() => Path;

    internal void FinishBuilding()
    {
        isBeingBuilt = false;
        RefreshActivity();
    }

    internal void Remove(Component component)
    {
        component.Finish();
        components.Remove(component);
    }

    internal void Finish()
    {
        for (var i = 0; i < components.Count; i++)
            components[i].Finish();
        for (var i = 0; i < children.Count; i++)
            children[i].Finish();
        Template?.Release();
        Template = null;
        if (Parent is not { IsGone: true })
            LeaveSiblings();
        NoteTreeChange();
    }

    private static void NoteTreeChange() => TreeVersion++;

    private bool LeaveSiblings()
    {
        var index = SiblingIndex;
        if (index >= 0)
            Siblings.RemoveAt(index);
        return index >= 0;
    }

    private void MarkGone()
    {
        IsGone = true;
        foreach (var child in children)
            child.MarkGone();
    }

    /// <summary>Every flag below is set before the first hook runs, so no hook sees a half-switched tree.</summary>
    private void RefreshActivity()
    {
        var first = Affected.Count;
        SpreadActivity();
        for (int i = first, end = Affected.Count; i < end; i++)
            Affected[i].Reconcile();
        Affected.RemoveRange(first, Affected.Count - first);
    }

    private void SpreadActivity()
    {
        if (ActiveInTree == ShouldBeActive)
            return;
        ActiveInTree = !ActiveInTree;
        NoteTreeChange();
        Affected.AddRange(components);
        foreach (var child in children)
            child.SpreadActivity();
    }
}
