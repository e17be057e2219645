namespace Tideward.Battles.ActionTree;

/// <summary>What a summon inherits from its summoner.</summary>
public static class SummonHeritage
{
    private const string TotalLife = "总耐久", LifeBonus = "耐久加成", DotDamage = "持续伤害系数";

    /// <summary>Coefficients are passed on whole.</summary>
    private const string Coefficient = "系数";

    /// <summary>
    /// Reads one row of shares: the id of the monster that they are for, unless they are for any, and then either the share of
    /// every property, or pairs of a property id and its share.
    /// </summary>
    public static void Pass(BaseUnit summoner, UnitProperty heir, int monsterID, ReadOnlySpan<double> shares)
    {
        if (shares is [var first, ..] && !UnitPropertyManager.HasPropertyName((int)first))
            shares = (int)first == monsterID ? shares[1..] : [];
        if (shares.IsEmpty)
            return;
        if (shares.Length > 1 && shares.Length % 2 != 0)
        {
            Log.Error("召唤物属性键值对不匹配！");
            return;
        }

        var (own, props) = (summoner.propertys, heir.Propertys.Props);
        if (shares is [var share])
        {
            foreach (var (name, value) in own.Propertys.Props)
                props[name] = name.Contains(Coefficient) ? value : value * (float)share;
        }

        for (var i = 0; i + 1 < shares.Length; i += 2)
        {
            var name = UnitPropertyManager.GetPropertyName((int)shares[i]);
            props[name] = own.GetProperty(name) * (float)shares[i + 1];
        }

        props[DotDamage] = own.GetProperty(DotDamage);
        var extraLife = own.battleProperty.SummonsExtraHpRatio;
        if (props.TryGetValue(TotalLife, out var life))
            props[TotalLife] = life * (1 + extraLife);
        else
            heir.AddProperty(LifeBonus, extraLife);
    }
}
