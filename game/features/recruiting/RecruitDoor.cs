namespace Tideward.Features.Recruiting;

public sealed class RecruitDoor() : Door(ButtonOpenType.Recruit)
{
    public override bool IsLit => DataTools.JudgeRecruitGirl() || DataTools.JudgeAnniversaryCanRecruit();
    public override bool IsRunning => DataCenter.Data.Recruits.Values.Any(recruit => !Timestamps.IsPast(recruit.EndTime));

    public override int Jobs => DataCenter.Data.Recruits.Count;

    public override bool NeedsWholeMecha => true;
    public override int MenuBarIndex => 5;
    public override LinkPage Link => LinkPage.Recruit;
    public override FunnelStep[] Funnel => [new("57_Tutorial_Enter_Character_Call", From: 54, To: 56)];

    public override bool LeadsTo(OLUIPage page) => page is RecruitCharapterPage;

    /// <summary>
    /// Pilots who are on their way come before any offer, and the sea chart before letters that the player doesn't have.
    /// </summary>
    public override void Open() => OLUIPage.ShowPage<RecruitCharapterPage>(initCallBack: page =>
    {
        if (Jobs > 0)
            page.markPageIndex = RecruitCharapterUI.QueuesTab;
        else if (!IsLit && !HasLetter && DataTools.GetItemNum(ItemIds.RecruitTicket) > 0)
            page.markPageIndex = RecruitCharapterUI.ChartTab;
    });

    private static bool HasLetter => DataTools.GetProtoTenRecruitConfig(RecruitActivityType.TenRecruit) is { } offer
        && DataCenter.Data.protoTenRecruits.GetValueOrDefault(offer.ID) is { } rounds
        && DataTools.GetTenRecruitData(offer, rounds.Num) is { OnceCost: [var letter, var count, ..] }
        && DataTools.GetItemNum(letter) >= count;
}
