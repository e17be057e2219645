/*
 * Follows the splash scene from its logos to the first page, once in full and once skipped. The
 * constructor registers the page's view and names the page before any frame runs, so that the
 * splash finds both when it ends.
 */
namespace Tideward.Tests;

public sealed class SplashTests : GameTest
{
    private readonly Node splash;

    public SplashTests()
    {
        Assets.Add("gate.view", "GateView : Page");
        splash = World.LoadScene("Splash")!;
        splash.Get<SplashScreen>()!.firstPage = nameof(GatePage);
    }

    [Fact]
    public void The_first_page_comes_after_both_logos()
    {
        Seconds(1);
        Assert.Equal((true, false), (Shows("img1"), Shows("img2")));
        // At 3.8 seconds the second logo is up, and by 4.3 the scene has made way for the page.
        Seconds(2.8f);
        Assert.Equal((false, true), (Shows("img1"), Shows("img2")));
        Assert.Null(OLUIPage.GetUIPage<GatePage>());

        Seconds(0.5f);
        Assert.True(splash.IsGone);
        Assert.NotNull(OLUIPage.GetUIPage<GatePage>());
    }

    [Fact]
    public void Skipping_leaves_out_the_second_logo_and_gives_the_input_lock_back()
    {
        Seconds(0.5f);
        Hand.Tap(splash.FindDeep("skip")!);
        // Stops at whichever comes first, so a second logo would leave the splash alive and fail
        // the next check.
        Until(() => splash.IsGone || Shows("img2"), seconds: 1);

        Assert.True(splash.IsGone);
        using var locked = OLUIRoot.LockInput();
        Assert.False(Pointer.Enabled);
    }

    private bool Shows(string logo) => splash.FindDeep(logo)!.ActiveInTree;

    public sealed class GatePage : OLUIPage
    {
        public GatePage()
            : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "GateView";
    }
}
