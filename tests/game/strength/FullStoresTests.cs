/*
 * Checks what the game advises when the stores are full, and which piece it would give up for
 * room. The base constructor has already followed the advice for the first team, so what a test
 * gives decides the next remedy. WayUp.NextFor picks that remedy from the team's UnusedStrength,
 * while FullStores.NextOf picks the piece to take apart, or null if none may go.
 */
using Tideward.Features.Building;
using Tideward.Features.Strength.Remedies;

namespace Tideward.Tests.Strength;

/// <summary>Whoever has no room for more is told to take something apart, and never what she wants.</summary>
public sealed class FullStoresTests : StrengthWalk
{
    /// <summary>The piece in it would only move to a letter. A purse takes no room.</summary>
    [Fact]
    public void With_full_stores_no_dot_leads_to_a_crate()
    {
        Give(Crate, 1);
        Give(Purse, 1);
        Assert.Equal((true, true), (DataTools.JudgeBackpackItemCanUse(Crate), DataTools.JudgeBackpackItemCanUse(Purse)));
        FillStores();
        Assert.Equal((false, true), (DataTools.JudgeBackpackItemCanUse(Crate), DataTools.JudgeBackpackItemCanUse(Purse)));
    }

    [Fact]
    public void With_full_stores_she_makes_room_first_if_she_can()
    {
        Give(Purse, 1);
        Give(Crate, 1);
        Assert.IsType<ClosedCrates>(Next());
        FillStores();
        Assert.IsType<FullStores>(Next());

        // Where dismantling is closed she can't make room, so the crates come first again. The
        // right side of the swap is read before anything is written, so condition holds the old
        // value to put back.
        var dismantling = DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.MechaDecompose)!;
        (var condition, dismantling.OpenCondition) = (dismantling.OpenCondition, OpenFunctionData.Closed);
        Assert.IsType<ClosedCrates>(Next());
        dismantling.OpenCondition = condition;
        Assert.IsType<FullStores>(Next());
        // With each piece locked nothing can be taken apart, and the advice falls back to the
        // crates though the stores are still full.
        foreach (var piece in Model.Widgets.Values)
            piece.Locked = true;
        Assert.IsType<ClosedCrates>(Next());

        static Remedy? Next() => WayUp.NextFor(UnusedStrength.OfTeam(Team));
    }

    /// <summary>To take things apart wins no fight, and better pieces may be among those that fill the stores.</summary>
    [Fact]
    public void With_full_stores_and_nothing_that_waits_for_room_she_first_uses_what_she_has()
    {
        Have(typeof(BetterPieces));
        FillStores();
        Assert.IsType<BetterPieces>(WayUp.NextFor(UnusedStrength.OfTeam(Team)));
        Follow();
        // Follow has asserted that nothing useful is left, so making room is now the only advice
        // to give.
        FillStores();
        Assert.IsType<FullStores>(WayUp.NextFor(UnusedStrength.OfTeam(Team)));
    }

    [Fact]
    public void To_make_room_for_another_team_takes_nothing_apart_that_the_first_wants()
    {
        Have(typeof(BetterPieces));
        var first = UnusedStrength.OfTeam(Team);
        var wanted = Model.Widgets.Values.Where(piece => piece.WidgetGroupId == "" && first.Wants(piece)).ToList();
        // An empty list would prove nothing. The team passed to NextOf has no pilots and wants
        // nothing, so these pieces are kept only for the first team.
        Assert.NotEmpty(wanted);
        Assert.Null(FullStores.NextOf(wanted, [], new UnusedStrength([])));
    }

    [Fact]
    public void The_page_before_a_lost_fight_leads_to_where_room_is_made()
    {
        Have(typeof(FullStores));
        var team = DataCenter.GetBattleGroupByIndex(Team);
        AskWhetherToGoWith(team);
        Assert.Contains("去解體", ScreenQuery.Texts());
        OLUIPage.GetUIPage<WeakTeamPage>()!.StepOn();
        Until(IsShown<RecruitWidgetPage>);
        Assert.Equal(RecruitWidgetUI.DismantleTab, OLUIPage.GetUIPage<RecruitWidgetPage>()!.rwu.pageType);
    }

    [Fact]
    public void To_make_room_what_she_has_built_on_goes_last_and_what_she_has_never_looked_at_before_it()
    {
        Give(Harpoon, 2);
        var offered = Model.Widgets.Values
            .Where(piece => piece.WidgetConfigId == Harpoon && !DataTools.JudgeWidgetUsed(piece)).Take(2).ToList();
        var nobody = new UnusedStrength([]);
        // Both are marked as new, then the second as seen, so the second goes first. Once it has
        // ModuleExp, even the new one goes before it.
        offered.ForEach(LocalUserStorage.AddNewProtoWidget);
        LocalUserStorage.RemoveProtoWidget(offered[1]);
        Assert.Equal(offered[1], FullStores.NextOf(offered, [], nobody));
        Assert.Equal(offered[0], FullStores.NextOf(offered, [offered[1]], nobody));
        offered[1].ModuleExp = 1;
        Assert.Equal(offered[0], FullStores.NextOf(offered, [], nobody));
    }
}
