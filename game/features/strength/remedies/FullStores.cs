using Tideward.Features.Building;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength.Remedies;

/// <summary>
/// No crate, dock or order can bring a piece, until the player has taken some apart. Unless one waits, what she has helps more.
/// </summary>
public sealed class FullStores : WorksRemedy
{
    /// <summary>As many as a few fights bring, so that she isn't sent back after each.</summary>
    private const int Places = 5;

    public override string Advice => "room";

    public override GuideCommand[] Steps =>
    [
        ToTheRail(4, Door),
        ToTheTab(12),
        new()
        {
            line = 13,
            direction = Direction.Right,
            condition = () => IsAtTab,
            target = () => Works?.equipDisPanel.CellOf(PieceToSpare),
        },
        new()
        {
            line = 14,
            direction = Direction.Top,
            condition = () => IsAtTab && Works?.equipDisPanel.Chosen.Count > 0 && PieceToSpare is null,
            target = () => Works?.equipDisPanel.btn_queDis.Node,
        },
    ];

    public static bool IsNeeded => DataTools.AreStoresFull
        && DataTools.CheckButtonOpen(ButtonOpenType.Develop) && DataTools.CheckButtonOpen(ButtonOpenType.MechaDecompose)
        && DataCenter.Data.Widgets.Values.Any(DataTools.IsSpare);

    protected override int Tab => RecruitWidgetUI.DismantleTab;

    private static ProtoWidget? PieceToSpare =>
        Works?.equipDisPanel is { } panel ? NextOf(panel.Offered, panel.Chosen, Team) : null;

    public override bool Waits(UnusedStrength team) => IsNeeded;

    /// <summary>A finished piece waits for it, or a crate that may hold one.</summary>
    public override bool IsUrgent(UnusedStrength team) => IsNeeded
        && (DataTools.JudgeBuild() || DataCenter.Data.Items.Values.Any(stack => stack.Num > 0
            && DatasManager.TryGet1<ItemData>(stack.Id) is { IfCanUse: true, UsedGetType: not UsedGetType.ChooseOptionalGift } box
            && DataTools.CountWithRoom(box) == 0));

    /// <summary>
    /// What she chooses next; null once it is enough. The team keeps what would make it stronger, and so does the first. What she may
    /// regret goes last, such as a piece that she has built on, and what she has never looked at later than the rest.
    /// </summary>
    /// <param name="offered">What can be taken apart, the least valuable first.</param>
    /// <param name="chosen">What she has chosen of it.</param>
    /// <param name="team">Who fights.</param>
    public static ProtoWidget? NextOf(
        IReadOnlyList<ProtoWidget> offered, IReadOnlyList<ProtoWidget> chosen, UnusedStrength team)
    {
        if (chosen.Count >= Places)
            return null;
        var first = UnusedStrength.Of(WayUp.FirstTeam);
        return offered.Where(piece => !chosen.Contains(piece) && !team.Wants(piece) && !first.Wants(piece)
                && DataTools.CanSpare([.. chosen, piece]))
            .MinBy(piece => (DismantlePanel.IsPrecious(piece), LocalUserStorage.ContainsNewProtoWidget(piece)));
    }
}
