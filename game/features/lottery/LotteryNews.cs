namespace Tideward.Features.Lottery;

/// <summary>What waits for the player in a season with a lottery.</summary>
public static class LotteryNews
{
    public static bool IsTaken(this RevozudPointsData gift) =>
        DataCenter.Data.activity.GetValueOrDefault(gift.ActivityID)?.RevozudPointRewardGetList.Contains((byte)gift.ID) == true;

    public static bool HasGift(int season, int points) => DatasManager.Gets<RevozudPointsData>()
        .Any(gift => gift.ActivityID == season && gift.ActivityPoints <= points && !gift.IsTaken());

    public static bool CanDraw(ProtoActivity? season, int tickets) =>
        season is { Pool.DrawNeed: [_, var price] } && season.DrawsLeft > 0 && tickets >= price;

    public static int TasksDone(ProtoActivity? season) =>
        season?.ActivityDailyMissions.Values.Count(task => task.RewardState == RewardGetState.Completed) ?? 0;

    public static int AchievementsDone(ProtoActivity? season) =>
        season?.ActivityAchievements.Values.Count(record => record.RewardState == RewardGetState.Completed) ?? 0;

    /// <param name="season">Its row in the registry.</param>
    /// <param name="ticketKey">The system value that names its ticket.</param>
    /// <param name="pointsKey">The same for its points.</param>
    public static bool Any(int season, string ticketKey, string pointsKey)
    {
        var record = DataCenter.Data.activity.GetValueOrDefault(season);
        return record is not null && (TasksDone(record) > 0 || AchievementsDone(record) > 0
            || CanDraw(record, DataTools.GetItemNum(DataTools.GetSystemId(ticketKey)))
            || HasGift(season, DataTools.GetItemNum(DataTools.GetSystemId(pointsKey))));
    }
}
