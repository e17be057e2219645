namespace Tideward.Tests;

/// <summary>The way to an event of the tests: it opens the list of mail.</summary>
public sealed class FestivalDoor() : Door((ButtonOpenType)999)
{
    public override ActivityType Event => (ActivityType)999;
    public override LinkPage Link => (LinkPage)999;

    /// <summary>Something is to be had there.</summary>
    public static bool Waits { get; set; }

    static FestivalDoor() => World.Resetting += () => Waits = false;

    public override bool IsLit => Waits;

    public override void Open() => OLUIPage.ShowPage<MailPage>();
}
