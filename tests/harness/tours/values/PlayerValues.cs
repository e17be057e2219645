namespace Tideward.Harness.Tours;

internal sealed class PlayerValues : TourValues
{
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        ["player.level"] = () => DataCenter.Data.User?.Level,
        ["player.fighting"] = () => DataTools.GetFightingStageIndex(),
        ["player.background"] = () => DataCenter.Data.User?.BgId,

        // The row of the banner that hangs on the home page now.
        ["home.banner"] = () => OLUIPage.GetUIPage<MainPage>()?.gameObject?.GetBelow<BannerUI>()?.Current?.ID,
    };
}
