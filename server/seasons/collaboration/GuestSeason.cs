namespace Tideward.Server;

/// <summary>The visit of the guest harbour. All of its records begin and end here, also those that its rooms change.</summary>
internal sealed class GuestSeason() : Season(Visit)
{
    /// <summary>Its row in the registry.</summary>
    public const int Visit = 21;

    /// <summary>The row of the second half, in which the last areas come ashore.</summary>
    private const int SecondHalf = 23;

    private const int Shop = 2016;

    protected override IEnumerable<int> Stages => DatasManager.Gets<VestaStageData>().Select(stage => stage.StageID)
        .Concat(DatasManager.Gets<VestaBossStageData>().SelectMany(boss => boss.Stages()));

    protected override int[] Shops => [Shop];

    public override int[] Tokens => [DataTools.GetSystemId("VestaShopMoney")];

    private static int BossChallenges => DataTools.GetSystemData<int>("VestaBossMaxTimes");

    public static void RequireRunning(Player player) => Refusal.If(!IsRunning(player, Visit), ErrorCode.ActivityNotOpen);

    public static bool IsAshore(Player player, int area) => area <= VestaVisit.AreasOfFirstHalf
        || (DatasManager.TryGet1<ActivityListData>(SecondHalf) is { } half
            && player.Now.IsWithin(half.ActivityOpenTime, half.ActivityCloseTime));

    public static void Spend(Player player, int energy)
    {
        var visit = player.Only<ProtoVestaBase>();

        // Nothing comes back while it is full, so the first point is reckoned from now.
        if (visit.Phy >= DataTools.GetVestaMaxEnergy())
            visit.LastCalcPhyTimestamp = player.Now.Milliseconds;
        visit.Phy = Math.Max(0, visit.Phy - energy);
    }

    protected override void Begin(Player player, DateTime opens, DateTime closes)
    {
        Forget(player);
        player.All<ProtoVestaBase>().Add(new()
        {
            Phy = DataTools.GetVestaMaxEnergy(),
            LastCalcPhyTimestamp = player.Now.Milliseconds,
            ChallengedTimes = BossChallenges,
            LastRecoverChallengeTimesTS = player.Now.Milliseconds,
        });
        Capsules.Begin(player, BikiniGacyaType.VestaLimitedPool);
        GuestRooms.Begin(player);
    }

    protected override void Finish(Player player) => GuestRooms.End(player);

    protected override IEnumerable<Goods> Reached(Player player) => GuestRooms.Reached(player);

    protected override void Clear(Player player)
    {
        player.All<ProtoTask>().RemoveAll(_ => true);
        GuestTalents.Forget(player);
        Forget(player);
    }

    protected override void NewDay(Player player)
    {
        player.Only<ProtoVestaBase>().BoughtPhyTimes = 0;
        foreach (var difficulty in player.All<ProtoVestaChapter>().SelectMany(area => area.StageInfo.Values))
            difficulty.DailyBattleTimes.Clear();
        GuestRooms.BeginDay(player);
    }

    protected override void NewWeek(Player player) => GuestRooms.BeginWeek(player);

    /// <summary>Energy comes back all the time, and the boss has rested at certain hours.</summary>
    protected override void PassTime(Player player)
    {
        var (visit, now) = (player.Only<ProtoVestaBase>(), player.Now);
        if (visit.Phy < DataTools.GetVestaMaxEnergy())
            (visit.Phy, visit.LastCalcPhyTimestamp, _, _) = visit.Energy().At(now.Milliseconds);

        var rested = now with { Milliseconds = visit.LastRecoverChallengeTimesTS };
        if (VestaVisit.BossHours.Any(hour => LastTime(hour, now) > rested.WallClock))
            (visit.ChallengedTimes, visit.LastRecoverChallengeTimesTS) = (BossChallenges, now.Milliseconds);
    }

    /// <summary>A page that was open when there was no visit may have left an empty record.</summary>
    private static void Forget(Player player)
    {
        Capsules.End(player, BikiniGacyaType.VestaLimitedPool);
        player.All<ProtoVestaBase>().RemoveAll(_ => true);
        player.All<ProtoVestaChapter>().RemoveAll(_ => true);
        player.All<ProtoVestaGirl>().RemoveAll(_ => true);
        player.All<ProtoVestaTechRoom>().RemoveAll(_ => true);
    }

    private static DateTime LastTime(int hour, Moment now)
    {
        var today = now.WallClock.Date.AddHours(hour);
        return today <= now.WallClock ? today : today.AddDays(-1);
    }
}
