/*
 * Hurts and a regeneration on each step feed Add, and Spend takes from the same store. Both first
 * raise an event whose returned value decides: 0 stops the gain or waives the cost. Afterwards
 * they report the amount, then the new total.
 */
namespace Tideward.Battles.Units;

/// <summary>
/// The rage that a unit gathers by being hurt. Like power, its gains and costs are announced before they count.
/// </summary>
public sealed class RageManager : BaseUnitController
{
    private const float GainPerHurt = 150;
    private const float GainPerLifeLost = 200;

    public float maxRage = 10000;
    public float rage = 10000;

    public float rageRatio => rage / maxRage;

    public void Reset()
    {
        // A gain of 1 from -1 lands on 0, so the emptied store still goes through the usual
        // announcements.
        rage = -1;
        Add(1);
    }

    public void Add(float value)
    {
        if (unit.Raise(UnitEvent.TO_GET_RAGE, value) is var amount && amount == 0)
            return;
        rage = Math.Clamp(rage + amount, 0, maxRage);
        unit.Raise(UnitEvent.RAGE_GET, amount);
        unit.Raise(UnitEvent.RAGE_CHANGE, rage);
    }

    public bool Spend(float value)
    {
        if (rage < value)
            return false;
        // The decrease lowers only what is paid: a value of 300 with a decrease of 50 needs 300 in
        // store but takes 250.
        var cost = Math.Clamp(value - unit.propertys.battleProperty.rageSpendDecrease, 0, rage);
        if (unit.Raise(UnitEvent.TO_SPEND_RAGE, cost) is var reported && reported == 0)
            return true;

        rage -= cost;
        unit.Raise(UnitEvent.RAGE_SPENT, reported);
        unit.Raise(UnitEvent.RAGE_CHANGE, rage);
        return true;
    }

    protected override void OnCreate() => unit.eventDispatcher.AddListener(UnitEvent.GET_HURT, GainForHurt);

    protected override void OnStep()
    {
        if (unit.propertys.battleProperty is { extraRageRegenPerSecond: not 0 and var rate })
            Add(rate * Clock.Delta);
    }

    private void GainForHurt(UnitEvent hurt)
    {
        // At least 1, so a hurt brings 150 + 200 = 350 before the ratio; one worth two full lives
        // brings 150 + 400 = 550.
        var lives = Math.Max(1, hurt.hurtValue / unit.HPData.MaxHP);
        Add((GainPerHurt + GainPerLifeLost * lives) * (1 + unit.propertys.battleProperty.extraRageRegenRatio));
    }
}
