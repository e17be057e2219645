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
}
