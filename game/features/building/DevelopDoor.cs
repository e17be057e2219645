using Tideward.Features.Strength.Remedies;

namespace Tideward.Features.Building;

public sealed class DevelopDoor() : Door(ButtonOpenType.Develop)
{
    public override bool IsLit => DataTools.JudgeBuild();
    public override bool IsRunning => DataCenter.Data.protoBuild.Values.Any(build => !Timestamps.IsPast(build.EndTime));

    public override int Jobs => DataCenter.Data.protoBuild.Count;

    /// <summary>Who has no piece left for a main place finds one behind this door.</summary>
    public override bool NeedsWholeMecha => DataTools.HasMainPieces();

    public override int MenuBarIndex => 6;
    public override LinkPage Link => LinkPage.Develop;

    public override bool LeadsTo(OLUIPage page) => page is RecruitWidgetPage;

    /// <summary>The way to one of its tabs, for pages that send the player there.</summary>
    public static void OpenAt(int tab) =>
        Doors.Open(ButtonOpenType.Develop, () => OLUIPage.ShowPage<RecruitWidgetPage>(tab));

    /// <summary>Whoever has been told to make room finds herself where that is done.</summary>
    public override void Open() =>
        OLUIPage.ShowPage<RecruitWidgetPage>(WayUp.IsWalked && FullStores.IsNeeded ? RecruitWidgetUI.DismantleTab : null);
}
