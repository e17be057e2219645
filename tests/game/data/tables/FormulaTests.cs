/*
 * Tests the formulas behind battle values: parsing and arithmetic, rounding, the bounds of damage,
 * and the remembered results of a PropertyMap. Formulas read named properties from an attacker's
 * and a defender's map, which Map builds from text.
 */
namespace Tideward.Tests;

public sealed class FormulaTests : WorldTest
{
    [Theory]
    [InlineData("1+2*3", 7)]
    [InlineData("(1+2)*3", 9)]
    [InlineData("8-4-2", 2)]
    [InlineData("8/4/2", 1)]
    [InlineData("xA*10+xB+unknown", 23)]
    public void Formulas_follow_arithmetic_and_read_both_sides(string text, float value) =>
        Assert.Equal(value, new Expression(text).Evaluate(new PropertyMap { ["x"] = 2 }, new PropertyMap { ["x"] = 3 }));

    [Theory]
    [InlineData("")]
    [InlineData("1+")]
    [InlineData("(1+2")]
    [InlineData("1+2)")]
    public void A_malformed_formula_is_refused(string text) => Assert.Throws<FormatException>(() => new Expression(text));

    /// <summary>
    /// Halves go to the even neighbour, so 0.5 gives 0 and -1.5 gives -2. Int cuts towards zero.
    /// </summary>
    [Theory]
    [InlineData(IntType.Round0, 0.5f, 0)]
    [InlineData(IntType.Round0, -1.5f, -2)]
    [InlineData(IntType.Round4, 0.12346f, 0.1235f)]
    [InlineData(IntType.Int, -1.7f, -1)]
    [InlineData(IntType.Ceil, 1.2f, 2)]
    public void Rounding(IntType rule, float value, float rounded) => Assert.Equal(rounded, ExpressionData.Round(value, rule));

    /// <summary>
    /// A sure critical hit doubles 750 to 1500. A reduction of 0.9 would leave 100 of 1000, but 250
    /// comes out, so at least a quarter gets through.
    /// </summary>
    [Theory]
    [InlineData("总攻击,1000;技能攻击力加成,1", "总护甲,2000", 750)]
    [InlineData("总攻击,1000;技能攻击力加成,1;附加暴击几率,1", "总护甲,2000", 1500)]
    [InlineData("总攻击,1000;技能攻击力加成,1;附加忽视防御,1", "总护甲,2000;减伤加成,0.9", 250)]
    [InlineData("总攻击,1000", "", 1)]
    [InlineData("总攻击,1000;技能攻击力加成,1", "总闪避,-6000;闪避几率调控系数_1,0;总护甲,-6000;免伤率调控系数_1,0", 0)]
    public void Damage_keeps_its_bounds(string attacker, string defender, float damage) =>
        Assert.Equal(damage, Expression.Calculate("总伤害", Map(attacker), Map(defender), null));

    [Fact]
    public void A_remembered_value_is_always_the_one_that_evaluating_gives()
    {
        string[] inputs = ["基础攻击", "攻击加成", "基础操控", "操控攻击换算系数", "总攻击", "基础命中", "附加命中几率"];
        var map = new PropertyMap();
        for (var step = 0; step < 2000; step++)
        {
            Action[] changes =
            [
                () => map[Rng.Pick(inputs)] = Rng.Range(0, 3),
                () => map.Add(Rng.Pick(inputs), Rng.Value),
                () => map.Remove(Rng.Pick(inputs)),
                () => ExpressionData.Datas["总命中几率"].Max = Rng.Value,
            ];
            Rng.Pick(changes)();
            Assert.Equal(Expression.Calculate("输出", map, null, null), Expression.Calculate("输出", map));
        }

        // The steps above changed Max in the shared ExpressionData, so the limits are set again
        // for later tests.
        DatasManager.FixPropertyLimit();
    }

    /// <summary>
    /// Parts without a value, or with one that is no number, are skipped.
    /// </summary>
    [Fact]
    public void Property_text_sums_repeats_and_passes_over_the_rest() =>
        Assert.Equal([new("总攻击", 150)], Map("总攻击,120;总攻击,30;x;攻击加成;y,z").ToArray());

    private static PropertyMap Map(string text) => BasePropSource.AnalysisPropValueStr(text);
}
