namespace Tideward.Data;

/// <summary>The figures of a mecha that its chart shows, in the order of the chart's corners.</summary>
public sealed record FiveStats(float Endurance, float Attack, float Crit, float Dodge, float Armour)
{
    /// <summary>What an ordinary mecha has: endurance, attack, armour, dodge, crit.</summary>
    private const string ReferenceKey = "FivedimensionMax";

    /// <summary>In the order in which a chart writes its labels.</summary>
    public float[] Labels => [Endurance, Attack, Dodge, Crit, Armour];

    /// <summary>
    /// The shape: how far each figure stands out from the others, 1 on average. It tells what the mecha is for, not how strong it
    /// is.
    /// </summary>
    public float[] Ratios
    {
        get
        {
            var usual = (DatasManager.GetSysdata(ReferenceKey)?.Value ?? "").Split('|')
                .Select(word => float.TryParse(word, out var number) && number > 0 ? number : 1)
                .Concat([1, 1, 1, 1]).ToArray();
            float[] shares = [Endurance / usual[0], Attack / usual[1], Crit / usual[4], Dodge / usual[3], Armour / usual[2]];
            var mean = shares.Average();
            return mean > 0 ? [.. shares.Select(share => share / mean)] : [1, 1, 1, 1, 1];
        }
    }

    public static FiveStats Of(ProtoGirl pilot) => Of(new MechArmorPropertyService(pilot));

    public static FiveStats Of(MechArmorPropertyService mecha) => new(
        mecha.GetPropValue("总耐久"), mecha.GetPropValue("总攻击"), mecha.GetPropValue("总暴击"), mecha.GetPropValue("总闪避"),
        mecha.GetPropValue("总护甲"));
}
