namespace Tideward.Battles.AI;

/// <summary>Turns a unit that is near an end of the field towards that end.</summary>
public sealed class UnitSetFaceToSceneEdge : UnitTask
{
    public Shared<float> leftEdge = 10;
    public Shared<float> rightEdge = 10;

    /// <summary>Turns it away instead.</summary>
    public Shared<bool> invent = false;

    public Shared<bool> isForced = false;

    protected override void OnStart()
    {
        var limit = Battle.GetSceneLimit();
        var isAtLeft = unit.position.X < limit.X + leftEdge.Value;
        if (isAtLeft || unit.position.X > limit.Y - rightEdge.Value)
            unit.SetFaceDirection(isAtLeft != invent.Value ? FaceDirectionType.Left : FaceDirectionType.Right, isForced.Value);
    }
}
