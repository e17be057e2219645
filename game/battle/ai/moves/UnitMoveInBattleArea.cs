namespace Tideward.Battles.AI;

/// <summary>Goes to a place given as shares of the field: 0,0 is near left and 1,1 far right.</summary>
public sealed class UnitMoveInBattleArea : PacedAction
{
    public Shared<Vector2> destination = Vector2.Zero;
    public Shared<bool> faceToTargetPosition = false;

    private Vector3 place;

    protected override void OnStart()
    {
        base.OnStart();
        var limit = Battle.GetSceneLimit();
        var share = Vector2.Clamp(destination.Value, Vector2.Zero, Vector2.One);
        place = new(Maths.Lerp(limit.X, limit.Y, share.X), 0, Maths.Lerp(-Battle.groundHeight, Battle.groundHeight, share.Y));
        if (faceToTargetPosition.Value)
            unit.SetFaceDirection(place);
        unit.MoveTo(place);
    }

    protected override TreeStatus OnTick() => SucceedIf(!unit.isMoving || unit.DistanceFrom(place) < 1);
}
