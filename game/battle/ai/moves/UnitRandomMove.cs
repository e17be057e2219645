namespace Tideward.Battles.AI;

/// <summary>Strolls to a random spot around the place of its birth, or around where it stands.</summary>
public sealed class UnitRandomMove : UnitTask
{
    public Shared<float> minDistance = 0;
    public Shared<float> maxDistance = 0;
    public Shared<bool> nearbyStartPosition = true;
    public Shared<bool> faceToTargetPosition = true;

    protected override void OnStart()
    {
        var radius = Rng.Range(minDistance.Value, maxDistance.Value);
        var (sin, cos) = MathF.SinCos(Rng.Range(0, MathF.Tau));
        var centre = nearbyStartPosition.Value && role is MonsterUnit monster ? monster.birthPlace : unit.position;
        var spot = centre + new Vector3(cos, 0, sin) * radius;
        if (faceToTargetPosition.Value)
            unit.SetFaceDirection(spot);
        unit.MoveTo(spot);
    }

    protected override TreeStatus OnTick() => SucceedIf(!unit.isMoving);
}
