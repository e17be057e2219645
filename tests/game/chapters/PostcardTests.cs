/*
 * Covers the postcard of a stage, from the chart to the level page and back, and the glass that
 * narrows over a still of the screen. The first test leaves the card in two ways, by its button
 * and by taps beside it, and each must uncover the same chart.
 */
namespace Tideward.Tests.Chapters;

public sealed class PostcardTests : CampaignTest
{
    [Fact]
    public void The_postcard_of_a_stage_shows_its_stars_and_leads_back_to_the_chart()
    {
        // Two bits are set, so two stars are expected.
        Model.Stages[1].StarMark = 0b101;
        Open(1);
        // Kept for comparison by reference: a chart that was loaded again would be another object.
        var chart = Page.chapterMap.stage;
        Tap("postcard");
        Assert.Equal(2, ScreenQuery.Find("spr_star").Count());
        Hand.Tap(Reachable("level")!);
        Settle();
        Assert.True(OLUIPage.GetUIPage<LevelInfoPage>()!.isActive());
        Tap("btn_Back");
        AssertIsBack();
        Tap("postcard");

        // Twice, beside the card.
        InputFeed.Tap(Screen.Size * new Vector2(0.05f, 0.5f));
        Frames(8);
        InputFeed.Tap(Screen.Size * new Vector2(0.05f, 0.5f));
        Settle();
        AssertIsBack();

        void AssertIsBack()
        {
            Assert.Equal((false, true), (OLUIPage.GetUIPage<LevelInfoPage>()?.isActive() == true, Page.isActive()));
            Assert.Same(Page, OLUIPage.GetTopPage());

            // It doesn't arrive again.
            Assert.Same(chart, Page.chapterMap.stage);
        }
    }

    [Fact]
    public void The_glass_takes_a_small_still_and_narrows_before_it_reports()
    {
        var root = OLUIRoot.Create();
        var glass = new Node("glass", root.normalRoot).Add<MapPageGlass>();
        glass.camera = root.uiCamera;
        glass.backgroundImage = glass.Node.Add<RawImage>();
        glass.maskImage = glass.backgroundImage.Box;
        glass.maskImage.Size = new Vector2(6000);
        glass.RefreshBackground(glass.backgroundImage);
        // Filled by the callback alone, so it holds the size at the moment of the report. A report
        // before the mask has narrowed from 6000 to 1000 would show there, and a missing one as
        // null. The still is 1136 / 16 = 71 wide.
        Vector2? left = null;
        glass.Run(glass.Narrow(() => left = glass.maskImage.Size));
        Frames(26);

        Assert.Equal((new Vector2(1000), 1136 / 16), (left, glass.backgroundImage.Texture!.Width));
    }
}
