namespace Tideward.Battles.Weapons;

/// <summary>The damage of a fired bullet, with the timing of its hits.</summary>
public sealed class DamageInfo : DamageEffect.DamageEffectData
{
    internal static readonly DamageInfo Blank = new();

    public int segmentNumber;
    public float attackInterval;
    public float attackDuration;
    public BulletDamageActionData? explodeOnGroundData;

    /// <summary>
    /// A negative <paramref name="powerLevel"/> keeps the level. A power without shares switches the damage off, until another
    /// takes its place: a back mount has none of its own, and shoots with a skill's.
    /// </summary>
    public void SetDamageRatio(IPropertys? propertys, InjuryData powerData, int powerLevel)
    {
        SetPower(propertys, powerData);
        isEnabled = powerData.powers.Length > 0;
        if (powerLevel >= 0)
            this.powerLevel = powerLevel;
    }

    public void CopyFrom(DamageInfo other)
    {
        base.CopyFrom(other);
        segmentNumber = other.segmentNumber;
        attackInterval = other.attackInterval;
        attackDuration = other.attackDuration;
        explodeOnGroundData = other.explodeOnGroundData;
    }
}

/// <summary>When something hurts: how often each unit can be hit, the seconds between, and for how long in all.</summary>
public sealed class BulletDamageActionData
{
    public int segmentNumber;
    public float attackInterval;

    /// <summary>0 for no end; below 0 it tests only once.</summary>
    public float attackDuration;
}
