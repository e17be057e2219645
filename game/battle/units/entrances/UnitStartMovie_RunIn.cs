namespace Tideward.Battles.Units;

/// <summary>The monster rushes in from the edge of the view behind it, and brakes at its place.</summary>
public sealed class UnitStartMovie_RunIn : UnitStartMovie
{
    /// <summary>From beyond the picture. Where the field is far longer than that, nobody waits for those who come from its end.</summary>
    private const float LongestRun = 80;

    private float speed;

    internal UnitStartMovie With(float rushSpeed)
    {
        speed = rushSpeed;
        return this;
    }

    protected override IEnumerator<Wait> Perform()
    {
        var view = Battle.GetCameraViewX() + FightFraming.Margins;
        var legs = Unit.moveManager;
        Unit.equipManager.PlayAnimation(UnitAnimation.RUSH_START, true);
        var edge = Unit.Direction == FaceDirectionType.Left ? view.Y : view.X;
        var run = Math.Clamp(edge - TargetPosition.X, -LongestRun, LongestRun);
        legs.MoveToPositionImmediately(TargetPosition + Vector3.UnitX * run);
        legs.SetTempSpeed(this, speed);
        legs.MoveTo(TargetPosition, true);
        while (!legs.HasArrived)
            yield return Wait.Frame;
        yield return Wait.For(PlayOnce(UnitAnimation.RUSH_START_2));
    }
}
