using Tideward.Features.Tasks;

namespace Tideward.Features.Waterline;

/// <summary>An achievement of one of the two seasons, and how far she has come.</summary>
public sealed record SeasonAchievement(CriticalPointAchieveData Row, ProtoCriticalPointAchievement Record)
{
    public bool IsReady => Record.RewardState == RewardGetState.Completed;

    /// <summary>As it is listed. One about time has been reached or not.</summary>
    public TaskEntry Entry
    {
        get
        {
            var (done, target) = Row.IsAboutTime
                ? (Record.Process > 0 && Record.Process < Row.CriticalPointCompleteCount ? 1 : 0, 1)
                : (Record.Process, Row.CriticalPointCompleteCount);
            return new(
                Row.ID, DailyMissionType.None, LanguageTools.GetTextByID(Row.CriticalPointAchieveName),
                LanguageTools.GetTextByID(Row.CriticalPointAchieveDesc), done, target, Record.RewardState, [.. Goods.In(Row.ItemReward)]);
        }
    }

    /// <summary>What can be claimed comes first, and last what was.</summary>
    public static List<SeasonAchievement> Of(int season) =>
    [
        .. from row in DatasManager.Gets<CriticalPointAchieveData>()
           where row.ActivityID == season
           let record = DataCenter.Data.CriticalPointActivityAchi.GetValueOrDefault(row.ID)
           where record is not null
           orderby record.RewardState switch { RewardGetState.Completed => 0, RewardGetState.Uncompleted => 1, _ => 2 }, row.ID
           select new SeasonAchievement(row, record),
    ];
}
