/*
 * Guides the player to a crate in the stores whose content may strengthen the team. NextFor picks
 * the crate, and both Waits and the steps ask it, so the pointer moves to another stack once the
 * present one no longer qualifies. The way runs from the rail or the home page to the crate, then
 * through the pages for using all and for choosing.
 */
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength.Remedies;

/// <summary>Crates in the stores. What is in them can't be weighed yet.</summary>
public sealed class ClosedCrates : Remedy
{
    public override ButtonOpenType Door => ButtonOpenType.Warehouse;
    public override string Advice => "crates";
    public override bool IsHere => Stores is not null;

    /// <summary>
    /// The rail gives way on the home page, where the door itself is pointed at. The last step
    /// needs IsNext to be false, so it leads out once this remedy is no longer the next.
    /// </summary>
    public override GuideCommand[] Steps =>
    [
        ToTheRail(1, ButtonOpenType.Home, () => Home is null),
        new()
        {
            line = 2,
            direction = Direction.Right,
            condition = () => IsNext,
            target = () => Home?.gameObject?.GetAllBelow<DoorButton>().FirstOrDefault(door => door.feature == Door)?.Node,
            click = Follow,
        },
        new()
        {
            line = 8,
            direction = Direction.Buttom,
            condition = () => IsNext,
            target = () => NextFor(Team) is { } crate ? Stores?.WayToUse(crate) : null,
        },
        new()
        {
            line = 9,
            direction = Direction.Top,
            hideInPopup = false,
            condition = () => IsNext,
            target = () => OLUIPage.GetUIPage<UseAlertAlertPage>()?.ui.WayToUseAll,
        },
        new()
        {
            line = 10,
            direction = Direction.Top,
            hideInPopup = false,
            condition = () => IsNext,
            target = () => OLUIPage.GetUIPage<OptionalPage>() is { IsIdle: true, ui: var choice }
                ? choice.WayToChoose(BoxChoice.BestOf(choice.Box, Team))
                : null,
        },
        new() { line = 11, direction = Direction.Buttom, condition = () => !IsNext, target = () => Stores?.btn_back.Node },
    ];

    private static BackPackPageUI? Stores => OLUIPage.GetUIPage<BackpackPage>()?.ui;
    private static MainPage? Home => OLUIPage.GetUIPage<MainPage>();

    public override bool Waits(UnusedStrength team) => NextFor(team) is not null;

    /// <summary>A title, a dress or a gift would not win a fight.</summary>
    public static ProtoItem? NextFor(UnusedStrength team)
    {
        if (!DataTools.CheckButtonOpen(ButtonOpenType.Warehouse))
            return null;
        // Ordering puts false before true, so crates of pieces come last. Without a hit the
        // default tuple has a null stack, which means that nothing is to be opened.
        return (
            from stack in DataCenter.Data.Items.Values
            let box = DatasManager.TryGet1<ItemData>(stack.Id)
            where stack.Num > 0 && box?.IfCanUse == true
            orderby BoxChoice.IsOfPieces(box)
            select (stack, box)).FirstOrDefault(each => DataTools.JudgeBackpackItemCanUse(each.stack.Id) && HelpsToWin(each.box)).stack;

        // Optional gifts count only if BoxChoice finds help for this team; the other listed kinds
        // count whoever fights.
        bool HelpsToWin(ItemData box) => box.UsedGetType is UsedGetType.GetItem or UsedGetType.GetPilot or UsedGetType.DropItems
            or UsedGetType.RandomPropertyWidget or UsedGetType.ChooseCustomGift
            || (box.UsedGetType == UsedGetType.ChooseOptionalGift && BoxChoice.Helps(box, team));
    }
}
