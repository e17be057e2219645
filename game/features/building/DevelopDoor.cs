namespace Tideward.Features.Building;

public sealed class DevelopDoor() : Door(ButtonOpenType.Develop)
{
    public override bool IsLit => DataTools.JudgeBuild();
    public override bool IsRunning => DataCenter.Data.protoBuild.Values.Any(build => !Timestamps.IsPast(build.EndTime));

    /// <summary>Jobs count whether they are finished or not.</summary>
    public override int Count => DataCenter.Data.protoBuild.Count;

    public override bool NeedsWholeMecha => true;
    public override int MenuBarIndex => 6;
    public override LinkPage Link => LinkPage.Develop;

    public override bool LeadsTo(OLUIPage page) => page is RecruitWidgetPage;

    public override void Open() => OLUIPage.ShowPage<RecruitWidgetPage>();
}
