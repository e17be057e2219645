namespace Tideward.Features.Result;

/// <summary>
/// Battles that are won again without a fight teach like any other, but have no result page that says so. Made before the request,
/// it tells afterwards what the player has learnt.
/// </summary>
public sealed class SweepLessons
{
    private const int GainText = 10058001;

    private readonly int level = DataCenter.Data.User.Level, exp = DataCenter.Data.User.Exp;

    /// <summary>The experience, to be named above what the sweep has brought; empty if there is none.</summary>
    public string Gain => DatasManager.DataUtils.userLevelExpTool.GetDeltaAccumulateExp(
        level, exp, DataCenter.Data.User.Level, DataCenter.Data.User.Exp) is > 0 and var gained
            ? DataTools.GetLanguageString(GainText, gained)
            : "";

    /// <summary>A new level has its page as soon as the player has seen the goods.</summary>
    public void Celebrate()
    {
        if (DataCenter.Data.User.Level > level)
            OLUIPage.ShowPage<TeamLevelUPPage>();
    }

    public void ShowAwards()
    {
        AwardAlertPage.closeBack = Celebrate;
        OLUIPage.ShowPage<AwardAlertPage>(Gain);
    }
}
