/*
 * The inherited OnStep moves the shell and calls SpeedChange, which switches by time from climbing
 * to hanging to falling. Until the fall it keeps asking GetTargetPosition for the point and moves
 * the warning sign there; the base class then carries the shell down to the ground.
 */
namespace Tideward.Battles.Weapons;

/// <summary>
/// A shell that flies out of sight, hangs there, and drops onto a chosen point of the ground, where a sign warns of it.
/// </summary>
public sealed class BulletLockGroundPositionMove : BulletVaryingSpeedMove, ISetTargetPosition
{
    internal const string GroundSign = "ShellSign";

    private BulletLockGroundPositionMoveData data = null!;
    private Vector3 targetPosition;
    private DisplayEffect? groundSign;
    private bool falls;

    public override BulletFilterType BulletFilterType => BulletFilterType.GroundLock;

    public Func<Vector3>? GetTargetPosition { get; set; }

    /// <summary>
    /// Counted from the launch: a climb of 1.5 and a delay of 0.5, or of -0.5, give 2 seconds.
    /// </summary>
    private float FallTime => data.searchData.delaySearchTime + MathF.Abs(data.fallDelayTime);

    protected override void InitData(BulletMoveComponentData settings)
    {
        base.InitData(settings);
        data = (BulletLockGroundPositionMoveData)settings;
        // Drops the source of the previous flight, so a new one has to be set after Launch.
        GetTargetPosition = null;
        falls = false;
        var ahead = Vector3.UnitX * data.defaultDisX * (int)bullet.FaceDirection;
        targetPosition = bullet.info.positionLocked ?? bullet.info.owner.Position + ahead;
    }

    protected override void SpeedChange(float delta)
    {
        // From here on the point is fixed, and the sign no longer moves.
        if (falls)
            return;

        targetPosition = GetTargetPosition?.Invoke() ?? targetPosition;
        if (groundSign is null && time >= data.delayGroundSign)
            ShowSign();
        groundSign?.Node.Position = targetPosition with { Y = Battle.groundY };
        // Tested first, since the time to fall also satisfies the test for hanging.
        if (time >= FallTime)
            Fall();
        else if (time >= data.searchData.delaySearchTime)
            speed = Vector3.Zero;
    }

    protected override void OnDisable()
    {
        groundSign?.DestroySelf();
        // Cleared so that the next flight of this object shows a sign of its own.
        groundSign = null;
    }

    private void Fall()
    {
        falls = true;
        position = position with { X = targetPosition.X, Z = targetPosition.Z };
        // Takes the row's speed, as the current one may be zero after hanging: (30, 40, 0) falls
        // at 50.
        speed = -Vector3.UnitY * ((Vector3)data.speed).Length();
    }

    private void ShowSign() => groundSign = Game.CreateDisplayEffect(new EffectCreation
    {
        path = PrefabData.Create(GroundSign),
        position = targetPosition with { Y = Battle.groundY },
        scale = data.groundSignSize,
        sortingOrder = ShowAlarmAreaSign.UnderEverything,
        camp = bullet.camp,
        unit = bullet.info.owner,
    });
}
