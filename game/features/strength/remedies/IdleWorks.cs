/*
 * Leads to the development tab, to the card of the piece that Outfitting proposes, and on to the
 * button that queues it. Outfitting tells both whether there is anything to order and which piece
 * it is.
 */
using Tideward.Features.Building;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength.Remedies;

/// <summary>A free dock, and parts for a new piece. What crates hold may make it needless.</summary>
public sealed class IdleWorks : WorksRemedy
{
    public override string Advice => "works";

    /// <summary>
    /// The order page is pointed at only if it is open for the proposed piece, so a player who
    /// opened another card isn't led to order that.
    /// </summary>
    public override GuideCommand[] Steps =>
    [
        ToTheRail(3, Door),
        ToTheTab(17),
        new() { line = 18, direction = Direction.Top, condition = () => IsAtTab, target = () => Works?.CardOf(Outfitting.Order) },
        new()
        {
            line = 19,
            direction = Direction.Top,
            hideInPopup = false,
            condition = () => IsNext,
            target = () => OLUIPage.GetUIPage<DevelopAlertPage>()?.ui is { } order && order.IsFor(Outfitting.Order)
                ? order.btn_QueKaifa.Node
                : null,
        },
    ];

    protected override int Tab => RecruitWidgetUI.DevelopTab;

    public override bool Waits(UnusedStrength team) => Outfitting.CountFor(team) > 0 && ClosedCrates.NextFor(team) is null;
}
