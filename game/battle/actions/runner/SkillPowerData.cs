namespace Tideward.Battles.ActionTree;

/// <summary>Where the power of a hit comes from.</summary>
public enum PowerDataType
{
    FixedValue,

    /// <summary>The next share of the skill's own power.</summary>
    SkillTablePower,
    WeaponPower,
}

/// <summary>How hard a leaf hits. The two numbers count for <see cref="PowerDataType.FixedValue"/> only.</summary>
public sealed class SkillPowerData
{
    public PowerDataType powerType = PowerDataType.SkillTablePower;
    public float powerValue;
    public int extraAttack;
}
