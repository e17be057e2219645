namespace Tideward.Battles.Skills;

/// <summary>Holds a unit's clock for a moment, as a hit does.</summary>
public sealed class UnitFreezingEffect(UnitFreezingEffect.UnitFreezingEffectData data) : PlainEffect
{
    public override void Cast(Node target) => target.Get<BaseUnit>()!.BattleTime.Freeze(data.waitTime);

    /// <summary>A freeze for a number of seconds.</summary>
    public sealed class UnitFreezingEffectData : EffectData
    {
        public float waitTime = 0.1f;

        protected override IEffect CreateEffect(Node owner) => new UnitFreezingEffect(this);
    }
}
