/*
 * Ties the collaboration event's button, link and activity type to a single page,
 * KelpraActivityPage, which it both opens and recognises.
 */
using Tideward.Features.Lottery;

namespace Tideward.Features.Training;

public sealed class TrainingDoor() : Door(ButtonOpenType.CollaborationEvent)
{
    /// <summary>
    /// Asked afresh at each read, since nothing is cached here.
    /// </summary>
    public override bool IsLit =>
        LotteryNews.Any(SeasonMissions.Training, KelpraActivityUI.TicketKey, KelpraActivityUI.PointsKey);

    public override LinkPage Link => LinkPage.CollaborationEvent;

    public override ActivityType Event => ActivityType.KelpraCollab;

    public override bool LeadsTo(OLUIPage page) => page is KelpraActivityPage;

    public override void Open() => OLUIPage.ShowPage<KelpraActivityPage>();
}
