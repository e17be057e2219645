namespace Tideward.Core;

/// <summary>Keeps its node beside another. The offset is mirrored when the target is.</summary>
public sealed class GameObjectFollower : Component
{
    public Node? target;
    public Vector3 offset;

    /// <summary>Lets go of the target and stays where it is.</summary>
    public void Reset() => target = null;

    protected override void OnLateStep()
    {
        if (target.IsAlive())
            Node.Position = target.Position + offset with { X = target.LocalScale.X < 0 ? -offset.X : offset.X };
    }
}
