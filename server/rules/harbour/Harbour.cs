namespace Tideward.Server;

/// <summary>
/// The base continues while the player is away. Everything that falls due is worked off at its own moment, the earliest first, so
/// that the number of visits in between makes no difference.
/// </summary>
internal static class Harbour
{
    private const long Hour = 3_600_000;

    public static ProtoMCVBase? Base(this Player player) => player.All<ProtoMCVBase>().FirstOrDefault();

    public static ProtoMCVBase RequireBase(this Player player) => player.Base() ?? throw new Refusal(ErrorCode.NotExists);

    public static ProtoMCVRoom RequireRoom(this Player player, int pos) => player.All<ProtoMCVRoom>().Require(pos);

    public static List<ProtoGirl> StaffOf(this Player player, ProtoMCVRoom room) =>
        [.. room.DispatchedGirls.Keys.Select(id => player.All<ProtoGirl>().Require(id))];

    /// <summary>The repairs are over, and the whole crew moves in.</summary>
    public static void Open(Player player)
    {
        if (player.Base() is not null)
            return;
        player.All<ProtoMCVBase>().Add(new()
        {
            Id = 1,
            LowCostInfo = new(),
            LeakSourceInfo = new() { LastCostSourceTimestamp = player.Now.Milliseconds },
        });
        Rise(player);
    }

    /// <summary>The base reaches its next level, which brings rooms.</summary>
    public static void Rise(Player player)
    {
        var level = Refusal.UnlessRow<MCVCenterData>(++player.RequireBase().CurLevel);
        foreach (var kind in level.UnlockRoom.Select(Refusal.UnlessRow<MCVRoomData>))
        {
            player.RequireBase().UnlockRoomIds.Add(kind.ID);
            if (player.All<ProtoMCVRoom>().Find(kind.RoomPos) is null)
                RoomWork.Furnish(
                    player, player.All<ProtoMCVRoom>().Add(new() { Id = kind.RoomPos, RoomPos = kind.RoomPos }), kind.ID);
        }
    }

    /// <summary>Does nothing when nothing is due.</summary>
    public static void CatchUp(Player player)
    {
        if (player.Base() is not { } harbour)
            return;
        while (NextDue(player, harbour) is var due && due <= player.Now.Milliseconds)
            player.At(player.Now with { Milliseconds = due }, WorkOff);

        // What the player has spent since may be missing again.
        if (harbour.LeakSourceInfo!.IsLeakSourceStatus)
        {
            foreach (var room in player.All<ProtoMCVRoom>().Where(room => room.ProduceSourceInfo is not null))
                RoomWork.Settle(player, room);
        }
    }

    /// <summary>A base that had run dry goes on where it stopped.</summary>
    public static void Restart(Player player)
    {
        var supplies = player.RequireBase().LeakSourceInfo!;
        supplies.IsLeakSourceStatus = false;
        Settle(player);
        supplies.LastCostSourceTimestamp = player.Now.Milliseconds;
    }

    /// <summary>All rooms stop or go on, as the base now lets them.</summary>
    public static void Settle(Player player)
    {
        foreach (var room in player.All<ProtoMCVRoom>())
            RoomWork.Settle(player, room);
    }

    /// <summary>Whether the stores last for another hour.</summary>
    public static bool IsSupplied(Player player) => UpkeepOf(player).All(cost => player.CountOf(cost.Id) >= cost.Count);

    /// <summary>Whether there is enough of a supply to go on for an hour, with what still lies in the rooms.</summary>
    public static bool HasForAnHour(Player player, int supply) => UpkeepOf(player).Find(cost => cost.Id == supply).Count
        <= player.CountOf(supply)
            + player.All<ProtoMCVRoom>().Sum(room => room.ProduceSourceInfo?.haveProduced.GetValueOrDefault(supply) ?? 0);

    private static long NextDue(Player player, ProtoMCVBase harbour) => Math.Min(
        Math.Min(NextUpkeep(harbour), PowerSaving.NextDue(harbour)),
        player.All<ProtoMCVRoom>().Min(room => RoomWork.NextDue(player, room)));

    private static void WorkOff(Player player)
    {
        var harbour = player.RequireBase();
        foreach (var room in player.All<ProtoMCVRoom>().Where(room => RoomWork.NextDue(player, room) <= player.Now.Milliseconds))
            RoomWork.WorkOff(player, room);
        if (NextUpkeep(harbour) <= player.Now.Milliseconds)
            PayUpkeep(player, harbour.LeakSourceInfo!);
        PowerSaving.WorkOff(player, harbour);

        // Who has worked enough wants something, whether or not the player looks.
        foreach (var pilot in player.All<ProtoGirl>().Where(pilot => pilot.RoomPos > 0))
            Bubbles.Appear(player, pilot);
    }

    private static long NextUpkeep(ProtoMCVBase harbour) =>
        harbour.LeakSourceInfo is { IsLeakSourceStatus: false, LastCostSourceTimestamp: var last } ? last + Hour : long.MaxValue;

    private static void PayUpkeep(Player player, ProtoMCVLeakSourceInfo supplies)
    {
        supplies.LastCostSourceTimestamp = player.Now.Milliseconds;
        if (IsSupplied(player))
        {
            player.Pay(UpkeepOf(player));
            return;
        }

        supplies.IsLeakSourceStatus = true;
        Settle(player);
    }

    private static List<Goods> UpkeepOf(Player player) =>
        [.. Goods.In(BaseRules.Upkeep(player.Base(), player.All<ProtoMCVRoom>(), player.Only<ProtoTechTree>()))];
}
