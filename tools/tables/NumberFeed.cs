/*
 * Replaces the gaps in the descriptions of skills, suits, habits and their effects with numbers
 * looked up in the tables. Feed pairs each description with a lookup that takes the two parts of a
 * gap's name and returns a number, or null if there is none. Fill runs the lookup on every gap
 * that the pattern matches, and Write formats what it returns.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Tools;

/// <summary>
/// Fills in the numbers that descriptions leave open, such as {1.lasts}, from the rows that do what is described. The README of
/// the game's skills lists what can stand there.
/// </summary>
internal sealed partial class NumberFeed : TableFeed
{
    public override IReadOnlyList<SourceFile> Inputs(SourceTree sources) => [];

    public override void Feed(IReadOnlyList<SourceFile> inputs, TableCompiler tables)
    {
        foreach (var skill in tables.Rows<TrunkSkillData>())
            Fill(skill, ref skill.TrunkSkillDesc, new SkillNumbers(tables, skill).Find);

        foreach (var suit in tables.Rows<SuitData>())
        {
            Fill(suit, ref suit.Suit2Desc, NumbersOf(suit.Suit2Add, suit.Suit2Skills));
            Fill(suit, ref suit.Suit4Desc, NumbersOf(suit.Suit4Add, suit.Suit4Skills));
            Fill(suit, ref suit.Suit5Desc, NumbersOf(suit.Suit5Add, suit.Suit5Skills));
        }

        foreach (var skill in tables.Rows<MCVGirlSkillData>())
            Fill(skill, ref skill.SkillDesc, NumbersOfHabit(skill));
        foreach (var effect in tables.Rows<MCVGirlSkillEffectData>())
            Fill(effect, ref effect.EffectDesc, NumbersOf(effect.GirlProperty, []));

        void Fill(BaseData row, ref string text, Func<string, string, double?> find)
        {
            // The text is changed in place through the ref. A gap without a number is reported and
            // stays as it stood, while the others are still filled.
            text = Gap().Replace(text, gap =>
            {
                if (find(gap.Groups["of"].Value, gap.Groups["what"].Value) is { } number)
                    return Write(number, gap.Groups["unit"].Value);
                tables.Fault(row, $"There is no number for {gap.Value}.");
                return gap.Value;
            });
        }

        // Only the first skill is asked. Without skills, any name but "adds" gives null and so a
        // fault.
        Func<string, string, double?> NumbersOf(PropertyValues adds, int[] skills) => (of, what) =>
            of == SkillNumbers.Adds ? SkillNumbers.At([.. adds.values], what)
            : skills is [var first, ..] && tables.Find<TrunkSkillData>(first) is { } skill
                ? new SkillNumbers(tables, skill).Find(of, what)
                : null;

        // The part before the dot is ignored, and only the first effect counts.
        Func<string, string, double?> NumbersOfHabit(MCVGirlSkillData skill) => (_, what) =>
            what == "value" && skill.EffectIds is [var first, ..] && tables.Find<MCVGirlSkillEffectData>(first) is { } effect
                ? DataTools.GetMCVGirlSkillEffectParam(effect)
                : null;
    }


    /// <summary>Small numbers have a decimal more, so that each level can be told from the next.</summary>
    private static string Write(double number, string unit)
    {
        // The sign is dropped, since the words around the gap have to say whether something rises
        // or falls: with "+%", both 1.2 and 0.8 give 20. With "‱", 250 gives 2.5.
        var shown = Math.Abs(unit switch
        {
            "%" => number * 100,
            "+%" => (number - 1) * 100,
            "‱" => number / 100,
            _ => number,
        });
        // The limit applies after conversion, so 0.0125 with "%" is shown as 1.25%, but 12.34
        // without a unit as 12.3. Every unit is printed as a plain percent sign.
        return shown.ToString(shown < 2 ? "0.##" : "0.#", CultureInfo.InvariantCulture) + (unit.Length > 0 ? "%" : "");
    }

    /// <summary>
    /// In {hit.1-3%}, "of" is hit, "what" is 1-3 and "unit" is %. A group that is absent reads as
    /// an empty string, which SkillNumbers.Find takes as a name of its own.
    /// </summary>
    [GeneratedRegex(@"\{(?:(?<of>\w+)\.)?(?<what>[\w-]+)(?<unit>\+?%|‱)?\}")]
    private static partial Regex Gap();
}
