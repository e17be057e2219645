namespace Tideward.Battles.Units;

/// <summary>A move that is forced on a unit. It rests when it has ended or another move has replaced it.</summary>
public abstract class UnitMove : Component
{
    protected UnitMoveManager Manager { get; private set; } = null!;

    protected BaseUnit Unit => Manager.UnitThis;

    public void DestroyMove()
    {
        if (IsGone || !Enabled)
            return;
        Enabled = false;
        Release();
    }

    internal void Reset(UnitMoveManager manager)
    {
        Manager = manager;
        Enabled = true;
    }

    protected abstract void Release();
}

/// <summary>Carries a unit along a straight line, also off the ground, for a time.</summary>
public sealed class LinearMove : UnitMove
{
    private Vector3 speed;
    private float timeLeft;

    public void StartMove(Vector3 velocity, float duration, float hitBackResist = 0)
    {
        speed = velocity * (1 - hitBackResist);
        timeLeft = duration;
        Manager.UnitMove.SetNavEnabled(false);
    }

    protected override void OnStep()
    {
        var seconds = Unit.BattleTime.GetDeltaTime(true);
        Manager.MoveToPositionImmediately(Unit.Position + speed * seconds);
        timeLeft -= seconds;
        if (timeLeft <= 0)
            DestroyMove();
    }

    protected override void Release() => Manager.UnitMove.SetNavEnabled(!Unit.isDead);
}
