namespace Tideward.Battles.Skills;

/// <summary>Turns a unit, if its state lets it turn.</summary>
public sealed class UnitSetFaceDirectionEffect(UnitSetFaceDirectionEffect.Direction direction) : PlainEffect
{
    /// <summary>The target is the closest opponent; without one, the unit stays as it is.</summary>
    public enum Direction
    {
        Left,
        Right,
        FaceTarget,
        AwayFromTarget,
    }

    public override void Cast(Node target)
    {
        var unit = target.Get<BaseUnit>()!;
        var toOpponent = Battle.Finder.GetClosestOpponentUnitInRange(unit.Position, unit.camp)?.Position.X - unit.Position.X;
        var side = direction switch
        {
            Direction.Left => -1,
            Direction.Right => 1,
            Direction.FaceTarget => toOpponent,
            _ => -toOpponent,
        };
        if (side is not null)
            unit.faceDirectionManager.SetFaceDirection(side < 0 ? FaceDirectionType.Left : FaceDirectionType.Right);
    }

    /// <summary>The way to face.</summary>
    public sealed class UnitSetFaceDirectionEffectData : EffectData
    {
        public Direction direction = Direction.FaceTarget;

        protected override IEffect CreateEffect(Node owner) => new UnitSetFaceDirectionEffect(direction);
    }
}
