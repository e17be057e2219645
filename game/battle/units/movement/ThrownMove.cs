namespace Tideward.Battles.Units;

/// <summary>The movement of a unit that is picked up, held and thrown. Another knock ends it, and lets the unit fall.</summary>
public sealed class ThrownMove : UnitMove
{
    private Vector3 start, landing;
    private float height, liftTime, holdTime, flyTime;
    private float time;

    public void Start(Vector3 to, float height, float liftTime, float holdTime, float flyTime)
    {
        (this.height, this.liftTime, this.holdTime, this.flyTime) = (height, liftTime, holdTime, flyTime);
        (start, landing, time) = (Unit.Position, to with { Y = Battle.groundY }, 0);
        Manager.UnitMove.SetNavEnabled(false);
        Unit.stateManager.AddStateFlag(UnitStates.CanMove, this);
    }

    protected override void OnStep()
    {
        time += Unit.BattleTime.GetDeltaTime(true);
        var flown = time - liftTime - holdTime;
        Manager.MoveToPositionImmediately(flown < 0 ? Lifted() : Flying(flown / flyTime));
        if (flown >= flyTime)
            DestroyMove();
    }

    protected override void Release()
    {
        Unit.stateManager.RemoveStateFlag(UnitStates.CanMove, this);
        Manager.Position = Unit.Position with { Y = Battle.groundY };
        Manager.UnitMove.SetNavEnabled(!Unit.isDead);
    }

    private Vector3 Lifted()
    {
        var rest = 1 - MathF.Min(1, time / liftTime);
        return start + Vector3.UnitY * height * (1 - rest * rest);
    }

    /// <summary>It falls faster and faster.</summary>
    private Vector3 Flying(float share)
    {
        share = MathF.Min(1, share);
        return Vector3.Lerp(start, landing, share) with { Y = Battle.groundY + height * (1 - share * share) };
    }
}
