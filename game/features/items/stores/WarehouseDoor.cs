namespace Tideward.Features.Items;

public sealed class WarehouseDoor() : Door(ButtonOpenType.Warehouse)
{
    public override bool IsLit => DataTools.JudgeBackpackItemsCanUse();
    public override bool NeedsWholeMecha => true;

    public override bool LeadsTo(OLUIPage page) => page is BackpackPage;

    public override void Open() => OLUIPage.ShowPage<BackpackPage>();
}
