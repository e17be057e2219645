namespace Tideward.Tests.Social;

public sealed class ChatTests : OnlineTest
{
    [Theory]
    [InlineData("取消", false)]
    [InlineData("再送一次", true)]
    public void A_line_that_reached_nobody_stays_only_if_she_tries_again(string answer, bool isSaid)
    {
        GoToHomePage();
        OLUIPage.GetUIPage<MainPage>()!.ui.ChatMode = true;
        Seconds(2);
        Break("send");
        var input = World.Find("input")!.Get<TextField>()!;
        input.Text = "有人在嗎";
        Hand.Tap(World.Find("send")!);
        Until(IsShown<GeneralAlertPage>, seconds: 10);
        Assert.Contains("有人在嗎", ScreenQuery.Texts());
        Mend();
        AnswerAlert(answer);
        Seconds(3);
        Assert.Equal(isSaid, ScreenQuery.Texts().Contains("有人在嗎"));
    }

    [Fact]
    public void Plain_words_are_read_out_and_of_what_is_gone_she_learns_that_it_cannot_be_shown()
    {
        const int unreadable = 10011041, gone = 1;
        ProtoChatMessage[] lost =
        [
            new() { ChatType = ChatChannels.World, Widget = new() { WidgetConfigId = gone } },
            new() { ChatType = ChatChannels.World, Girl = new() { Id = gone } },
            new() { ChatType = ChatChannels.World, ItemId = gone },
            new() { ChatType = ChatChannels.Notice, NoticeType = NoticeTypes.GirlDevelop, Param2 = "4", Param3 = $"{gone}" },
        ];
        Assert.All(lost, line => Assert.Equal(DataTools.GetLanguageString(unreadable), ChatTexts.Of(line, links: true)));
        Assert.Equal("今晚停電", ChatTexts.Of(new() { ChatType = ChatChannels.Notice, Content = "今晚停電" }, links: true));
    }
}
