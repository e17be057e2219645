namespace Tideward.Tests;

/// <summary>The way to an event of the tests: it opens the list of mail.</summary>
public sealed class FestivalDoor() : Door((ButtonOpenType)999)
{
    public override ActivityType Event => (ActivityType)999;
    public override LinkPage Link => (LinkPage)999;

    public override void Open() => OLUIPage.ShowPage<MailPage>();
}
