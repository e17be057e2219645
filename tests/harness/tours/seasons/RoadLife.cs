/*
 * Plays an event of story missions and limited challenges, whose tokens empty boards of prizes.
 * Arrive asks for the event, its prize board and its achievements, which Fight and Spend then read
 * from the model. Spend fetches achievements and draws; the shop has to wait until enough boards
 * have been emptied.
 */
namespace Tideward.Harness.Tours;

/// <summary>The critical mark and the moon: a story, then some challenges a day, and boards of prizes.</summary>
internal sealed class RoadLife(TourDeeds deeds, int row, int shop) : SeasonLife(deeds, row, shop)
{
    /// <summary>Empties so many boards before the player looks at the shop.</summary>
    private const int BoardsFirst = 3;

    /// <summary>
    /// Arrive doesn't set this back, so the count runs over the whole event: once it has reached
    /// BoardsFirst, later evenings skip the draws and go straight to the shop.
    /// </summary>
    private int boards;

    public override IEnumerable<(string Name, bool IsDone)> Tasks => Model.CriticalPointActivityAchi.Values
        .Select(record => (Row: DatasManager.Get<CriticalPointAchieveData>(record.Id)!, record.RewardState))
        .Where(record => record.Row.ActivityID == Row)
        .Select(record => (record.Row.CriticalPointAchieveName, record.RewardState != RewardGetState.Uncompleted));

    public override void Arrive()
    {
        Deeds.Do(ServerManager.GetRazavivActivityInfo(Row));
        Deeds.Do(ServerManager.GetRazavivJackpotInfo(Row));
        Deeds.Do(ServerManager.GetRazavivAchiInfo(Row));
    }

    public override bool Fight()
    {
        var open = CriticalPoints.MissionsOf(Row)
            .Where(mission => Model.CriticalPointActivityMissions.ContainsKey(mission.ID)).ToList();
        // Missions never completed come first, in the order of the list, and then the last open
        // quest. If neither exists, next is null and the day's fighting ends.
        var next = open.Find(mission => Model.CriticalPointActivityMissions[mission.ID].CompleteCount == 0)
            ?? open.FindLast(mission => mission.CriticalPointMissionType == CriticalPointMissionType.Quest);
        // A story mission can be fought with no challenges left; any other kind needs at least
        // one.
        return next is not null
            && (next.CriticalPointMissionType == CriticalPointMissionType.Story || Model.CriticalPointBasicDatas.ChallengeTimes > 0)
            && Deeds.Win(DatasManager.Get<StageData>(next.StageID)!);
    }

    public override void Spend()
    {
        foreach (var record in Model.CriticalPointActivityAchi.Values
            .Where(record => record.RewardState == RewardGetState.Completed).ToList())
            Deeds.Do(ServerManager.GetRazavivActivityAchiReward(Row, record.Id));
        while (boards < BoardsFirst && Draw())
        {
        }

        if (boards >= BoardsFirst)
            GoShopping();
    }

    private bool Draw()
    {
        var left = Model.CriticalPointCurrentRewardPool.DrawsLeft;
        // An empty board is counted and replaced. With the third one the count reaches
        // BoardsFirst, so the loop in Spend stops there and leaves the remaining tokens for the
        // shop.
        if (left == 0)
        {
            boards++;
            return Deeds.Do(ServerManager.ResetRazavivActivityRewardPool(Row, ECriticalPointRest.System));
        }

        // Whole draws only: 25 tokens at a price of 10 would pay for 2, unless the board or the
        // limit for one request allows fewer. At 0 nothing is sent, and the loop ends.
        var draws = Math.Min(
            Math.Min(DataTools.GetItemNum(CriticalPoints.TokenOf(Row)) / CriticalPoints.DrawPrice, left), CriticalPoints.MostDraws);
        return draws > 0 && Deeds.Do(ServerManager.ExchangeRewardRazavivActivity(Row, draws));
    }
}
