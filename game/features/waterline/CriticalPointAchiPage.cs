/*
 * Lists a season's achievements in a pop-up and lets the player claim them. RefreshData stores the
 * season and Fill asks CriticalPointAchievements for its entries; each ticket gets Fill along with
 * its claim, so that the list can be rebuilt.
 */
using Tideward.Features.Tasks;

namespace Tideward.Features.Waterline;

/// <summary>The achievements of a season. Show it with that season's row.</summary>
public sealed class CriticalPointAchiPage : OLUIPage<CriticalPointAchiUI>
{
    public CriticalPointAchiPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(CriticalPointAchiUI);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.ClaimFirst();
}

public sealed class CriticalPointAchiUI : BaseUI
{
    [Part] private Button backBtn = null!, outside = null!;
    [Part] private LoopList achiLoopList = null!;

    private int season;

    public override void RefreshData(object? data)
    {
        // The data must be a boxed int; null or another type throws.
        season = (int)data!;
        Fill();
        // Kept out of Fill, so a refill after a claim doesn't request a jump to the top.
        achiLoopList.ResetPosition();
    }

    /// <summary>
    /// Presses the first ready ticket found below the node, or does nothing.
    /// </summary>
    public void ClaimFirst() => Node.GetAllBelow<TaskTicket>().FirstOrDefault(ticket => ticket.IsReady)?.btn_GetAward.Press();

    protected override void OnCreate()
    {
        backBtn.OnClick = outside.OnClick = _ => OLUIPage.ClosePage(page);
        achiLoopList.DataChangeCallback = (cell, task) =>
            cell.Get<TaskTicket>()!.Show((TaskEntry)task, (ticket, chosen) => Run(ticket.Claim(chosen, achiLoopList, Fill)));
    }

    private void Fill() => achiLoopList.data = CriticalPointAchievements.Of(season);
}
