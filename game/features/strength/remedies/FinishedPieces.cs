/*
 * Leads to the queue tab of the works and its button for fetching everything, as long as
 * JudgeBuild reports something and the stores have room.
 */
using Tideward.Features.Building;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength.Remedies;

/// <summary>Pieces that the works have made, and that nobody has fetched.</summary>
public sealed class FinishedPieces : WorksRemedy
{
    public override string Advice => "dock";

    public override GuideCommand[] Steps =>
    [
        ToTheRail(3, Door),
        ToTheTab(15),
        new() { line = 16, direction = Direction.Top, condition = () => IsAtTab, target = () => Works?.duiliePanel.btn_GetAll.Node },
    ];

    protected override int Tab => RecruitWidgetUI.QueuesTab;

    /// <summary>
    /// Full stores rule it out; FullStores reads the same JudgeBuild for its urgency.
    /// </summary>
    public override bool Waits(UnusedStrength team) =>
        DataTools.CheckButtonOpen(Door) && DataTools.JudgeBuild() && !DataTools.AreStoresFull;
}
