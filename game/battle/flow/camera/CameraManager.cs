namespace Tideward.Battles.Flow;

/// <summary>The battle's way to its camera: limits, fixed places and shakes.</summary>
public sealed class CameraManager : Component, IScriptTarget
{
    /// <summary>Where a boss that is accompanied has its feet and its top, as shares of the picture's height.</summary>
    private const float BossFeetAt = 0.24f, BossTopAt = 0.95f;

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

    public bool TryCall(string methodName, Action done)
    {
        if (methodName != nameof(GoAlongWithBoss))
            return false;
        Run(GoAlongWithBoss());
        done();
        return true;
    }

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

    /// <summary>For as long as it is at what it does now. The steered pilot stays in the picture if she can.</summary>
    private IEnumerator<Wait> GoAlongWithBoss()
    {
        if (Battle.instance.unitManager.bosses.Find(each => !each.isDead) is not { skillManager: { } skills } boss)
            yield break;
        cameraFollower.SetTempFollowWhole(boss, BossFeetAt, BossTopAt);
        cameraFollower.includeCurrentPlayer = true;
        cameraFollower.StartFollow(1);
        var cast = Enumerable.Range(0, skills.Count).FirstOrDefault(skills.IsSkillCasting, -1);
        yield return Wait.Until(() => !boss.IsAlive() || boss.isDead || !skills.IsSkillCasting(cast));
        cameraFollower.includeCurrentPlayer = false;
        if (!Battle.instance.levelController.IsOver && Battle.CurrentPlayer is { } pilot)
            cameraFollower.SwitchFollowPlayer(pilot);
    }
}
