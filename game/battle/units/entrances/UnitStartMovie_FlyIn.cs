/*
 * Stages a unit's entrance by air: it rides on a vehicle effect, drops to the target height and
 * plays a closing animation. With picks the vehicle and must come before Perform, which reads that
 * choice when it creates the effect. Perform then moves the unit a step per frame and takes the
 * length of the ride from an event in the vehicle's own motion.
 */
namespace Tideward.Battles.Units;

/// <summary>The monster hangs from a vehicle's bone "player" until the event "release", then falls and stands up.</summary>
public sealed class UnitStartMovie_FlyIn : UnitStartMovie
{
    private const string PLAYER_BONE = "player";
    private const string RELEASE_EVENT = "release";
    private const float FallSpeed = 40;

    /// <summary>A vehicle that has not let go by then loses its passenger.</summary>
    private const float TimeLimit = 3;
    private const int BehindItsPassenger = -10;

    private static readonly PrefabData Parachute = PrefabData.Create("02其他_降落伞（强盗团）");

    private PrefabData planePath = Parachute;

    internal UnitStartMovie With(PrefabData? vehicle)
    {
        planePath = vehicle ?? Parachute;
        return this;
    }

    protected override IEnumerator<Wait> Perform()
    {
        // Vehicle, motion and hook bone must all be there, or the movie ends before the unit is
        // moved or animated.
        if (CreateVehicle() is not { } vehicle
            || vehicle.GetBelow<Skeleton>() is not { Motion: { } motion } frame
            || frame.FindBone(PLAYER_BONE) is not { } hook)
            yield break;

        // A vehicle from the pool still stands where its last flight ended.
        var release = ReleaseTimeOf(frame.Play(motion, mix: 0));
        frame.Advance(0);
        var grip = FindBone(vehicle.Find(UnitBone.ARM_OUT) is null ? UnitBone.BODY : UnitBone.ARM_OUT);
        var arm = vehicle.Find(UnitBone.ARM_IN);
        var hand = arm is null ? null : FindBone(UnitBone.ARM_IN);
        Unit.equipManager.PlayAnimation(UnitAnimation.VEHICLE_START2, true);
        // Without a release event the time is 0, so the ride is skipped and the fall follows at
        // once.
        for (var time = 0f; time < release; time += DeltaTime)
        {
            if (time > TimeLimit)
            {
                Game.Log("载具出场保险生效！", "FF8C00");
                yield break;
            }

            // The offset from the unit's origin to its grip, or zero without a grip bone.
            // Subtracting it lays grip on hook: a hook at Y 30 and a grip 4 above the origin put
            // the unit at Y 26.
            var hang = grip?.WorldPosition - Unit.Node.Position ?? default;
            Unit.moveManager.Position = (hook.WorldPosition - hang) with { Z = TargetPosition.Z };
            if (hand is not null && arm.IsAlive())
                arm.Position = hand.WorldPosition;
            yield return Wait.Frame;
        }

        // Death withholds only the animation; the fall below still runs.
        if (!Unit.isDead)
            Unit.equipManager.PlayAnimation(UnitAnimation.VEHICLE_START2_2, true);
        while (Unit.Position is var at && at.Y > TargetPosition.Y)
        {
            // Max ends the last step exactly at the target height, which also ends the loop: with
            // 1 left and a frame of 0.05 s, the full step would be 2.
            Unit.moveManager.Position = at with { Y = MathF.Max(TargetPosition.Y, at.Y - FallSpeed * DeltaTime) };
            yield return Wait.Frame;
        }

        yield return Wait.For(PlayOnce(UnitAnimation.VEHICLE_START2_3));
    }

    private static float ReleaseTimeOf(Playback? flight)
    {
        foreach (var raised in flight?.Motion.Events ?? [])
        {
            if (raised.Name == RELEASE_EVENT)
                return raised.Time;
        }

        return 0;
    }

    private UnitBone? FindBone(string name)
    {
        var bone = Unit.equipManager.GetBone(name, false);
        if (bone is null)
            Log.Error($"{Unit}身上找不到骨骼{name}");
        return bone;
    }

    private Node? CreateVehicle() => Game.CreateDisplayEffect(new EffectCreation
    {
        path = planePath,
        position = TargetPosition,
        sortingOrder = GameTools.GetSortingOrderByZPosition(TargetPosition.Z) + BehindItsPassenger,
        faceDirection = Unit.Direction,
        camp = Unit.camp,
        unit = Unit,
        ignoreFreezing = false,
    })?.Node;
}
