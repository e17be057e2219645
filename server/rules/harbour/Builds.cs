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

    /// <param name="player">Whose base it is.</param>
    /// <param name="start">When the build began.</param>
    /// <param name="minutes">How long it takes.</param>
    public static void CheckDone(Player player, long start, int? minutes) =>
        Refusal.If(Left(player, start, minutes) > TimeSpan.Zero, ErrorCode.TimeNotOver);

    /// <summary>Pays in diamonds for the whole minutes that are left.</summary>
    /// <inheritdoc cref="CheckDone"/>
    public static void Hurry(Player player, long start, int? minutes)
    {
        var left = Left(player, start, minutes);
        Refusal.If(left <= TimeSpan.Zero, ErrorCode.NotNeedQuick);
        player.Pay(BaseRules.SpeedUpPrice((int)left.TotalMinutes));
    }

    private static TimeSpan Left(Player player, long start, int? minutes) =>
        TimeSpan.FromMinutes(minutes ?? throw new Refusal(ErrorCode.NotExists))
        - TimeSpan.FromMilliseconds(player.Now.Milliseconds - start);
}
