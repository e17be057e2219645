namespace Tideward.Tests.Chapters;

/// <summary>
/// A player taps whatever she has tapped least. Nothing may fail, and the back key must lead home. It takes long, so each player is
/// a class of her own, which another process can take.
/// </summary>
public abstract class EveryButtonTests : CampaignTest
{
    private const int Taps = 3600;
    private const int MostBacks = 8;

    /// <summary>In seconds.</summary>
    private const int LongestCeremony = 10;

    private readonly Dictionary<string, int> tapped = [];

    /// <param name="met">Buttons that she must have come to.</param>
    protected void TapThemAll(string met)
    {
        for (var tap = 1; tap <= Taps; tap++)
        {
            if (tap == 1 || IsAtHome)
                Open(0);
            TapTheLeastTried();
            if (tap % 60 == 0)
                GoHome();
        }

        Assert.Empty(met.Split(' ').Except(tapped.Keys.Select(path => path.Split('/')[^1])));
    }

    private static bool IsAtHome => OLUIPage.GetUIPage<MainPage>()?.isActive() == true;

    private Node? LeastTried() => ScreenQuery.Graphics().Select(graphic => graphic.Node)
        .Where(node => node.Get<Control>() is not null && ScreenQuery.Obstacle(node.Get<Box>()!) is null)
        .MinBy(node => tapped.GetValueOrDefault(node.Path) + Rng.Range(0f, 1f));

    private void TapTheLeastTried()
    {
        // A ceremony takes no taps while it runs.
        var control = LeastTried();
        for (var waited = 0; control is null; waited++)
        {
            if (waited == LongestCeremony)
                Assert.Fail($"Nothing can be tapped on {OLUIPage.GetLastPage()}: {string.Join(" | ", ScreenQuery.Texts())}");
            Seconds(1);
            control = LeastTried();
        }

        tapped[control.Path] = tapped.GetValueOrDefault(control.Path) + 1;
        Hand.Tap(control);
        Seconds(0.5f);
        if (Battle.IsStarting)
            PlayThrough();
        Until(() => Pointer.Enabled, 20);
    }

    private void GoHome()
    {
        // The hangar cannot be left while a mecha lacks a piece.
        foreach (var pilot in Model.Girls.Values.Where(WidgetGroupTools.IsEmptyWidget).ToList())
            ServerManager.AutoEquip(pilot.WidgetGroupId);
        Settle();

        for (var backs = 0; !IsAtHome; backs++)
        {
            Assert.True(backs < MostBacks, $"Held at {string.Join(" | ", ScreenQuery.Texts())}");
            // A scene that is being told is skipped, not left.
            if ((Reachable("baomu/close") ?? Reachable("skipBtn")) is { } skip)
                Hand.Tap(skip);
            else
                InputFeed.Tap(Key.Escape);
            Settle();
        }
    }
}

public sealed class EveryButtonOfANewPlayerTests : EveryButtonTests
{
    [Fact]
    public void No_button_fails_and_no_page_holds_her() =>
        TapThemAll("startButton dropPreViewBtn tab3 area8 events stageTarget ATTACK");
}

public sealed class EveryButtonAfterTheFirstBossTests : EveryButtonTests
{
    [Fact]
    public void No_button_fails_and_no_page_holds_her()
    {
        AddLaterContent();
        WinStoryUpTo(Boss);
        while (Model.User.PromotionMissionId == 0)
            Win(10111);
        TapThemAll("startButton startLevelBtn btn_BuyTimes ExchangeBtn btn_ok buffBtn toporenwu nextBtn");
    }
}
