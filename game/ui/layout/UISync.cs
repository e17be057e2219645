namespace Tideward.UI;

/// <summary>Lets an element elsewhere in the tree share this one's place, its activity and, if asked, its fading.</summary>
public sealed class UISync : Component
{
    public Node target = null!;
    public bool syncCanvasAlpha;

    protected override void OnEnable() => target.Active = true;

    protected override void OnDisable() => target.Active = false;

    protected override void OnLateStep()
    {
        target.Position = Node.Position;
        if (!syncCanvasAlpha)
            return;
        var alpha = 1f;
        for (var node = Node; node is not null; node = node.Parent)
            alpha *= node.Get<Group>()?.Alpha ?? 1;
        target.GetOrAdd<Group>().Alpha = alpha;
    }
}

/// <summary>When its element is moved to another parent, this centres it there, behind the others.</summary>
public sealed class UISetter : Element
{
    public Vector2 sezeDelta;
    public Vector3 scale = Vector3.One;

    private Node? parent;

    protected override void OnStart() => parent = Node.Parent;

    protected override void OnLateStep()
    {
        if (parent == Node.Parent)
            return;
        parent = Node.Parent;
        Box.At = Vector2.Zero;
        Box.Size = sezeDelta;
        Node.LocalScale = scale;
        Node.SiblingIndex = 0;
    }
}
