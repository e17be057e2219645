namespace Tideward.Features.Tasks;

/// <summary>An achievement at the step that is under way.</summary>
/// <param name="Row">The step.</param>
/// <param name="Steps">How many it has.</param>
/// <param name="Count">How far she has come.</param>
/// <param name="State">Whether it can be claimed.</param>
public sealed record AchievementDataView(AchievementData Row, int Steps, int Count, RewardGetState State)
{
    public int Rank => State switch { RewardGetState.Completed => 0, RewardGetState.Uncompleted => 1, _ => 2 };

    public float Progress => State == RewardGetState.Uncompleted ? (float)Count / Row.CompleteCount : 1;

    /// <summary>Those of the lights while they are in season, under a type of their own.</summary>
    private static IEnumerable<AchievementDataView> OfSeason =>
        EventOpening.GetActivityListData(ActivityType.Revozud)?.ActivityOpen(out _) == true
            && DataCenter.Data.activity.GetValueOrDefault(SeasonMissions.Lights) is { } season
            ? season.ActivityAchievements.Values.Select(Of).OfType<AchievementDataView>()
            : [];

    /// <summary>All achievements, in the order of the table. One that the server does not know yet is at its beginning.</summary>
    public static List<AchievementDataView> All =>
    [
        .. from steps in DatasManager.Gets<AchievementData>().GroupBy(row => row.AchieveGroup)
           let record = DataCenter.Data.protoAchievements.GetValueOrDefault(steps.Key)
           let row = steps.FirstOrDefault(step => step.ID == record?.AchievementId)
           select row is null
               ? new AchievementDataView(steps.MinBy(step => step.AchieveArray)!, steps.Count(), 0, RewardGetState.Uncompleted)
               : new(row, steps.Count(), record!.Process, record.AchvState),
        .. OfSeason,
    ];

    public HttpManager.Operation Claim() => Row.AchievementType == AchievementType.None
        ? ServerManager.GetActivityAchiReward(SeasonMissions.Lights, Row.ID)
        : ServerManager.GetAchievementReward(Row.AchieveGroup);

    /// <summary>It has one step and no points.</summary>
    private static AchievementDataView? Of(ProtoActivityAchievement record)
    {
        if (DatasManager.TryGet1<RevozudAchieveData>(record.Id) is not { } row)
            return null;
        var reward = Goods.In(row.ItemReward).First();
        return new(
            new()
            {
                ID = row.ID,
                Name = row.RevozudAchieveName,
                Desc = row.RevozudAchieveDesc,
                AchieveGroup = -row.ID,
                AchieveArray = 1,
                Icon = row.RevozudAchieveIcon,
                CompleteCount = row.RevozudCompleteCount,
                Award = new[,] { { 0, 0 }, { reward.Id, reward.Count } },
            },
            1, record.Process, record.RewardState);
    }
}
