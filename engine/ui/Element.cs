namespace Tideward.Engine.UI;

/// <summary>A component that works with the box of its node, and adds one if there is none.</summary>
public abstract class Element : Component
{
    private Box? box;

    public Box Box => box ??= Node.GetOrAdd<Box>();

    protected override void OnCreate() => box = Node.GetOrAdd<Box>();
}
