/*
 * Describes the guided tour that leads from the home page over the console to the board, picks a
 * post, fills the crew and sends the reply. Targets are functions that look the page up when
 * asked, and give null while it is not open.
 */
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Voyages;

/// <summary>How to send a crew out.</summary>
public sealed class VoyageLessons : Lessons
{
    /// <summary>
    /// Builds a new dictionary and group at each read, so changes to a returned group are not kept
    /// here.
    /// </summary>
    public override Dictionary<int, GuideGroup> All => new()
    {
        [410] = Expedition(24),
    };

    private static MainPage? Home => OLUIPage.GetUIPage<MainPage>();
    private static BBSUI? Board => OLUIPage.GetUIPage<ExpeditionPage>()?.bbsUI;

    /// <summary>From the home page to the first reply. A player who has already sent a crew is done too.</summary>
    private static GuideGroup Expedition(int id)
    {
        // Held in a variable because the reply step's click needs its Finish.
        var group = new GuideGroup(id)
        {
            conditionWindows = [typeof(MainPage), typeof(ExpeditionPage)],
            conditionWindowsInReadyStep = [typeof(ChapterPage)],
            readyStep = int.MaxValue,
            condition = () => DataTools.CheckButtonOpen(ButtonOpenType.Expedition) && (Crews.Out > 0 || Crews.Free().Count > 0),
        };
        // The reply step waits until the reply button is enabled, and the last step has no target,
        // only the condition that a crew is out.
        return group.With(
            ToThePage<MainPage>(ButtonOpenType.Home, () => Board is null),
            new() { direction = Direction.Right, target = () => Home?.ConsoleDoor },
            new() { direction = Direction.Top, target = () => Home?.BoardDoor },
            new() { direction = Direction.Top, target = () => Board?.GetGuideArea() },
            new() { direction = Direction.Buttom, target = () => Board?.GetGuidePostList() },
            new() { direction = Direction.Top, target = () => Board?.bbsReply.btn_auto.Node },
            new()
            {
                direction = Direction.Top,
                condition = () => Board?.bbsReply.GetBtnReplyEnable() == true,
                target = () => Board?.bbsReply.btn_reply.Node,
                click = group.Finish,
            },
            new() { condition = () => Crews.Out > 0 });
    }
}
