namespace Tideward.Features.Items;

public sealed class WarehouseDoor() : Door(ButtonOpenType.Warehouse)
{
    public override bool IsLit => DataTools.JudgeBackpackItemsCanUse();

    /// <summary>Who has no piece left for a main place finds one behind this door.</summary>
    public override bool NeedsWholeMecha => DataTools.HasMainPieces();

    public override bool LeadsTo(OLUIPage page) => page is BackpackPage;

    /// <summary>Where something waits to be opened, if it does.</summary>
    public override void Open() => OLUIPage.ShowPage<BackpackPage>(
        Enum.GetValues<ItemClassify>().Where(shelf => shelf != default && DataTools.JudgeBackpackItemsCanUse(shelf))
            .Select(shelf => (object)(int)shelf).FirstOrDefault());
}
