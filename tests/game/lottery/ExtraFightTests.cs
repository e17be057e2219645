using Tideward.Features.Lottery;

namespace Tideward.Tests.Lottery;

public sealed class ExtraFightTests : OnlineTest
{
    private const int AskText = 10013806, AgreeText = 10060114, Price = 20;

    [Theory]
    [InlineData(Price - 1, false)]
    [InlineData(Price, true)]
    public void She_has_to_be_able_to_pay_before_she_chooses_her_team(int held, bool goes)
    {
        LogIn();
        Model.Items[ItemIds.Diamonds].Num = held;
        var goesOn = false;
        new ExtraFight("模拟训练购买挑战次数", AskText, AgreeText).Offer(() => goesOn = true);
        AnswerAlert(DataTools.GetLanguageString(AgreeText));
        Seconds(1);
        Assert.Equal((goes, !goes), (goesOn, IsShown<GeneralAlertPage>()));
    }
}
