/*
 * Defines one guided tour, number 160, that brings the player to a waiting gift on the welfare
 * page. Its first step points at the home button while neither the main page nor the welfare page
 * exists; its second points at the receive button and ends the tour on a click.
 */
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Tasks;

/// <summary>What a player is given for coming.</summary>
public sealed class WelfareLessons : Lessons
{
    public override Dictionary<int, GuideGroup> All => new()
    {
        [160] = SevenDays(16),
    };

    private static RechargeActivePage? Welfare => OLUIPage.GetUIPage<RechargeActivePage>();

    /// <summary>At home the page opens by itself, so the player only has to be called there.</summary>
    private static GuideGroup SevenDays(int id)
    {
        // The group is made before its steps because the second step hands group.Finish to its
        // click.
        var group = new GuideGroup(id)
        {
            conditionWindows = [typeof(MainPage), typeof(RechargeActivePage)],
            conditionWindowsInReadyStep = [typeof(ChapterPage)],
            condition = DataTools.CheckSevenAward,
        };
        return group.With(
            new()
            {
                hideInEventDisable = false,
                condition = () => OLUIPage.GetUIPage<MainPage>() is null && Welfare is null && DataTools.CheckShowSevenAward(),
                target = () => MenuBar.instance?.GetButton(ButtonOpenType.Home),
            },
            new()
            {
                direction = Direction.Buttom,
                target = () => Welfare?.ui.sevenRechargeUI is { btn_Receive.Node: { ActiveInTree: true } claim } ? claim : null,
                click = group.Finish,
            },
            Never());
    }
}
