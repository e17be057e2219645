/*
 * Opens the recruiting page from its door, and works out the door's light, running state and job
 * count from the current data whenever they are read.
 */
namespace Tideward.Features.Recruiting;

public sealed class RecruitDoor() : Door(ButtonOpenType.Recruit)
{
    public override bool IsLit => DataTools.JudgeRecruitGirl() || DataTools.JudgeAnniversaryCanRecruit();
    /// <summary>
    /// One pilot still on her way is enough; recruits whose time has run out count only in Jobs.
    /// </summary>
    public override bool IsRunning => DataCenter.Data.Recruits.Values.Any(recruit => !Timestamps.IsPast(recruit.EndTime));

    public override int Jobs => DataCenter.Data.Recruits.Count;

    public override bool NeedsWholeMecha => true;
    public override int MenuBarIndex => 5;
    public override LinkPage Link => LinkPage.Recruit;
    public override FunnelStep[] Funnel => [new("57_Tutorial_Enter_Character_Call", From: 54, To: 56)];

    public override IEnumerable<Source> SourcesOf(int item) => WaysToGet.AreStubs(item) ? [new(SourceKind.Works, Feature)] : [];

    public override bool LeadsTo(OLUIPage page) => page is RecruitCharapterPage;

    /// <summary>
    /// Refresh clears this flag after EntryTab has chosen the tab, so later refreshes keep the
    /// player's own.
    /// </summary>
    public override void Open() => OLUIPage.ShowPage<RecruitCharapterPage>(initCallBack: page => page.isEntered = true);
}
