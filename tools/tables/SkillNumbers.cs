/*
 * Looks up the number that a gap in a skill's description names. Find is the entry: it tells by
 * the first part of the name whether to ask the skill, its hits, its bonuses, a special effect, a
 * buff or a node of the action trees. The cast and the special effects are fetched once, on
 * construction, while Nodes walks the trees anew at each use. Null means that there is no such
 * number, which NumberFeed reports as a fault.
 */
using System.Globalization;
using Tideward.Battles.ActionTree;
using Tideward.Battles.Effects;

namespace Tideward.Tools;

/// <summary>The numbers of one skill at one level, by the names that its description uses.</summary>
internal sealed class SkillNumbers(TableCompiler tables, TrunkSkillData skill)
{
    public const string Adds = "adds";
    /// <summary>
    /// Rows hold times in milliseconds and descriptions give seconds: 1500 becomes 1.5.
    /// </summary>
    private const double Milliseconds = 1000;

    private readonly SkillEffectData? cast = tables.Find<SkillEffectData>(skill.SkillActionEffect);

    /// <summary>
    /// Ids without a row drop out, so places count only the effects that were found.
    /// </summary>
    private readonly List<SkillSpecialEffectData> effects =
        [.. skill.SkillSpecialEffectID.Select(tables.Find<SkillSpecialEffectData>).OfType<SkillSpecialEffectData>()];

    /// <summary>What the cast does, and then what the buffs do that the special effects give.</summary>
    private IEnumerable<GameAction> Nodes =>
        effects.Select(BuffOf).Select(buff => tables.Find<BuffEffectData>(buff?.BuffArtEffectID ?? 0)?.action)
            .Prepend(cast?.action).OfType<GameAction>().SelectMany(WithChildren);

    /// <summary>The number at a place, from 1.</summary>
    public static double? At(IReadOnlyList<double> numbers, string place) =>
        int.TryParse(place, CultureInfo.InvariantCulture, out var index) && index > 0 && index <= numbers.Count
            ? numbers[index - 1]
            : null;

    /// <summary>
    /// The order of the tests matters: fixed names come first, then places, then "buff" with a
    /// place, and whatever is left is taken as the class name of a node.
    /// </summary>
    public double? Find(string of, string what)
    {
        if (of == "")
            return what == "power" ? skill.SkillAggRatio.FirstOrDefault() : null;
        if (of == "hit")
            return PowerOf(what);
        if (of == Adds)
        {
            // The values of all bonuses form one list: if the first row has two and the second has
            // one, {adds.3} is the second row's.
            var bonuses = skill.PanelSkillEffectID.Select(tables.Find<PanelSkillEffectData>);
            return At([.. bonuses.SelectMany(row => row!.PassivePropertyAdd.values)], what);
        }

        if (int.TryParse(of, CultureInfo.InvariantCulture, out var index))
            return index > 0 && index <= effects.Count ? NumberOf(effects[index - 1], what) : null;
        // "buff2" is the second buff given by the nodes, counted with the cast first. The ids pass
        // through At as doubles, hence the cast back to int.
        if (of.StartsWith("buff", StringComparison.Ordinal))
            return At([.. Nodes.Select(BuffGivenBy).Where(id => id > 0)], of["buff".Length..]) is { } buff
                ? NumberOf(tables.Find<BuffData>((int)buff)!, what)
                : null;
        // Only the first node of that class is read, so a later one of the same class cannot be
        // reached by name.
        return Nodes.FirstOrDefault(node => node.GetType().Name == of) is { } named
            && Member.Find(named.GetType(), what)?.Get(named) is IConvertible value
                ? value.ToDouble(CultureInfo.InvariantCulture)
                : null;
    }

    /// <summary>
    /// A node comes before its children, and children keep their order. The places of buffs in Find
    /// depend on this.
    /// </summary>
    private static IEnumerable<GameAction> WithChildren(GameAction node) =>
        (node is ParentAction parent ? parent.childActions.SelectMany(WithChildren) : []).Prepend(node);

    /// <summary>
    /// Zero stands for a node that gives no buff, and Find filters it out.
    /// </summary>
    private static double BuffGivenBy(GameAction node) => Member.Find(node.GetType(), "buffID")?.Get(node) is int id ? id : 0;

    /// <summary>Pairs of a property and its number hold every other place.</summary>
    private static double[] Paired(double[] parameters) => [.. parameters.Where((_, place) => place % 2 == 1)];

    /// <summary>
    /// A single parameter is the number itself. Otherwise they are pairs: of 3, 0.2, 5, 0.1 the
    /// first number is 0.2 and the second 0.1.
    /// </summary>
    private static double? NumberOf(BuffData buff, string what) => what switch
    {
        "lasts" => buff.BuffDuration / Milliseconds,
        "ticks" => buff.BuffGap / Milliseconds,
        "stacks" => buff.OverlayLimit,
        _ => At(buff.BuffEffectPara.Length == 1 ? buff.BuffEffectPara : Paired(buff.BuffEffectPara), what),
    };

    /// <summary>
    /// The power of one hit, or of several such as 1-3, as the cast shares it out; "jumps" are as many as it has targets for.
    /// </summary>
    private double? PowerOf(string hits)
    {
        if (hits == "jumps")
        {
            if (Nodes.OfType<RandomTargetsRepeator>().FirstOrDefault() is not { } jumps)
                return null;
            // Written as a range, so that the code below serves both.
            hits = $"1-{jumps.targetNum}";
        }

        var power = skill.SkillAggRatio.FirstOrDefault();
        if (cast?.attackData is not { } shares)
            return power;
        // Without a list of shares the hits are equal: a power of 1.2 over 3 attacks gives 0.4.
        if (shares.powerList.Count == 0)
            return power / shares.attackTimes;
        // A single hit is a range whose two ends are the same element. Hits count from 1, and
        // anything but a number throws here.
        var ends = Array.ConvertAll(hits.Split('-'), end => int.Parse(end, CultureInfo.InvariantCulture));
        // Shares are weighed against their sum, so they need not add up to 1: with a power of 2
        // and shares 1, 1, 2, hits 2-3 give 2 * 3 / 4 = 1.5.
        return ends[^1] > shares.powerList.Count
            ? null
            : power * shares.powerList[(ends[0] - 1)..ends[^1]].Sum() / shares.powerList.Sum();
    }

    /// <summary>
    /// The effect's own names are tried first. If it gives a buff, all other names are asked of the
    /// buff, so {1.1} is then the buff's first number; AmountsOf serves only effects without one.
    /// </summary>
    private double? NumberOf(SkillSpecialEffectData effect, string what) => what switch
    {
        "rest" => effect.SkillTriggerCD / Milliseconds,
        "every" => effect.SkillTriggerrPara.FirstOrDefault() / Milliseconds,
        "chance" => effect.SkillTriggerProb,
        "when" => effect.SkillTriggerrPara2 is [.., var last] ? last : effect.SkillTriggerrPara.LastOrDefault(),
        _ when BuffOf(effect) is { } buff => NumberOf(buff, what),
        _ => At(AmountsOf(effect), what),
    };

    private BuffData? BuffOf(SkillSpecialEffectData effect)
    {
        // The buff's id stands at a different place for each type. Types that give none get a
        // place beyond any array, so that the test below yields null.
        var place = effect.AddEffectType switch
        {
            AddEffectType.AddBuff => 0,
            AddEffectType.AddHalo or AddEffectType.DamageLinkedBuff => 1,
            AddEffectType.AddBuffByLayers or AddEffectType.AddRandomBuffs => 2,
            _ => int.MaxValue,
        };
        return place < effect.AddEffectPara.Length ? tables.Find<BuffData>((int)effect.AddEffectPara[place]) : null;
    }

    /// <summary>
    /// Types listed first hold pairs, of which only the numbers count, so 7, 0.1, 9, 0.2 gives 0.1
    /// and 0.2. ImmuneDeath holds times, turned into seconds.
    /// </summary>
    private static double[] AmountsOf(SkillSpecialEffectData effect) => effect.AddEffectType switch
    {
        AddEffectType.PassivePropertyBonus or AddEffectType.HpLinked or AddEffectType.EnemyCountLinked
            or AddEffectType.TargetHpLinkedProperty or AddEffectType.Damage or AddEffectType.Summon =>
            Paired(effect.AddEffectPara),
        AddEffectType.ImmuneDeath => Array.ConvertAll(effect.AddEffectPara, time => time / Milliseconds),
        _ => effect.AddEffectPara,
    };
}
