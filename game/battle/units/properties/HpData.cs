namespace Tideward.Battles.Units;

/// <summary>A unit's life, the shields shown beside it, a boss's bars, and the slow self-repair.</summary>
public sealed class HpData : BaseUnitController
{
    /// <summary>The shields that the unit has up now.</summary>
    public readonly List<ShieldEffect> shields = [];

    private int extraHP;
    private float repairTime;

    public int MaxHP { get; private set; } = 100;
    public int HP { get; private set; } = 100;
    public float shieldValue { get; private set; }
    public int hpCount { get; private set; } = 1;

    /// <summary>The bars that are not empty yet.</summary>
    public int currentHpCount => (int)(((long)HP * hpCount + MaxHP - 1) / MaxHP);

    /// <summary>The hit that took the last life, while the death that it causes is being announced.</summary>
    public HurtData? deadHurtData { get; private set; }

    public float HpRatio => (float)HP / MaxHP;
    public float ShieldRatio => shieldValue / (MaxHP + (int)shieldValue);

    /// <param name="share">How much of it is left.</param>
    public void InitHP(int hp, float share = 1)
    {
        if (hp < 1)
        {
            Log.Error($"有的人活着，他已经死了……hp={hp}");
            return;
        }

        MaxHP = Sum(hp, extraHP);
        SetCurrentHP((int)(MaxHP * (double)share));
    }

    public void SetHpCount(int v) => hpCount = Math.Max(1, v);

    /// <summary>Stays when the life is calculated again. The caller has to adjust the current life.</summary>
    public void AddMaxHp(int HP)
    {
        extraHP += HP;
        MaxHP = Math.Max(1, Sum(MaxHP, HP));
    }

    public void Reset() => AddHP(MaxHP);

    /// <summary>Never kills, even at 0.</summary>
    public void SetCurrentHP(int value) => Change(value, reset: true);

    /// <summary>Returns the size of the change that was asked for, whatever its effect.</summary>
    public int AddHP(int value)
    {
        Change(Sum(HP, value), reset: false);
        return (int)Math.Min(Math.Abs((long)value), int.MaxValue);
    }

    /// <summary>Heals, and shows what has really come back. A full hull takes nothing.</summary>
    public int Mend(int value, BaseUnit healer)
    {
        var before = HP;
        AddHP(value);
        var gained = HP - before;
        if (gained > 0)
            unit.TextManager.ShowAddHPText(gained, healer);
        return gained;
    }

    /// <summary>A change that can kill; damage is negative.</summary>
    public int ReduceHp(int value, BaseUnit? attacker, HurtData? hurtData)
    {
        var hadLife = HP > 0;
        var amount = AddHP(value);
        if (HP > 0)
            return amount;
        if (hadLife)
            deadHurtData = hurtData;
        unit.Die(attacker);
        if (hadLife)
            deadHurtData = null;
        return amount;
    }

    public void UpdateShieldValue()
    {
        var sum = 0;
        foreach (var shield in shields)
            sum += shield.currentPower;
        if (sum == shieldValue)
            return;
        shieldValue = sum;
        unit.Raise(UnitEvent.HP_CHANGE);
    }

    protected override void OnStep()
    {
        if (!unit.propertys.IsReady || unit.isDead || unit.propertys.battleProperty.LifeRagenRatioPerSecond == 0)
            return;
        repairTime += Clock.Delta;
        if (repairTime < Battle.configData.lifeRegenInterval)
            return;
        repairTime = 0;
        Mend((int)(MaxHP * unit.propertys.battleProperty.LifeRagenRatioPerSecond), unit);
    }

    private static int Sum(int a, int b) => int.CreateSaturating((long)a + b);

    private void Change(int value, bool reset)
    {
        using var change = UnitEvent.Take(UnitEvent.HP_CHANGE, unit);
        change.HPBefore = HP;
        change.reset = reset;
        HP = Math.Clamp(value, 0, MaxHP);
        unit.propertys.RefreshHpProperty();
        change.Send();
    }
}
