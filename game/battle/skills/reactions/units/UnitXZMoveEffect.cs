namespace Tideward.Battles.Skills;

/// <summary>Sends a unit a set way across and into the field. Nobody can steer it until this is reversed.</summary>
public sealed class UnitXZMoveEffect(UnitXZMoveEffect.UnitXZMoveEffectData data) : PlainEffect
{
    public override void Cast(Node target)
    {
        var unit = target.Get<BaseUnit>()!;
        var opponent = Battle.Finder.GetClosestOpponentUnitInRange(unit.Position, unit.camp);
        var way = unit.Heading(data.xDirection, data.zDirection, opponent) * new Vector3(data.xDistance, 0, data.zDistance);
        if (data.speed is { } speed)
            unit.moveManager.SetTempSpeed(this, speed);
        unit.moveManager.MoveTo(unit.Position + way, ignoreCondition: true);
        unit.moveManager.IsLocked = true;
    }

    public override void Reverse(Node target)
    {
        var moves = target.Get<BaseUnit>()!.moveManager;
        moves.IsLocked = false;
        moves.RemoveTempSpeed(this);
        moves.StopMove();
    }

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
