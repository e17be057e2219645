/*
 * Counts the guests' talents that can be raised at once, which the hub page shows on its
 * Technology door.
 */
using Tideward.Features.Shop;

namespace Tideward.Features.Collaboration;

public sealed partial class VestaTalentUI
{
    /// <summary>How many of the guests' talents the player can raise right now.</summary>
    public static int GetUnlockTalentNum() => DatasManager.Gets<MCVTechTreeData>().Count(CanBeRaised);

    /// <summary>
    /// All conditions must hold. A missing tree gives false, and so does a missing room, since a
    /// null level is never &gt;= a number.
    /// </summary>
    private static bool CanBeRaised(MCVTechTreeData talent)
    {
        var model = DataCenter.Data;
        return talent.TechType == MCVTechTreeData.GuestTalent
            && model.protoTechTree?.TechDic.ContainsKey(talent.ID) == true
            && talent.NextLevel() is { } next
            && model.protoVestaTechRoom?.Level >= next.VestaTechLevel
            && Goods.In(next.ItemCost).All(cost => cost.IsHeld);
    }
}
