namespace Tideward.Server;

/// <summary>While the base saves power, nobody works in it. Every whole hour brings the player something.</summary>
internal static class PowerSaving
{
    private const long Hour = 3_600_000;

    public static void Begin(Player player, int hours)
    {
        var saving = player.RequireBase().LowCostInfo!;
        Refusal.If(saving.IsLowCostStatus, ErrorCode.MCVCannotEnterLowCostStatus);
        Refusal.If(hours < 1, ErrorCode.ParamError);
        Refusal.If(saving.HaveUsedHours + hours > DataTools.GetSystemId("LowCostPerDayLimit"), ErrorCode.MCVLowCostHourLeak);
        saving.IsLowCostStatus = true;
        saving.EnterLowCostTimestamp = player.Now.Milliseconds;
        saving.EnterHours = hours;
        saving.HaveUsedHours += hours;
        Harbour.Settle(player);
    }

    /// <summary>Hours that have not begun are given back.</summary>
    /// <returns>What it has brought.</returns>
    public static Goods End(Player player)
    {
        var harbour = player.RequireBase();
        var saving = harbour.LowCostInfo!;
        Refusal.If(!saving.IsLowCostStatus, ErrorCode.MCVIsNotLowCostStatus);
        var passed = player.Now.Milliseconds - saving.EnterLowCostTimestamp;
        var unused = saving.EnterHours - (passed + Hour - 1) / Hour;
        saving.HaveUsedHours = Math.Max(0, saving.HaveUsedHours - Math.Max(0, unused));
        saving.IsLowCostStatus = false;
        Harbour.Settle(player);
        return new(ItemIds.OrderSpeedUp, harbour.YieldOfSaving(TimeSpan.FromMilliseconds(passed)));
    }

    public static long NextDue(ProtoMCVBase harbour) => harbour.LowCostInfo is { IsLowCostStatus: true } saving
        ? saving.EnterLowCostTimestamp + saving.EnterHours * Hour
        : long.MaxValue;

    /// <summary>Its hours are over, and the player may be away: a letter says so, with what it has brought.</summary>
    public static void WorkOff(Player player, ProtoMCVBase harbour)
    {
        if (NextDue(harbour) <= player.Now.Milliseconds)
            Occasions.EndPowerSaving(player, End(player));
    }
}
