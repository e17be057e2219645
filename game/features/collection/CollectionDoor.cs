/*
 * Shows the album page when the collection entry is opened.
 */
namespace Tideward.Features.Collection;

public sealed class CollectionDoor() : Door(ButtonOpenType.Collection)
{
    public override void Open() => OLUIPage.ShowPage<CollectPage>();
}
