namespace Tideward.Data;

/// <summary>The outcome of one hit. A dodged hit still carries a damage of 1.</summary>
public sealed class FinalDamage
{
    public float Damage;
    public bool IsCritical;
    public bool IsDodge;

    /// <summary>Set by the battle, never by a formula.</summary>
    public bool IsBlock;
}
