namespace Tideward.Battles.Skills;

/// <summary>Sets a unit's speed until it is reversed.</summary>
public sealed class ChangeMoveSpeedEffect(float speed) : PlainEffect
{
    public override void Cast(Node target) => target.Get<BaseUnit>()!.moveManager.SetTempSpeed(this, speed);

    public override void Reverse(Node target) => target.Get<BaseUnit>()!.moveManager.RemoveTempSpeed(this);

    /// <summary>The speed to set.</summary>
    public sealed class ChangeMoveSpeedEffectData : EffectData
    {
        public float speed;

        protected override IEffect CreateEffect(Node owner) => new ChangeMoveSpeedEffect(speed);
    }
}
