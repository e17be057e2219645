/*
 * Opens the setting page from the title and checks that its switches show the real state of the
 * window and leave out what cannot be kept yet.
 */
namespace Tideward.Tests.Account;

public sealed class SettingPageTests : OnlineTest
{
    /// <summary>
    /// The window's state is static and would outlive the test, so it is put back before the base
    /// class tears down the game.
    /// </summary>
    public override void Dispose()
    {
        App.FullScreen = false;
        App.WantedSize = null;
        base.Dispose();
    }

    [Fact]
    public void The_switch_for_the_full_screen_shows_what_is_and_a_size_can_be_chosen_in_it()
    {
        // The stored wish says full screen while the window is not, so the toggle being off shows
        // that it follows the window.
        LocalStorage.isFullScreen = true;
        ReachTitle();
        OLUIPage.ShowPage<SettingPage>();
        Until(IsShown<SettingPage>);
        Hand.Tap(Labelled("畫面"));
        Seconds(1);
        var toggle = World.Find("fullScreen")!.GetBelow<Toggle>()!;
        Assert.False(toggle.IsOn);

        // By a key of her desktop.
        App.FullScreen = true;
        Frames(2);
        Assert.True(toggle.IsOn);
        Assert.False(Labelled("720p").GetAbove<Button>()!.Selected);
        Hand.Tap(Labelled("480p"));
        // 480 lines at 16:9 make 853.3 columns, which are rounded up to the even 854.
        Assert.Equal((854, 480), App.WantedSize);
        Hand.Tap(toggle.Node);
        Assert.False(App.FullScreen || LocalStorage.isFullScreen);
        Frames(2);
        Assert.True(Labelled("480p").GetAbove<Button>()!.Selected);
    }

    /// <summary>It is kept for each player, and nobody is aboard yet.</summary>
    [Fact]
    public void The_title_offers_no_switch_that_would_be_forgotten()
    {
        ReachTitle();
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.AutoBattle)!.OpenCondition = 3;
        OLUIPage.ShowPage<SettingPage>();
        Until(IsShown<SettingPage>);
        Hand.Tap(Labelled("戰鬥"));
        Seconds(1);
        // This text shows that the tab has been drawn; without it, the missing switch below would
        // prove nothing.
        Assert.Contains("畫面震動", ScreenQuery.Texts());
        Assert.DoesNotContain("自動技能", ScreenQuery.Texts());
    }
}
