namespace Tideward.Core;

/// <summary>Gives its node the position or the rotation of another, or both.</summary>
public sealed class TransformFollow : Component
{
    public Node? target;
    public bool followPosition;
    public bool followRotation;

    protected override void OnLateStep()
    {
        if (!target.IsAlive())
            return;
        if (followPosition)
            Node.Position = target.Position;
        if (followRotation)
            Node.Rotation = target.Rotation;
    }
}
