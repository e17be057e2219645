/*
 * Stands for the way into ActivityPage, lit while LotteryNews finds something for the season's
 * missions, ticket or points; opening it passes no stage, so no lamp is celebrated.
 */
using Tideward.Features.Lottery;

namespace Tideward.Features.Lights;

public sealed class LightsDoor() : Door(ButtonOpenType.KerberoEvent)
{
    public override bool IsLit => LotteryNews.Any(SeasonMissions.Lights, ActivityUI.TicketKey, ActivityUI.PointsKey);

    public override LinkPage Link => LinkPage.ActivityPage;

    public override ActivityType Event => ActivityType.Revozud;

    public override bool LeadsTo(OLUIPage page) => page is ActivityPage;

    public override void Open() => OLUIPage.ShowPage<ActivityPage>();
}
