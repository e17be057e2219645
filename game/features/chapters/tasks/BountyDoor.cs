namespace Tideward.Features.Chapters;

/// <summary>To the bounties of all areas: the one that the player has reached may have none yet.</summary>
public sealed class BountyDoor() : Door(ButtonOpenType.Bounties)
{
    public override bool NeedsWholeMecha => true;

    public override void Open() => OLUIPage.ShowPage<ChapterPage>(TaskTab.Bounties);
}
