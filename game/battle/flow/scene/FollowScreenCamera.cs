namespace Tideward.Battles.Flow;

/// <summary>Carries its node along with the battle camera, on the locked axes.</summary>
public sealed class FollowScreenCamera : Component
{
    public bool lockX = true;
    public bool lockY = true;
    public bool lockZ = true;

    private Vector3? lastCameraPosition;

    protected override void OnLateStep()
    {
        var camera = Battle.SceneCamera.Node.Position;
        Node.Position += (camera - (lastCameraPosition ?? camera)) * new Vector3(lockX ? 1 : 0, lockY ? 1 : 0, lockZ ? 1 : 0);
        lastCameraPosition = camera;
    }
}
