/*
 * Leads to the salt tower page, and names the tower as a challenge source for the items its scene
 * brings.
 */
namespace Tideward.Features.TalentTower;

public sealed class TalentTowerDoor() : Door(ButtonOpenType.TalentTower)
{
    public override IEnumerable<Source> SourcesOf(int item) =>
        SceneType.TalentTower.Brings(item) ? [new(SourceKind.Challenge, Feature)] : [];

    public override bool LeadsTo(OLUIPage page) => page is TalentTowerPage;

    public override void Open() => OLUIPage.ShowPage<TalentTowerPage>();
}
