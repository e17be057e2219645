/*
 * Handles what concerns the whole base: its level, its low cost status, its leak and its tech
 * tree. A level-up comes in two requests: the first pays and notes the start, a later one finishes
 * it, either when the time is over or hurried. CurStatus keeps them in order, since a start needs
 * Normal and a finish needs LevelUP.
 */
namespace Tideward.Server;

/// <summary>The base as a whole.</summary>
[Operations]
internal static class HarbourOperations
{
    public static void GetMCVInfo(Player player)
    {
        player.SendAll<ProtoMCVBase>();
        player.SendAll<ProtoMCVRoom>();
        // Runs before the bubbles are sent, so that the reply holds those that appear now. Pilots
        // at place 0 have no room and are passed over.
        foreach (var pilot in player.All<ProtoGirl>().Where(pilot => pilot.RoomPos > 0))
            Bubbles.Appear(player, pilot);
        player.SendAll<ProtoGirlBubble>();
    }

    public static void MCVLevelUp(Player player)
    {
        var harbour = player.RequireBase();
        Refusal.If(harbour.CurStatus != (int)MCVBaseStatus.Normal, ErrorCode.MCVBaseStatusCannotLvlUp);
        var next = NextLevel(harbour);
        // Conditions and price stand in the row of the level to come: a base at level 3 reads row
        // 4.
        Builds.CheckConditions(player, next.UnlockCond);
        player.Pay(Goods.In(next.ItemCost));
        (harbour.CurStatus, harbour.StartTimestamp) = ((int)MCVBaseStatus.LevelUP, player.Now.Milliseconds);
    }

    public static void CompleteMCVLevelUp(Player player)
    {
        var harbour = RequireRising(player);
        Builds.CheckDone(player, harbour.StartTimestamp, harbour.BuildMinutes());
        Finish(player, harbour);
    }

    public static void FastCompleteMCVLevelUp(Player player)
    {
        var harbour = RequireRising(player);
        Builds.Hurry(player, harbour.StartTimestamp, harbour.BuildMinutes());
        Finish(player, harbour);
    }

    public static void EnterLowCostStatus(Player player, RequestOperation request) => PowerSaving.Begin(player, request.I32_1);

    public static void LeaveLowCostStatus(Player player) => player.Receive(PowerSaving.End(player));

    public static void RecoverLeakSourceStatus(Player player)
    {
        Refusal.If(!player.RequireBase().LeakSourceInfo!.IsLeakSourceStatus, ErrorCode.MCVIsNotLeakSourceStatus);
        Refusal.If(!Harbour.IsSupplied(player), ErrorCode.ItemNumNotEnough);
        Harbour.Restart(player);
    }

    public static void TechTreeNodeLevelUp(Player player, RequestOperation request)
    {
        var node = Refusal.UnlessRow<MCVTechTreeData>(request.I32_1);
        if (node.TechType == MCVTechTreeData.GuestTalent)
        {
            GuestTalents.Learn(player, node);
            return;
        }

        var tree = player.Only<ProtoTechTree>().TechDic;
        // Each pair in PreTech is a node and the level it must have reached: 7 with 2 refuses
        // while node 7 is at level 1. Pairs with id 0 ask for nothing.
        Refusal.If(
            Goods.In(node.PreTech).Any(need => need.Id != 0 && LevelOf(need.Id) < need.Count), ErrorCode.TechTreeNodeUnlock);

        // A node not yet learned is at level 0, so its first purchase finds the row of level 1. No
        // further row means the node is at its top.
        var next = Array.Find(
            DatasManager.Gets<MCVTechTreeLevelData>(), row => row.TechId == node.ID && row.TechLevel == LevelOf(node.ID) + 1);
        Refusal.If(next is null, ErrorCode.TechTreeNodeLevelLimit);
        Refusal.If(player.RequireBase().CurLevel < next.MCVlevel, ErrorCode.MCVBaseCondNotOK);
        player.Pay(Goods.In(next.ItemCost));
        tree[node.ID] = next.TechLevel;
        // Comes after the new level is stored, so that the update finds it in the tree.
        foreach (var pilot in player.All<ProtoGirl>())
            Power.Update(player, pilot);

        int LevelOf(int id) => tree.GetValueOrDefault(id);
    }

    private static MCVCenterData NextLevel(ProtoMCVBase harbour) =>
        DatasManager.TryGet1<MCVCenterData>(harbour.CurLevel + 1) ?? throw new Refusal(ErrorCode.MCVLevelLimit);

    private static ProtoMCVBase RequireRising(Player player)
    {
        var harbour = player.RequireBase();
        Refusal.If(harbour.CurStatus != (int)MCVBaseStatus.LevelUP, ErrorCode.CurStatusIsNotLevelUp);
        return harbour;
    }

    /// <summary>
    /// Leaving LevelUP makes a second request to finish fail in RequireRising. CurLevel is not
    /// touched in this class; the rest is left to Harbour.Rise.
    /// </summary>
    private static void Finish(Player player, ProtoMCVBase harbour)
    {
        (harbour.CurStatus, harbour.StartTimestamp) = ((int)MCVBaseStatus.Normal, 0);
        Harbour.Rise(player);
    }
}
