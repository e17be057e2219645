namespace Tideward.Features.TalentTower;

public sealed class TalentTowerDoor() : Door(ButtonOpenType.TalentTower)
{
    public override bool LeadsTo(OLUIPage page) => page is TalentTowerPage;

    public override void Open() => OLUIPage.ShowPage<TalentTowerPage>();
}
