namespace Tideward.Battles.Skills;

/// <summary>Walks a unit the way it faces until it is reversed.</summary>
public sealed class UnitMoveEffect : MonoEffect
{
    private UnitMoveEffectData data = null!;
    private BaseUnit targetUnit = null!;

    public override void InitData(EffectData record, IEffectContainer? container) => data = (UnitMoveEffectData)record;

    public override void Cast(Node target)
    {
        targetUnit = target.Get<BaseUnit>()!;
        Enabled = true;
        if (data.speed is { } speed)
            targetUnit.moveManager.SetTempSpeed(this, speed);
        if (!data.isControlable)
            targetUnit.stateManager.AddStateFlag(UnitStates.Controllable, this);
    }

    public override void Reverse(Node target)
    {
        Enabled = false;
        targetUnit.moveManager.RemoveTempSpeed(this);
        targetUnit.moveManager.StopMove();
        targetUnit.stateManager.RemoveStateFlag(UnitStates.Controllable, this);
    }

    // Taking control away also forbids moving, and must not stop the walk that it was taken for.
    protected override void OnStep() => targetUnit.moveManager.MoveToward(
        targetUnit.Direction == FaceDirectionType.Right ? Vector2.UnitX : -Vector2.UnitX, !data.isControlable);

    /// <summary>A walk; without a speed, at the unit's own.</summary>
    public sealed class UnitMoveEffectData : EffectData
    {
        public float? speed;
        public bool isControlable = true;

        protected override IEffect CreateEffect(Node owner) => owner.Add<UnitMoveEffect>();
    }
}
