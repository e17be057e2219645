/*
 * Plays an event whose battles pay for draws from a prize pool. Arrive sets the day's budget of
 * battles, and each call of Fight takes one from it and picks the mission from the season's
 * current state. Spend first fetches finished tasks and point gifts, then draws and finally shops,
 * so that what the rewards bring can still be used in the same evening.
 */
namespace Tideward.Harness.Tours;

/// <summary>The lights and the school trip: some missions a day, whose tickets go into the pools.</summary>
internal sealed class LotteryLife(TourDeeds deeds, int row, int fightsADay, int shop) : SeasonLife(deeds, row, shop)
{
    private int left;

    public override IEnumerable<(string Name, bool IsDone)> Tasks =>
    [
        .. Season.ActivityDailyMissions.Values.Select(task =>
            (DatasManager.Get<RevozudDailyData>(task.Id)!.DailyMissionName, task.RewardState != RewardGetState.Uncompleted)),
        .. Season.ActivityAchievements.Values.Select(task =>
            (DatasManager.Get<RevozudAchieveData>(task.Id)!.RevozudAchieveName, task.RewardState != RewardGetState.Uncompleted)),
    ];

    /// <summary>Each answer brings a new one.</summary>
    private ProtoActivity Season => Model.activity[Row];

    public override void Arrive() => left = fightsADay;

    public override bool Fight()
    {
        var open = SeasonMissions.Of(Row).Where(mission => Season.ActivityMissions.ContainsKey(mission.ID)).ToList();
        // A mission never completed comes first. After that it is the last open one, though once
        // the pool is drawn out it has to be a repeated one; if none is, the last open mission
        // serves anyway. At least one mission must be open.
        var next = open.Find(mission => Season.ActivityMissions[mission.ID].CompleteCount == 0)
            ?? open.FindLast(mission => !Season.IsDrawnOut || Season.IsRepeated(mission)) ?? open[^1];
        // The budget is tested before it shrinks: with three fights a day, the calls see 3, 2 and
        // 1 and fight, and the fourth sees 0 and returns false.
        return left-- > 0 && Deeds.Win(DatasManager.Get<StageData>(Season.StageOf(next))!);
    }

    public override void Spend()
    {
        foreach (var task in Season.ActivityDailyMissions.Values.Where(task => task.RewardState == RewardGetState.Completed).ToList())
            Deeds.Do(ServerManager.GetActivityDailyReward(Row, task.Id));
        foreach (var task in Season.ActivityAchievements.Values.Where(task => task.RewardState == RewardGetState.Completed).ToList())
            Deeds.Do(ServerManager.GetActivityAchiReward(Row, task.Id));
        foreach (var gift in DatasManager.Gets<RevozudPointsData>().Where(gift => gift.ActivityID == Row
            && !Season.RevozudPointRewardGetList.Contains((byte)gift.ID)))
        {
            if (!Deeds.Do(ServerManager.GetActivityPointReward((byte)gift.ID)))
                break;
        }

        while (!Season.IsDrawnOut && Draw())
        {
        }

        GoShopping();
    }

    private bool Draw()
    {
        // Resetting an emptied pool counts as a successful step, so the loop in Spend goes on with
        // the next pool.
        if (Season.DrawsLeft == 0)
            return Deeds.Do(ServerManager.ResetActivityRewardPool(Row));
        var price = Season.Pool!.DrawNeed;
        // The price is an item's ID followed by the amount for one draw. With 35 in store at 10
        // each and 2 draws left, this asks for 2 at most; with 9 in store it comes to 0, which
        // ends the loop.
        var draws = Math.Min(Math.Min(DataTools.GetItemNum(price[0]) / price[1], Season.DrawsLeft), RewardPools.MostDraws);
        return draws > 0 && Deeds.Do(ServerManager.ActivityLuckDraw(Row, draws));
    }
}
