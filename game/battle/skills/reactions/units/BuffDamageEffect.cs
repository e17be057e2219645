namespace Tideward.Battles.Skills;

/// <summary>Deals a unit the damage that it describes.</summary>
public sealed class BuffDamageEffect(DamageEffect.DamageEffectData damageData) : PlainEffect
{
    public override void Cast(Node target) => DamageEffect.Deal(damageData, target.Get<BaseUnit>()!);

    /// <summary>The damage.</summary>
    public sealed class BuffDamageEffectData : EffectData
    {
        public DamageEffect.DamageEffectData damage = new();

        /// <summary>Kept with the description; the damage alone decides.</summary>
        public int[] extraDamages = [];

        protected override IEffect CreateEffect(Node owner) => new BuffDamageEffect(damage);
    }
}
