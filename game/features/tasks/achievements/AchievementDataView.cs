namespace Tideward.Features.Tasks;

/// <summary>An achievement at the step that is under way.</summary>
/// <param name="Row">The step.</param>
/// <param name="Steps">How many it has.</param>
/// <param name="Count">How far the player has come.</param>
/// <param name="State">Whether it can be claimed.</param>
public sealed record AchievementDataView(AchievementData Row, int Steps, int Count, RewardGetState State)
{
    public int Rank => State switch { RewardGetState.Completed => 0, RewardGetState.Uncompleted => 1, _ => 2 };

    public float Progress => State == RewardGetState.Uncompleted ? (float)Count / Row.CompleteCount : 1;

    /// <summary>All achievements, in the order of the table. One that the server does not know yet is at its beginning.</summary>
    public static List<AchievementDataView> All =>
    [
        .. from steps in DatasManager.Gets<AchievementData>().GroupBy(row => row.AchieveGroup)
           let record = DataCenter.Data.protoAchievements.GetValueOrDefault(steps.Key)
           let row = steps.FirstOrDefault(step => step.ID == record?.AchievementId)
           select row is null
               ? new AchievementDataView(steps.MinBy(step => step.AchieveArray)!, steps.Count(), 0, RewardGetState.Uncompleted)
               : new(row, steps.Count(), record!.Process, record.AchvState),
        .. EventTasks.Present?.Achievements ?? [],
    ];

    /// <summary>What it brings beside its points.</summary>
    public IReadOnlyList<Goods> Reward { get; private init; } = [.. Goods.In(Row.Award).Skip(1)];

    /// <summary>Asks for its reward.</summary>
    public Func<HttpManager.Operation> Claim { get; private init; } = () => ServerManager.GetAchievementReward(Row.AchieveGroup);

    /// <summary>An achievement of an event. It has one step and no points, and belongs to no type.</summary>
    public static AchievementDataView Of(TaskEntry task, string icon) => new(
        new()
        {
            ID = task.Id,
            Name = task.Title,
            Desc = task.Text,
            AchieveGroup = -task.Id,
            AchieveArray = 1,
            Icon = icon,
            CompleteCount = task.Target,
            Award = new int[1, 2],
        },
        1, task.Done, task.State)
    {
        // Its title stays hers from one year to the next.
        Reward = [.. task.Reward.Where(goods => DatasManager.TryGet1<ItemData>(goods.Id) is not { ItemType: ItemType.TitleItem } title
            || !DataTools.IsUseless(title))],
        Claim = task.Claim,
    };
}
