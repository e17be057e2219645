using System.Globalization;

namespace Tideward.Data;

/// <summary>Which columns of a table give properties. The source name is the row class's name without "Data".</summary>
public sealed record PropertySource(string SourceName, IReadOnlyList<string> PropertyNames);

/// <summary>
/// The properties of one pilot, piece, enemy or battle unit, gathered from rows, and the damage between two of them.
/// </summary>
public class BasePropSource
{
    private const string DamageFormula = "总伤害";
    private const int NamesInBattle = 80;

    private static Dictionary<string, PropertySource> sources = [];

    private readonly PropertyMap combineProps = [];

    public PropertyMap Props { get; } = [];

    /// <summary>Properties of the next hit only. <see cref="GetDamage"/> is the only reader, and empties it.</summary>
    public PropertyMap AdditionProps { get; } = [];

    /// <summary>Installs the rules: "Source|Column,Column", separated by ";".</summary>
    public static void InitPropSourceConfig(string rules) => sources = AnalysisPropSource(rules);

    public static Dictionary<string, PropertySource> AnalysisPropSource(string sourceStr)
    {
        var rules = new Dictionary<string, PropertySource>();
        foreach (var rule in sourceStr.Split(';'))
        {
            if (rule.Split('|') is [var name, var columns])
                rules[name] = new PropertySource(name, columns.Split(','));
        }

        return rules;
    }

    public static void InjectPropSource(string rules) => AnalysisPropSource(rules).Values.ToList().ForEach(InjectPropSource);

    public static void InjectPropSource(PropertySource rule) => sources[rule.SourceName] = rule;

    /// <summary>Reads "name,number", separated by ";". Anything in another form is ignored.</summary>
    public static PropertyMap AnalysisPropValueStr(string propStr)
    {
        var map = new PropertyMap();
        foreach (var entry in propStr.Split(';'))
        {
            if (entry.Split(',') is [var name, var number] && float.TryParse(number, CultureInfo.InvariantCulture, out var value))
                map.Add(name, value);
        }

        return map;
    }

    /// <param name="into">A blank record to fill, in place of a new one.</param>
    public static FinalDamage GetDamage(BasePropSource propsA, BasePropSource propsB, FinalDamage? into = null)
    {
        // The attacker is always copied: the rolls are written into its map, and must not outlive this hit.
        var attacker = propsA.CombineProps();
        var defender = propsB == propsA ? attacker : propsB.AdditionProps.Count == 0 ? propsB.Props : propsB.CombineProps();
        var damage = into ?? new FinalDamage();
        damage.Damage = Expression.Calculate(DamageFormula, attacker, defender, damage);
        propsA.AdditionProps.Clear();
        propsB.AdditionProps.Clear();
        return damage;
    }

    /// <summary>Sizes the maps for all that a fight will put into them.</summary>
    public void PrepareForBattle()
    {
        Props.MakeRoom(NamesInBattle);
        combineProps.MakeRoom(NamesInBattle);
    }

    public void AddProp(string propName, float propValue) => Props.Add(propName, propValue);

    public void AddProps(PropertyMap props) => Props.Add(props);

    public void AddProps(PropertyValues props) => Props.Add(props.propertys);

    public void AddAdditionProps(string propName, float propValue) => AdditionProps.Add(propName, propValue);

    public void AddAdditionProps(string props) => AdditionProps.Add(AnalysisPropValueStr(props));

    public float GetPropValue(string proName) => Expression.Calculate(proName, Props);

    public float GetPropValue(string proName, PropertyMap propsB) => Expression.Calculate(proName, Props, propsB, null);

    /// <summary>Adds the columns that the rules name for the row's table. A missing row adds nothing.</summary>
    public void InitDataSource(BaseData? row)
    {
        if (row == null || !sources.TryGetValue(row.GetType().Name.Replace("Data", ""), out var rule))
            return;
        foreach (var column in rule.PropertyNames)
            Props.Add(PropertyHelpTool.GetPropDic(GameTools.GetInstancePropertyValue(row, column)));
    }

    private PropertyMap CombineProps()
    {
        combineProps.Clear();
        combineProps.Add(Props);
        return Expression.AppendProps(combineProps, AdditionProps, isTmp: false);
    }
}
