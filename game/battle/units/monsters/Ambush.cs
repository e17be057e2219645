namespace Tideward.Battles.Units;

/// <summary>
/// An enemy who comes from behind meets the pilots whom nobody covers. So its first blow costs each of them half of the life that
/// she has left at most, and nobody falls to it.
/// </summary>
public sealed class Ambush
{
    private const float MostOfLife = 0.5f;

    /// <summary>A blow may hit several times.</summary>
    private const float BlowSeconds = 1;

    private float? struckAt;

    public int Soften(int damage, BaseUnit victim)
    {
        struckAt ??= Battle.Time;
        var isFirstBlow = Battle.Time <= struckAt + BlowSeconds;
        return isFirstBlow ? Math.Min(damage, (int)(victim.HPData.HP * MostOfLife)) : damage;
    }
}
