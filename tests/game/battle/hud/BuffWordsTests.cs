/*
 * Checks the words that BuffWords.Of builds from a buff's row, its parameters and its number of
 * layers, first for form over the rows with an icon, then for exact figures in a few.
 */
namespace Tideward.Tests.Battles;

/// <summary>What a held icon says of its buff.</summary>
public sealed class BuffWordsTests : GameTest
{
    [Fact]
    public void Every_buff_with_an_icon_says_what_it_does()
    {
        var shown = DatasManager.Gets<BuffData>().Where(row => row.BuffIcon.Length > 0).ToList();
        Assert.All(shown, row =>
        {
            var words = WordsOf(row);
            Assert.NotEmpty(words);
            // Rules out an unfilled brace, doubled or leading spaces, a figure of 0% and a text
            // that starts with a digit.
            Assert.DoesNotMatch(@"\{|  |^ | 0%|^\d", words);
        });
    }

    [Theory]
    [InlineData(6, 1, "傷害 +25%", "能量恢復 +50%", "減傷 +26%")]
    [InlineData(282301, 1, "裝甲 -100%")]
    [InlineData(1220113, 3, "裝甲 -12%")]
    [InlineData(270401, 1, "每 4 秒修回 2% 船體")]
    public void Its_figures_are_those_of_its_row_for_each_layer(int buff, int layers, params string[] lines) =>
        Assert.Equal(lines, WordsOf(DatasManager.Get<BuffData>(buff)!, layers).Split('\n'));

    private static string WordsOf(BuffData row, int layers = 1) => BuffWords.Of(row, row.BuffEffectPara, layers);
}
