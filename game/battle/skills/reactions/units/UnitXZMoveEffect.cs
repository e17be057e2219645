namespace Tideward.Battles.Skills;

/// <summary>Sends a unit a set way across and into the field. Nobody can steer it until this is reversed.</summary>
public sealed class UnitXZMoveEffect(UnitXZMoveEffect.UnitXZMoveEffectData data) : PlainEffect
{
    /// <summary>Which way across the field. Without an opponent, the last two are none.</summary>
    public enum UnitXMoveDirection
    {
        None,
        Left,
        Right,
        TowardTarget,
        AwayFromTarget,
    }

    /// <summary>Which way in depth. Without an opponent, the last two are none.</summary>
    public enum UnitZMoveDirection
    {
        None,
        Up,
        Down,
        TowardTarget,
        AwayFromTarget,
    }

    public override void Cast(Node target)
    {
        var unit = target.Get<BaseUnit>()!;
        var way = Battle.Finder.GetClosestOpponentUnitInRange(unit.Position, unit.camp)?.Position - unit.Position;
        var x = data.xDirection switch
        {
            UnitXMoveDirection.Left => -1,
            UnitXMoveDirection.Right => 1,
            UnitXMoveDirection.TowardTarget => SignOf(way?.X),
            UnitXMoveDirection.AwayFromTarget => -SignOf(way?.X),
            _ => 0,
        };
        var z = data.zDirection switch
        {
            UnitZMoveDirection.Up => 1,
            UnitZMoveDirection.Down => -1,
            UnitZMoveDirection.TowardTarget => SignOf(way?.Z),
            UnitZMoveDirection.AwayFromTarget => -SignOf(way?.Z),
            _ => 0,
        };
        if (data.speed is { } speed)
            unit.moveManager.SetTempSpeed(this, speed);
        unit.moveManager.MoveTo(unit.Position + new Vector3(x * data.xDistance, 0, z * data.zDistance), true);
        unit.moveManager.IsLocked = true;
    }

    public override void Reverse(Node target)
    {
        var moves = target.Get<BaseUnit>()!.moveManager;
        moves.IsLocked = false;
        moves.RemoveTempSpeed(this);
        moves.StopMove();
    }

    private static int SignOf(float? way) => way is null ? 0 : way > 0 ? 1 : -1;

    /// <summary>The way to go; without a speed, at the unit's own.</summary>
    public sealed class UnitXZMoveEffectData : EffectData
    {
        public float? speed;
        public UnitXMoveDirection xDirection = UnitXMoveDirection.TowardTarget;
        public UnitZMoveDirection zDirection = UnitZMoveDirection.TowardTarget;
        public float xDistance, zDistance;

        protected override IEffect CreateEffect(Node owner) => new UnitXZMoveEffect(this);
    }
}
