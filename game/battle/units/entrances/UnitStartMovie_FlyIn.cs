namespace Tideward.Battles.Units;

/// <summary>The monster hangs from a vehicle's bone "player" until the event "release", then falls and stands up.</summary>
public sealed class UnitStartMovie_FlyIn : UnitStartMovie
{
    private const string PLAYER_BONE = "player";
    private const string RELEASE_EVENT = "release";
    private const float FallSpeed = 40;
    private const float TimeLimit = 3;
    private const int BehindItsPassenger = -10;

    /// <summary>Without a vehicle, the monster drops from this height.</summary>
    private const float DropHeight = 30;

    private PrefabData? planePath;

    internal UnitStartMovie With(PrefabData? vehicle)
    {
        planePath = vehicle;
        return this;
    }

    protected override IEnumerator<Wait> Perform()
    {
        if (CreateVehicle() is { } vehicle && vehicle.FindBone(PLAYER_BONE) is { } hook)
            yield return Wait.For(Ride(vehicle, hook));
        else
            Unit.moveManager.Position = TargetPosition + Vector3.UnitY * DropHeight;

        Unit.equipManager.PlayAnimation(UnitAnimation.VEHICLE_START2_2, true);
        while (Unit.Position is var at && at.Y > TargetPosition.Y)
        {
            Unit.moveManager.Position = at with { Y = MathF.Max(TargetPosition.Y, at.Y - FallSpeed * DeltaTime) };
            yield return Wait.Frame;
        }
        yield return Wait.For(PlayOnce(UnitAnimation.VEHICLE_START2_3));
    }

    private Skeleton? CreateVehicle()
    {
        Skeleton? vehicle = null;
        var effect = Game.CreateDisplayEffect(new EffectCreation
        {
            path = planePath,
            position = TargetPosition,
            sortingOrder = GameTools.GetSortingOrderByZPosition(TargetPosition.Z) + BehindItsPassenger,
            faceDirection = Unit.Direction,
            camp = Unit.camp,
            unit = Unit,
            ignoreFreezing = false,
        });
        vehicle = effect?.Node.GetBelow<Skeleton>();
        return vehicle;
    }

    private IEnumerator<Wait> Ride(Skeleton vehicle, Bone hook)
    {
        Unit.equipManager.PlayAnimation(UnitAnimation.VEHICLE_START2, true);
        var release = vehicle.Current()?.Motion.Events.FirstOrDefault(raised => raised.Name == RELEASE_EVENT)?.Time ?? 0;
        var grip = Unit.equipManager.GetBone(UnitBone.BODY);
        for (var left = MathF.Min(release, TimeLimit); left > 0; left -= DeltaTime)
        {
            var hang = grip?.WorldPosition - Unit.Node.Position ?? default;
            Unit.moveManager.Position = (hook.WorldPosition - hang) with { Z = TargetPosition.Z };
            yield return Wait.Frame;
        }
    }
}
