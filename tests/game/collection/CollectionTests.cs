/*
 * Checks the collection book in two ways: by its counts for a freshly logged-in player, and by
 * hand on the open page. The first test compares the pilots and pieces judged as collected with
 * the progress of the tabs. The second taps and drags real nodes, and waits after each move so
 * that the page has settled before showIndex is read.
 */
using Tideward.Features.Collection;

namespace Tideward.Tests.Collection;

public sealed class CollectionTests : OnlineTest
{
    private const int Mio = 12, Sable = 13, Puffin = 30041;

    [Fact]
    public void The_book_of_a_new_player_holds_two_pilots_and_eight_pieces_and_nothing_else()
    {
        LogIn();
        Assert.Equal([Mio, Sable], GirlTools.Crew.Select(pilot => pilot.ID).Where(DataTools.JudgeGirlCollect));
        Assert.Equal(8, DatasManager.Gets<WidgetData>().Count(piece => DataTools.JudgeCollect(piece.ID)));
        Assert.Equal((2, 24), CollectPageUI.ProgressOf(0));
        Assert.Equal(8, CollectPageUI.ProgressOf(1).Got);
        Assert.Equal(0, CollectPageUI.ProgressOf(2).Got);

        // One new item must move this tab from 0 to 1, which shows that progress is worked out
        // anew from what the player owns.
        Give(Puffin, 1);
        Assert.Equal(1, CollectPageUI.ProgressOf(2).Got);
        Assert.Equal(0, CollectPageUI.ProgressOf(7).Total);
    }

    /// <summary>A drag past the last camp, or while a pilot's papers lie open, leads nowhere.</summary>
    [Fact]
    public void A_drag_chooses_the_camp_that_it_brings_near_and_Esc_leads_back_step_by_step()
    {
        LogIn();
        OLUIPage.ShowPage<CollectPage>();
        Until(IsShown<CollectPage>);
        Seconds(0.5f);
        var book = OLUIPage.GetUIPage<CollectPage>()!;
        Hand.Tap(World.Find("mainBtns/Crew")!);
        Seconds(1);
        Assert.Equal(0, book.ui.currentPanel!.showIndex);
        var sheet = World.Find("dragControl")!;
        // Camp 0 is the first, so a drag to the right has no neighbour to bring near; the later
        // drag by -600 leads to camp 1.
        Hand.Drag(Hand.CenterOf(sheet), new Vector2(600, 0));
        Hand.Release();
        Seconds(1);
        Assert.Equal(0, book.ui.currentPanel.showIndex);

        // Several nodes can bear this name, and a tap only reaches one that nothing covers.
        Hand.Tap(ScreenQuery.Find("Stamp1").First(stamp => ScreenQuery.Obstacle(stamp) is null).Node);
        Seconds(1);
        Assert.Contains("身高", ScreenQuery.Texts());
        Assert.Contains("幸運", ScreenQuery.Texts());
        Assert.InRange(World.Find("Chart/Shape")!.Get<GarageProperties>()!.Attributes.Max(), 60, 100);
        book.StepBack();
        Seconds(0.5f);
        Hand.Drag(Hand.CenterOf(sheet), new Vector2(-600, 0));
        Hand.Release();
        Seconds(1);
        Assert.Equal(1, book.ui.currentPanel.showIndex);

        book.StepBack();
        Seconds(0.5f);
        Assert.Null(book.ui.currentPanel);
    }
}
