namespace Tideward.Battles.Flow;

/// <summary>Carries its node along with the battle camera, on the locked axes.</summary>
public sealed class FollowScreenCamera : Component
{
    public bool lockX = true;
    public bool lockY = true;
    public bool lockZ = true;

    /// <summary>Other movements of the node count as well. When off, the locked axes keep to the camera alone.</summary>
    public bool localTrans = true;

    private Vector3? lastCameraPosition;
    private Vector3 lastPosition;

    protected override void OnLateStep()
    {
        var camera = Battle.SceneCamera.Node.Position;
        if (lastCameraPosition is { } before)
        {
            var carried = (localTrans ? Node.Position : lastPosition) + camera - before;
            Node.Position += (carried - Node.Position) * new Vector3(lockX ? 1 : 0, lockY ? 1 : 0, lockZ ? 1 : 0);
        }

        lastCameraPosition = camera;
        lastPosition = Node.Position;
    }
}
