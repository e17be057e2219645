/*
 * Ties the personal story button and its link to PersonalStoryPage, opened without data and so on
 * the last pilot.
 */
namespace Tideward.Features.PersonalStory;

public sealed class StoriesDoor() : Door(ButtonOpenType.PersonalStory)
{
    public override bool NeedsWholeMecha => true;

    public override LinkPage Link => LinkPage.EvelynStory;

    public override bool LeadsTo(OLUIPage page) => page is PersonalStoryPage;

    public override void Open() => OLUIPage.ShowPage<PersonalStoryPage>();
}
