namespace Tideward.Core;

/// <summary>Lends a box the ground plan of another, and gives it its own size back when switched off.</summary>
public sealed class ColliderStorage : Component
{
    private BoxShape? box;
    private Vector3 size;

    public void Set(BoxShape box, BoxShape newBox)
    {
        this.box = box;
        size = box.Size;
        box.Size = (newBox.Size * newBox.Node.LocalScale) with { Y = size.Y };
    }

    public void Reset() => box?.Size = size;

    protected override void OnDisable() => Reset();
}
