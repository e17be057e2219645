/*
 * Describes the door to the stores, whose light is worked out from the backpack at each reading.
 */
namespace Tideward.Features.Items;

public sealed class WarehouseDoor() : Door(ButtonOpenType.Warehouse)
{
    public override bool IsLit => DataTools.JudgeBackpackItemsCanUse();
    public override bool NeedsWholeMecha => true;

    public override void Open() => throw new NotImplementedException("the pages of the stores");
}
