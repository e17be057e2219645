using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Harbour;

/// <summary>The first way into the harbour, and to the first room that is repaired there.</summary>
public sealed class RepairLessons : Lessons
{
    public override Dictionary<int, GuideGroup> All => new()
    {
        [15] = FirstRoom(42),
    };

    private static BaseCarRepairUI? House => OLUIPage.GetUIPage<BaseCarRepairPage>()?.ui;
    private static BaseCarRoomRepairListUI? Needs => House?.room.list;

    /// <summary>While the player fetches what is missing, the lesson does not call her.</summary>
    private static GuideGroup FirstRoom(int id)
    {
        var group = PageLesson<BaseCarRepairPage>(id, ButtonOpenType.Base, () =>
            Repairs.IsUntouched && (Repairs.IsWaiting || House is not null));
        group.isNews = true;
        group.blackScreenCondition = () => Chart is null;
        return group.With(
            ToThePage<BaseCarRepairPage>(ButtonOpenType.Base),
            new() { direction = Direction.Top, target = () => Repairs.Next is { } room ? House?.PlaceOf(room) : null },
            new() { direction = Direction.Top, target = () => Needs?.FirstWay },
            new()
            {
                condition = () => Needs?.GetAward() == true,
                target = () => Needs?.RepairBtn.Node,
                click = group.Finish,
            },
            Never());
    }
}
