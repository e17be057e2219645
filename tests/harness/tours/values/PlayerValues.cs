namespace Tideward.Harness.Tours;

internal sealed class PlayerValues : TourValues
{
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        ["player.level"] = () => DataCenter.Data.User?.Level,
        ["player.fighting"] = () => DataTools.GetFightingStageIndex(),
        ["player.background"] = () => DataCenter.Data.User?.BgId,

        // The row of the banner that hangs still on the home page, where a tap finds it.
        ["home.banner"] = () => OLUIPage.GetUIPage<MainPage>()?.gameObject?.GetBelow<BannerUI>() is { } banner
            && !Tweens.IsTweening(banner) ? banner.Current?.ID : null,
    };
}
