namespace Tideward.Battles.Weapons;

/// <summary>The attack power of a weapon or a skill.</summary>
public sealed class InjuryData
{
    public static readonly float[] DefaultPowers = [1];
    public static readonly float[] ZeroPowers = [0];
    public static readonly InjuryData DefaultPowerData = new();

    /// <summary>Shares of the attack, by the number of targets hit at once; the last holds for any more.</summary>
    public float[] powers = [];

    /// <summary>Flat attack, and the whole damage of a direct hit.</summary>
    public int extraAttack;

    public float powerRatio = 1;

    public float CurrentPower { get; set; }

    public float GetCurrentPower(int hitEnemyNum) =>
        CurrentPower = powers.Length == 0 ? 0 : powers[Math.Clamp(hitEnemyNum, 1, powers.Length) - 1] * powerRatio;
}
