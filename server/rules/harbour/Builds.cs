namespace Tideward.Server;

/// <summary>
/// What the levels and rebuilds of the base have in common: conditions, time, and the price of finishing at once.
/// </summary>
internal static class Builds
{
    public static void CheckConditions(Player player, int unlockId)
    {
        if (DatasManager.TryGet1<MCVUnlockData>(unlockId) is not { } need)
            return;
        Refusal.If(player.Profile.Level < need.PlayerLevel, ErrorCode.PlayerLevelLimit);
        Refusal.If(
            need.GirlID > 0 && !(player.All<ProtoGirl>().Find(need.GirlID)?.Level >= need.GirlLevel), ErrorCode.GirlCondNotOK);
        Refusal.If(player.RequireBase().CurLevel < need.MCVLevel, ErrorCode.MCVBaseCondNotOK);
        foreach (var (kind, level) in Goods.In(need.RoomCondition).Where(room => room is { Id: > 0, Count: > 0 }))
        {
            Refusal.If(
                !player.All<ProtoMCVRoom>().Any(room => room.RoomID == kind && room.RoomLevel >= level),
                ErrorCode.MCVRoomCondNotOK);
        }
    }

    public static void CheckDone(Player player, string kind) => Refusal.If(Left(player, kind) > 0, ErrorCode.TimeNotOver);

    /// <summary>Pays in diamonds for the whole minutes that are left, also of the time before it begins.</summary>
    public static void Hurry(Player player, string kind)
    {
        var left = Left(player, kind);
        Refusal.If(left <= 0, ErrorCode.NotNeedQuick);
        player.Pay(BaseRules.SpeedUpPrice((int)TimeSpan.FromMilliseconds(left).TotalMinutes));
        TakenPlace.Pay(player, kind, left);
    }

    private static long Left(Player player, string kind) =>
        (Job.AllOf(player).Find(job => job.Kind == kind) ?? throw new Refusal(ErrorCode.NotExists)).End - player.Now.Milliseconds;
}
