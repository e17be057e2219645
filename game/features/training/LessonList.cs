using Tideward.Features.Shop;

namespace Tideward.Features.Training;

/// <summary>What stands on the blackboard: the lessons, the newest first, or the drills.</summary>
public sealed class LessonList : Component
{
    private static readonly SeasonShelf.Stall Stall =
        new(Shop: 2015, WelcomeText: 10023713, SoldText: 10023714, TooFewText: 10023715, Keeper: "netta_bust");

    /// <summary>With more of them pinned to the board, nothing of what is written there would be left to see.</summary>
    private const int CardsBesideChalk = 3;

    public Action<ActivityRevozudData>? Chosen;
    public Action? TasksAsked, AchievementsAsked;

    [Part] private LoopList loopList = null!;
    [Part("Chalk")] private Node chalk = null!;
    [Part] private Label lbl_hintTxt = null!;
    [Part] private Button btn_shop = null!, btn_Task = null!, btn_Achievement = null!;
    [Part("btn_Task/new")] private Node tasksDone = null!;
    [Part("btn_Task/new/Count")] private Label taskCount = null!;
    [Part("btn_Achievement/new")] private Node achievementsDone = null!;
    [Part("btn_Achievement/new/Count")] private Label achievementCount = null!;

    private ProtoActivity season = null!;

    /// <param name="record">The player's.</param>
    /// <param name="kind">Lessons are listed once they are open, drills from the first day.</param>
    /// <param name="hint">How many fights are left today.</param>
    public void Show(ProtoActivity record, RevozudMissionType kind, string hint)
    {
        season = record;
        lbl_hintTxt.Text = hint;
        var missions = SeasonMissions.Of(season.Id).Where(mission => mission.RevozudMissionType == kind);
        loopList.data = kind == RevozudMissionType.Main
            ? missions.Where(mission => season.ActivityMissions.ContainsKey(mission.ID)).Reverse().ToList()
            : missions.ToList();
        chalk.Active = loopList.data.Count <= CardsBesideChalk;
        var (tasks, achievements) = (Lottery.LotteryNews.TasksDone(season), Lottery.LotteryNews.AchievementsDone(season));
        btn_Task.Node.Active = !season.IsDrawnOut || tasks > 0;
        (tasksDone.Active, taskCount.Text) = (tasks > 0, $"{tasks}");
        (achievementsDone.Active, achievementCount.Text) = (achievements > 0, $"{achievements}");
    }

    protected override void OnCreate()
    {
        btn_shop.OnClick = _ => OLUIPage.ShowPage<SeasonStallPage>(Stall);
        btn_Task.OnClick = _ => TasksAsked?.Invoke();
        btn_Achievement.OnClick = _ => AchievementsAsked?.Invoke();
        loopList.DataChangeCallback = (cell, mission) =>
            cell.Get<LessonCell>()!.Show((ActivityRevozudData)mission, season, chosen => Chosen?.Invoke(chosen));
    }
}
