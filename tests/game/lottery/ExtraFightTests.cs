/*
 * Checks that an extra fight can be agreed to with the full price of 20 in hand, while with 19 the
 * alert is cancelled and the fight doesn't go on.
 */
using Tideward.Features.Lottery;

namespace Tideward.Tests.Lottery;

public sealed class ExtraFightTests : OnlineTest
{
    private const int AskText = 10013806, AgreeText = 10060114, Price = 20;

    [Theory]
    [InlineData(Price - 1, false)]
    [InlineData(Price, true)]
    public void Only_who_can_pay_is_asked_whether_she_will(int held, bool goes)
    {
        LogIn();
        Model.Items[ItemIds.Diamonds].Num = held;
        var goesOn = false;
        new ExtraFight("模拟训练购买挑战次数", AskText, AgreeText).Offer(() => goesOn = true);
        AnswerAlert(goes ? DataTools.GetLanguageString(AgreeText) : "取消");
        Assert.Equal(goes, goesOn);
    }
}
