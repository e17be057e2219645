namespace Tideward.Battles.Flow;

/// <summary>The battle's way to its camera: limits, fixed places and shakes.</summary>
public sealed class CameraManager : Component
{
    private static readonly Vector2 defaultLimit = new(-50, 1000);

    private CameraShake cameraShake = null!;

    public Camera camera { get; private set; } = null!;
    public CameraEditFollow cameraFollower { get; private set; } = null!;

    /// <summary>Looks at this place of the stage until a limit or a pilot takes the camera again.</summary>
    public void SetCameraPos(float x)
    {
        cameraFollower.followEnable = false;
        cameraFollower.followPosition.X = x;
    }

    public void SetCameraLimit(float left, float right, StagePartData.CameraLimit.FixAction fixAction = default)
    {
        cameraFollower.isSceneCameraInit = cameraFollower.limitCamera = cameraFollower.followEnable = true;
        cameraFollower.StartFollow(1);
        cameraFollower.SetLimitCamera(left, right, fixAction);
    }

    public void LimitCamera(float left, float right) => cameraFollower.SetLimitCamera(left, right);

    public void UnlimitCamera() => LimitCamera(defaultLimit.X, defaultLimit.Y);

    public void CameraShake(in ShakeStruct data, BaseUnit? unit)
    {
        if (LocalStorage.isBattleShake)
            cameraShake.StartShake(data, unit);
    }

    protected override void OnCreate()
    {
        var node = Node.Find(nameof(GameObjectName.SceneCamera))!;
        camera = node.Get<Camera>()!;
        cameraFollower = node.Get<CameraEditFollow>()!;
        cameraShake = node.GetOrAdd<CameraShake>();
        Battle.instance.eventDispatcher.AddListener(UnitEvent.SWITCH_ROLE, cameraFollower.SwitchFollowPlayer);
        UnlimitCamera();
    }
}
