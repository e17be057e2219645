namespace Tideward.Battles.Flow;

/// <summary>How the camera frames a pilot of one weapon reach: how far it looks ahead, and how much nearer it comes.</summary>
public sealed record CameraFollowData
{
    public float DX { get; set; }
    public float NearDistance { get; set; }
}

/// <summary>Decides each frame where the battle camera stands: behind what it follows, inside the stage's limits.</summary>
public sealed class CameraEditFollow : Component
{
    /// <summary>
    /// How much of a pilot's depth the camera follows. If it followed all of it, the near lane would lie behind the controls
    /// while she is on the far one.
    /// </summary>
    private const float DepthFollowed = 1 / 3f;

    private const float SwitchSeconds = 0.7f;
    private const float PinchDistance = 50;

    // How far the camera backs off in a close-up to keep the pilot under control in view.
    private const float PullBackTolerance = 10;
    private const float PullBackRate = 4;
    private const float PullBackRoom = 40;
    private const float LongestPullBack = 70;

    private const float StepBackSpeed = 60;

    public static readonly Vector3 baseFollowOffest = new(0, 4, 0);

    private static readonly Vector3 OpeningOffset = new(0, -10.5f, 46);

    /// <summary>Nobody has to look ahead while the team fights by itself, so she sees it from nearby.</summary>
    private static readonly CameraFollowData autoBattleFollowData = new() { NearDistance = 22 };

    public Vector3 baseCameraOffest = new(0, 36, -140);

    /// <summary>For front, middle and back weapons.</summary>
    public List<CameraFollowData> followData = [];

    public Vector3 cameraPostion;
    public Vector3 followPosition;
    public Vector3 followOffest;
    public float forwardDistance;
    public bool followEnable;
    public bool isSceneCameraInit;

    /// <summary>The least and the greatest x to be seen; zero for no limit.</summary>
    public Vector2 areaPointCamera;

    // The player's drag and pinch.
    public float DragFollowOffestX;
    public float DragFollowOffestY;
    public float DragFollowScaleNearDistance = 1;

    // What a close-up changes.
    public Node? followCamera;
    public float zoomRate = 1;
    public bool includeCurrentPlayer;
    public bool pullCamera = true;
    public bool limitCamera = true;
    public float multipleRolesZoomValue;
    public Vector2? cutinCameraArea;

    /// <summary>Widens the limits by this much; below zero lifts them.</summary>
    public float cutinDistance;

    [Part(".")] private Camera theCamera = null!;

    private readonly FightFraming framing = new();
    private Vector3 startFollowPosition;
    private float followStep;
    private float followDurTime;
    private Action? followEndHandler;
    private float stepBack;

    public BaseUnit? followUnit { get; private set; }
    public Vector3? followVector3 { get; private set; }

    /// <summary>None while the camera follows something with settings of its own.</summary>
    public DistanceType distanceType { get; private set; }

    private float HalfWidthPerDistance => theCamera.Aspect * MathF.Tan(theCamera.FieldOfView / 2 * Maths.ToRadians);

    /// <summary>Glides from where the camera stands to where it belongs.</summary>
    public void StartFollow(float time, Action? action = null)
    {
        EndMove();
        followDurTime = time;
        followEndHandler = action;
        startFollowPosition = cameraPostion;
        followStep = 0;
        if (time <= 0)
            EndMove();
    }

    public void SetFollowPlayer(BaseUnit pu, float time, Action? action = null)
    {
        followVector3 = null;
        followUnit = pu;
        SetCameraType(ReachOf(pu));
        StartFollow(time, action);
    }

    public void SwitchFollowPlayer(PlayerUnit pu)
    {
        DragFollowOffestX = 0;
        SetFollowPlayer(pu, SwitchSeconds);
    }

    public void SetCameraType() => SetCameraType(distanceType);

    public void SetCameraType(DistanceType dt)
    {
        distanceType = dt;
        if (dt == DistanceType.None || GetCameraFollowData(dt) is not { } data)
            return;
        forwardDistance = data.NearDistance + (DragFollowScaleNearDistance - 1) * PinchDistance;
        followOffest = new Vector3(data.DX - DragFollowOffestX, -DragFollowOffestY, 0);
    }

    public void SetTempFollowPlayer(BaseUnit? player, float NearDistance, Vector3 cameraOffest)
    {
        followVector3 = null;
        followUnit = player;
        distanceType = DistanceType.None;
        (forwardDistance, followOffest) = (NearDistance, cameraOffest);
    }

    /// <summary>
    /// Shows all of a unit, however large, with its feet and its top at these shares of the picture's height; a small one stays
    /// lower than that when the camera may come no <paramref name="nearest"/>.
    /// </summary>
    public void SetTempFollowWhole(BaseUnit unit, float feet, float top, float nearest = float.MaxValue)
    {
        var height = unit.Node.GetAllBelow<SkeletonDrawer>().Max(figure => figure.Bounds.Max.Y) - unit.Position.Y;
        var (farthest, heightPerDistance) =
            (baseCameraOffest.Length(), 2 * MathF.Tan(theCamera.FieldOfView / 2 * Maths.ToRadians));
        var distance = MathF.Max(height / (top - feet) / heightPerDistance, farthest - nearest);

        // The camera looks a little over the point that it follows.
        var (up, ahead) = (Vector3.Dot(-baseCameraOffest, Node.Up), Vector3.Dot(-baseCameraOffest, Node.Forward));
        var followed = 0.5f + up / ahead / heightPerDistance;
        SetTempFollowPlayer(
            unit, farthest - distance, Vector3.UnitY * distance * heightPerDistance * (followed - feet) - baseFollowOffest);
    }

    public void SetTempFollowVector3(Vector3 follow, float NearDistance)
    {
        SetTempFollowPlayer(null, NearDistance, Vector3.Zero);
        followVector3 = follow;
    }

    public void SetTempFollowVector3(float x, float NearDistance) =>
        SetTempFollowVector3(followPosition with { X = x }, NearDistance);

    public void SetTempFollowVector3(float x, float z, float NearDistance) =>
        SetTempFollowVector3(followPosition with { X = x, Z = z }, NearDistance);

    public CameraFollowData? GetCameraFollowData(DistanceType distanceType) =>
        Battle.IsAutoFight ? autoBattleFollowData : followData.ElementAtOrDefault((int)distanceType - 1);

    public float GetDefaultNearDistance(BaseUnit player) => GetCameraFollowData(ReachOf(player))?.NearDistance ?? 0;

    public Vector3 GetFollowPosition()
    {
        if (followVector3 is not null || followUnit is null)
            return followVector3 ?? followPosition;
        var followsSquad = Battle.IsAutoFight && distanceType != DistanceType.None;
        var subject = followsSquad ? new Vector3(GetPlayeAveragePostionX(), Battle.groundY, 0) : followUnit.Position;
        if (distanceType != DistanceType.None)
            subject.Z *= DepthFollowed;
        return subject + baseFollowOffest + followOffest;
    }

    /// <summary>Halfway between the outermost living pilots.</summary>
    public float GetPlayeAveragePostionX()
    {
        var (least, most) = (float.MaxValue, float.MinValue);
        foreach (var pilot in Battle.instance.unitManager.players)
        {
            if (!pilot.isDead)
            {
                least = MathF.Min(least, pilot.Position.X);
                most = MathF.Max(most, pilot.Position.X);
            }
        }

        return least <= most ? (least + most) / 2 : followUnit?.Position.X ?? followPosition.X;
    }

    public void MoveToBattleStartPosition() =>
        Node.Position = cameraPostion = Battle.instance.unitManager.StartPosition + baseCameraOffest + OpeningOffset;

    public Vector3 FromPositionToCameraPosition(Vector3 pos) =>
        pos + baseCameraOffest.Normalized() * (baseCameraOffest.Length() - forwardDistance - multipleRolesZoomValue) / zoomRate;

    /// <summary>The least and the greatest x that a camera at this place sees at that distance.</summary>
    public Vector2 GetCameraCorners(Vector3 cameraPos, float distance) =>
        new(cameraPos.X - HalfWidthPerDistance * distance, cameraPos.X + HalfWidthPerDistance * distance);

    public Vector2 GetCameraCorners() => GetCameraCorners(followPosition, followPosition.Z - Node.Position.Z);

    /// <summary>The view widens with depth, and the limits with it.</summary>
    public float GetSceneCornerOffestX(float playPositionZ) => -Node.Forward.Z * HalfWidthPerDistance * playPositionZ;

    public Vector2 GetSceneCorners() => GetSceneCorners(followPosition.Z);

    public Vector2 GetSceneCorners(float playPositionZ) =>
        areaPointCamera + new Vector2(1, -1) * GetSceneCornerOffestX(playPositionZ);

    public void SetLimitCamera(float left, float right, StagePartData.CameraLimit.FixAction fixAction = default)
    {
        var view = GetCameraCorners(followPosition, -baseCameraOffest.Z);
        areaPointCamera = new Vector2(left, right);
        if (fixAction == StagePartData.CameraLimit.FixAction.None)
            followEnable = true;
        else
            cameraPostion.X =
                Node.Position.X + (fixAction == StagePartData.CameraLimit.FixAction.LeftEdge ? left - view.X : right - view.Y);
    }

    public void UnLockCamera() => areaPointCamera = Vector2.Zero;

    protected override void OnLateStep()
    {
        if (followEnable)
            followPosition = GetFollowPosition();
        if (pullCamera && !Battle.IsAutoFight)
            Pull();
        else
            multipleRolesZoomValue = 0;

        var target = FromPositionToCameraPosition(followPosition);
        if (followEnable && distanceType != DistanceType.None && followUnit is not null)
            target = Framed(target, followUnit);
        if (limitCamera && areaPointCamera != Vector2.Zero)
            target.X = KeptInLimits(target);
        cameraPostion = followDurTime > 0 ? Glide(target) : target;
        if (followCamera.IsAlive())
            cameraPostion = followCamera.Position;
        Node.Position = cameraPostion - Vector3.UnitZ * StepBack();
    }

    /// <summary>They talk while the fight stands still. The camera may move all the same.</summary>
    private static bool IsTalk => Battle.instance.levelController.IsDialog && Clock.Scale == 0;

    /// <summary>
    /// While the pilot stands in the last row, the picture cuts off the first. That soon passes in a fight, but a talk may hold
    /// it still just then.
    /// </summary>
    private float StepBack()
    {
        var arrived = followDurTime > 0 ? Maths.Smooth(followStep) : 1;
        var goal = IsTalk ? MathF.Max(0, followPosition.Z) * arrived : 0;
        return stepBack = Maths.MoveTowards(stepBack, goal, StepBackSpeed * Clock.RealDelta);
    }

    private static DistanceType ReachOf(BaseUnit unit) =>
        unit is PlayerUnit pilot ? StartPositionCreator.GetWeaponDistanceTypeData(pilot.girlCreation) : DistanceType.Middle;

    /// <summary>A view wider than the area keeps to its right end.</summary>
    private static float KeptIn(Vector2 area, float x, float halfWidth) =>
        MathF.Min(MathF.Max(x, area.X + halfWidth), area.Y - halfWidth);

    private Vector3 Framed(Vector3 target, BaseUnit subject)
    {
        var distance = Vector3.Distance(followPosition, target);
        framing.Step(followPosition.X + DragFollowOffestX, HalfWidthPerDistance * distance, Battle.IsAutoFight ? null : subject);
        return target + Vector3.UnitX * framing.Shift + baseCameraOffest.Normalized() * distance * (framing.Widening - 1);
    }

    private float KeptInLimits(Vector3 target)
    {
        var halfWidth = HalfWidthPerDistance * (followPosition.Z - target.Z);
        var x = cutinCameraArea is { } area ? KeptIn(area, target.X, halfWidth) : target.X;
        if (cutinDistance < 0)
            return x;
        var room = GetSceneCorners() + new Vector2(-cutinDistance, cutinDistance) + FightFraming.Margins;
        return KeptIn(framing.WithRoomForBosses(room), x, halfWidth);
    }

    private Vector3 Glide(Vector3 target)
    {
        followStep = Maths.MoveTowards(followStep, 1, (IsTalk ? Clock.RealDelta : Clock.Delta) / followDurTime);
        var position = Vector3.Lerp(startFollowPosition, target, Maths.Smooth(followStep));
        if (followStep >= 1)
        {
            followDurTime = 0;
            EndMove();
            Battle.instance.eventDispatcher.DispatchEvent(UnitEvent.CAMERA_MOVEEND);
        }

        return position;
    }

    private void EndMove()
    {
        var ended = followEndHandler;
        followEndHandler = null;
        ended?.Invoke();
    }

    // A shooter's camera looks ahead only while nobody is behind her.
    private void Pull()
    {
        var pilotX = Battle.CurrentPlayerPosition.X;
        if (distanceType is DistanceType.Middle or DistanceType.Back && DragFollowOffestX == 0)
        {
            var wanted = HasEnemyLeftOf(pilotX) ? 0 : followData[(int)distanceType - 1].DX;
            if (wanted != followOffest.X)
                StartFollow(1);
            followOffest.X = wanted;
        }

        var room = MathF.Min(followPosition.X - areaPointCamera.X, areaPointCamera.Y - followPosition.X);
        var excess = MathF.Abs(pilotX - followPosition.X) - PullBackTolerance - MathF.Max(0, PullBackRoom - room);
        multipleRolesZoomValue = includeCurrentPlayer ? -Math.Clamp(excess * PullBackRate, 0, LongestPullBack) : 0;
    }

    private static bool HasEnemyLeftOf(float x)
    {
        foreach (var enemy in Battle.instance.unitManager.enemys)
        {
            if (!enemy.isDead && enemy.Position.X < x)
                return true;
        }

        return false;
    }
}
