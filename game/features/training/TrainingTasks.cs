using Tideward.Features.Lottery;
using Tideward.Features.Tasks;

namespace Tideward.Features.Training;

/// <summary>The list of the day's tasks, or that of the trip's achievements. It lies over the board.</summary>
public sealed class TrainingTasks : Component
{
    /// <summary>When something was taken, or the list is closed.</summary>
    public Action? Changed;

    [Part] private LoopList taskList = null!;
    [Part] private Button btn_CloseBtn = null!, btn_allReceive = null!;
    [Part("TitleBar/Tasks")] private Node tasksCaption = null!;
    [Part("TitleBar/Achievements")] private Node achievementsCaption = null!;

    private Func<List<TaskEntry>> listed = () => [];

    /// <summary>Whether the achievements lie open; null while neither list does.</summary>
    public bool? OnAchievements => Node.Active ? achievementsCaption.Active : null;

    public void ShowTasks() => Show(isAchievements: false);

    public void ShowAchievements() => Show(isAchievements: true);

    public void Hide() => Node.Active = false;

    protected override void OnCreate()
    {
        btn_CloseBtn.OnClick = _ =>
        {
            Hide();
            Changed?.Invoke();
        };
        btn_allReceive.OnClick = _ => Run(Claim(listed().FindAll(IsReady)));
        taskList.DataChangeCallback = (cell, task) =>
            cell.Get<TaskTicket>()!.Show((TaskEntry)task, (_, chosen) => Choose(chosen));
    }

    private static bool IsReady(TaskEntry task) => task.State == RewardGetState.Completed;

    private static List<TaskEntry> Tasks() =>
        [.. LotteryTasks.TasksOf(SeasonMissions.Training).OrderBy(task => task.Rank)];

    /// <summary>Of those that are not taken yet, the latest come first.</summary>
    private static List<TaskEntry> Achievements()
    {
        var all = LotteryTasks.AchievementsOf(SeasonMissions.Training).ToList();
        return [.. all.Where(task => task.State != RewardGetState.Received).Reverse().OrderBy(task => task.Rank),
            .. all.Where(task => task.State == RewardGetState.Received)];
    }

    private void Show(bool isAchievements)
    {
        Node.Active = true;
        listed = isAchievements ? Achievements : Tasks;
        (tasksCaption.Active, achievementsCaption.Active) = (!isAchievements, isAchievements);
        Fill();
        taskList.ResetPosition();
    }

    private void Fill()
    {
        var tasks = listed();
        taskList.data = tasks;
        btn_allReceive.Interactable = tasks.Exists(IsReady);
    }

    private void Choose(TaskEntry task)
    {
        if (IsReady(task))
            Run(Claim([task]));
        else if (task.Door is { } door)
            Doors.Open(door);
    }

    /// <summary>One after the other, until one is refused. All that they bring is shown at once.</summary>
    private IEnumerator<Wait> Claim(List<TaskEntry> ready)
    {
        var left = new Queue<TaskEntry>(ready);
        yield return Wait.For(ClaimAll.Run(() => left.TryDequeue(out var task) ? task.Claim() : null));
        Fill();
        if (DataCenter.Data.protoView.Count > 0)
            OLUIPage.ShowPage<AwardAlertPage>();
        Changed?.Invoke();
    }
}
