/*
 * Ties the summer event's button to SummerActivityPage, and lights it when the quests, the other
 * activities or a photo have something for the player.
 */
namespace Tideward.Features.Summer;

/// <summary>The way to the beach, while the summer line runs.</summary>
public sealed class SummerDoor() : Door(ButtonOpenType.SwimsuitEvent)
{
    public override bool IsLit =>
        SummerQuestPage.CheckDot() || SummerOtherActivitiesPage.CheckDot() || SummerActivityReporter.IsPhotoReady;

    public override OperationCode[] News =>
        [OperationCode.GetBikiniTaskList, OperationCode.GetWidgetExchangeInfo, OperationCode.GetBikiniBackGroundTaskList];

    public override LinkPage Link => LinkPage.SwimsuitEvent;

    public override ActivityType Event => ActivityType.Bikini1;

    /// <summary>
    /// Accepts the page that Open shows; the two have to change together.
    /// </summary>
    public override bool LeadsTo(OLUIPage page) => page is SummerActivityPage;

    public override void Open() => OLUIPage.ShowPage<SummerActivityPage>();
}
