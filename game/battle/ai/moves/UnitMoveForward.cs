namespace Tideward.Battles.AI;

/// <summary>Moves by a fixed offset, or by a random one whose x follows the unit's facing.</summary>
public sealed class UnitMoveForward : PacedAction
{
    public Shared<Vector3> distance = Vector3.Zero;
    public Shared<bool> randomMove = false;
    public Shared<Vector3> minDistance = Vector3.Zero;
    public Shared<Vector3> maxDistance = Vector3.Zero;

    protected override void OnStart()
    {
        base.OnStart();
        unit.MoveTo(unit.position + (randomMove.Value ? Draw(minDistance.Value, maxDistance.Value) : distance.Value));
    }

    private Vector3 Draw(Vector3 min, Vector3 max) =>
        new(Rng.Range(min.X, max.X) * unit.faceDirection, Rng.Range(min.Y, max.Y), Rng.Range(min.Z, max.Z));
}
