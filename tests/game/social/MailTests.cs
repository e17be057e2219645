using Tideward.Features.Social;

namespace Tideward.Tests.Social;

public sealed class MailTests : OnlineTest
{
    private const int Harpoon = 30011, ManyHarpoons = 300;
    private const int Letters = 6, AllStars = 7;

    /// <summary>One of them holds a piece, and the stores are full: the server refuses it, and it lies there again.</summary>
    [Fact]
    public void After_each_letter_the_box_shows_as_many_as_it_counts_whichever_is_taken()
    {
        GoToHomePage();
        Give(Harpoon, ManyHarpoons);
        while (Model.protoMail.Count < Letters)
        {
            var stage = DataTools.GetMaxStage(isComplete: false)!;
            Do(ServerManager.BattleStart(stage.ID, stage.BattleID[0], 1));
            Do(ServerManager.BattleEnd(win: true, AllStars, []));
        }

        OLUIPage.ShowPage<MailPage>();
        Until(IsShown<MailPage>);
        var list = World.Find("mailPageUI")!.GetBelow<LoopList>()!;
        var inView = list.cells.Count;
        for (var (turn, refused) = (0, 0); refused == 0 || Model.protoMail.Count > 1; turn++)
        {
            var before = Model.protoMail.Count;
            var letter = list.cells[turn * 2 % list.cells.Count];
            Hand.Tap(letter.FindNearest("btn_lingqu")!);
            Seconds(1);
            refused += Model.protoMail.Count == before ? 1 : 0;
            if (OLUIPage.IsUIPageActive(typeof(AwardAlertPage)) || OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)))
                InputFeed.Tap(Key.Enter);
            Seconds(1);
            Assert.Contains($"{Model.protoMail.Count} 封", ScreenQuery.Texts());
            Assert.Equal(Math.Min(inView, Model.protoMail.Count), list.cells.Count(cell => cell.ActiveInTree));
            Assert.Equal(list.cells.Count, list.cells.Select(cell => cell.Get<MailItemCell>()!.mailId).Distinct().Count());
        }
    }
}
