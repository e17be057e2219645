namespace Tideward.Data;

/// <summary>
/// The two names that are rolled instead of computed. A roll is written into the attacker's map, so that one hit has one
/// outcome however often its formula asks.
/// </summary>
public static class SpecialCalculate
{
    /// <summary>1 for a critical hit, else 0.</summary>
    public const string CriticalRoll = "是否暴击";

    /// <summary>0 for a dodged hit, else 1: it is a factor of the damage.</summary>
    public const string DodgeRoll = "是否闪避";

    internal static bool TryRoll(string name, PropertyMap attacker, PropertyMap? defender, FinalDamage? damage, out float value)
    {
        switch (name)
        {
            case CriticalRoll:
                var isCritical = Succeeds("最终暴击概率");
                damage?.IsCritical |= isCritical;
                attacker[name] = value = isCritical ? 1 : 0;
                return true;
            case DodgeRoll:
                var isDodged = Succeeds("最终闪避概率");
                damage?.IsDodge |= isDodged;
                attacker[name] = value = isDodged ? 0 : 1;
                return true;
            default:
                value = 0;
                return false;
        }

        bool Succeeds(string chance) => Expression.CalculateRaw(chance, attacker, defender, damage) > Rng.Value;
    }
}
