namespace Tideward.UI;

/// <summary>Builds a template as its only child, at creation or when asked.</summary>
public sealed class PrefabLoader : Component
{
    public Template? source;
    public bool autoLoad = true;

    public Node? mChild { get; private set; }

    public void Load()
    {
        if (source is null)
            return;
        Node.DestroyChildren();
        mChild = source.Spawn(Node);
    }

    protected override void OnCreate()
    {
        if (autoLoad)
            Load();
    }
}
