/*
 * Runs typed chat lines through ChatFilter.Clean, first against one made-up banned word and then
 * against the real tables.
 */
namespace Tideward.Tests;

public class ChatFilterTests : GameTest
{
    [Theory]
    [InlineData("外面的燈掛好了", "*面的燈*好了")]
    [InlineData("把燈掛在外面", "把燈掛在外面")]
    [InlineData("來我家.com", "*******")]
    [InlineData("我在. com", "******")]
    [InlineData("一二三四五六七八九十一二三四五六七八九十多餘", "一二三四五六七八九十一二三四五六七八九十")]
    [InlineData("<b>好</b>😀", "b好b")]
    [InlineData("✂❤\uFE0F", "")]
    [InlineData("！！", "")]
    public void A_line_loses_what_does_not_belong_into_the_chat(string typed, string said)
    {
        // Its letters are starred even with others between them, but only in this order: 把燈掛在外面
        // stays whole.
        Define(new BanWordData { ID = 1, Filter = "外掛" });
        Assert.Equal(said, ChatFilter.Clean(typed));
        // Cleaning a cleaned line must change nothing.
        Assert.Equal(said, ChatFilter.Clean(said));
    }

    [Fact]
    public void No_banned_word_is_so_short_that_harmless_lines_hold_it()
    {
        TestContent.LoadTables();
        Assert.Equal("我的外送掛號了", ChatFilter.Clean("我的外送掛號了"));
        Assert.All(DatasManager.Gets<BanWordData>(), word => Assert.True(word.Filter.Length > 2, word.Filter));
    }
}
