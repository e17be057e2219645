namespace Tideward.Features.Items;

public sealed class WarehouseDoor() : Door(ButtonOpenType.Warehouse)
{
    public override bool IsLit => DataTools.JudgeBackpackItemsCanUse();
    public override bool NeedsWholeMecha => true;

    public override bool LeadsTo(OLUIPage page) => page is BackpackPage;

    /// <summary>Where something waits to be opened, if it does.</summary>
    public override void Open() => OLUIPage.ShowPage<BackpackPage>(
        Enum.GetValues<ItemClassify>().Where(shelf => shelf != default && DataTools.JudgeBackpackItemsCanUse(shelf))
            .Select(shelf => (object)(int)shelf).FirstOrDefault());
}
