namespace Tideward.Battles.Units;

/// <summary>The monster rushes in from the edge of the view behind it, and brakes at its place.</summary>
public sealed class UnitStartMovie_RunIn : UnitStartMovie
{
    /// <summary>From beyond the picture. Where the field is far longer than that, nobody waits for those who come from its end.</summary>
    private const float LongestRun = 80;

    /// <summary>Faster than that nobody would see it come.</summary>
    private const float ShortestSeconds = 0.2f;

    private float speed;

    internal UnitStartMovie With(float rushSpeed)
    {
        speed = rushSpeed;
        return this;
    }

    protected override IEnumerator<Wait> Perform()
    {
        var view = Battle.GetCameraViewX() + FightFraming.Margins;
        Unit.equipManager.PlayAnimation(UnitAnimation.RUSH_START, true);
        var edge = Unit.Direction == FaceDirectionType.Left ? view.Y : view.X;
        var start = TargetPosition + Vector3.UnitX * Math.Clamp(edge - TargetPosition.X, -LongestRun, LongestRun);

        // Most pictures reach beyond the field. Who comes from there arrives as if from the field's end.
        var seconds = MathF.Max(ShortestSeconds, MathF.Abs(Battle.LimitPositionInScene(start).X - TargetPosition.X) / speed);
        for (var elapsed = 0f; elapsed < seconds; elapsed += DeltaTime)
        {
            if (Unit.isDead)
                yield break;
            Unit.Position = Vector3.Lerp(start, TargetPosition, elapsed / seconds);
            yield return Wait.Frame;
        }

        Unit.Position = TargetPosition;
        yield return Wait.For(PlayOnce(UnitAnimation.RUSH_START_2));
    }
}
