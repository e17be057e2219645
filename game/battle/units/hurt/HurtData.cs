namespace Tideward.Battles.Units;

/// <summary>One hit on its way through the target. Listeners of the hurt events may change it, but must not keep it.</summary>
public sealed class HurtData : IReset, IDisposable
{
    public readonly FinalDamage FinalDamage = new();

    /// <summary>Null for the damage of a skill or a buff.</summary>
    public BulletDamage? BulletDamage;

    public DamageEffect DamageEffect = null!;
    public DamageEffect.DamageEffectData DamageData = null!;
    public BaseUnit? Attacker;
    public BaseUnit BeAttackedUnit = null!;
    public SourceData? SourceData;

    /// <summary>The life that the hit is going to take.</summary>
    public int Damage = 1;

    public bool IsBlocked;

    /// <summary>
    /// Raised by the attacker's listeners before the damage is worked out. Above 1 it makes a sure fatal strike.
    /// </summary>
    public float damageRatio = 1;

    public static HurtData Take(BaseUnit victim, DamageEffect effect)
    {
        var hit = Take(victim, effect.bulletDamage, effect.DamageData);
        hit.DamageEffect = effect;
        return hit;
    }

    /// <summary>A touch that does no damage.</summary>
    public static HurtData Take(BaseUnit victim, BulletDamage? bulletDamage, DamageEffect.DamageEffectData data)
    {
        var hit = BattleInstancePool.Spawn<HurtData>();
        hit.BeAttackedUnit = victim;
        hit.BulletDamage = bulletDamage;
        hit.DamageData = data;
        hit.Attacker = data.sourceUnit;
        hit.SourceData = data.sourceData;
        return hit;
    }

    public void Reset()
    {
        DamageEffect = null!;
        Damage = 1;
        IsBlocked = false;
        damageRatio = 1;
        FinalDamage.IsCritical = FinalDamage.IsDodge = FinalDamage.IsBlock = false;
    }

    public void Dispose() => BattleInstancePool.Despawn(this);
}
