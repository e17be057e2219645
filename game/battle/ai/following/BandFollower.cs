namespace Tideward.Battles.AI;

/// <summary>Keeps a distance from somebody. The distance may be drawn again at each start.</summary>
public abstract class BandFollower : UnitTask
{
    public Shared<float> minDistanceX = 20;
    public Shared<float> maxDistanceX = 40;
    public Shared<bool> useRandomDistance = false;
    public Shared<Vector2> randomMinDistanceX = Vector2.Zero;
    public Shared<Vector2> randomMaxDistanceX = Vector2.Zero;
    public Shared<bool> onlyMoveOnX = false;
    public Shared<float> disZ = 1;

    /// <summary>Half a step beside its place, a follower is there.</summary>
    private const float HalfAStep = 0.5f;

    private FollowBand? drawn;

    protected FollowBand Band => drawn ?? new(minDistanceX.Value, maxDistanceX.Value, disZ.Value);

    /// <summary>A follower that moves along a single line has no choice of place.</summary>
    protected virtual bool KeepsApart => role is MonsterUnit && !onlyMoveOnX.Value;

    protected override void OnStart()
    {
        var near = randomMinDistanceX.Value;
        var far = randomMaxDistanceX.Value;
        drawn = useRandomDistance.Value ? new(Rng.Range(near.X, near.Y), Rng.Range(far.X, far.Y), disZ.Value) : null;
    }

    protected override void OnEnd() => unit.StopMove();

    protected TreeStatus WalkIntoBand(Vector3 followed)
    {
        var place = KeepsApart ? ElbowRoom.Find(role, followed, Band) : Band.PlaceFor(unit.position, followed);
        if (KeepsApart && Battle.GetGroundDistance(unit.position, place) < HalfAStep)
        {
            unit.StopMove();
            return TreeStatus.Success;
        }

        unit.MoveTo(place);
        return SucceedIf(!unit.isMoving);
    }
}
