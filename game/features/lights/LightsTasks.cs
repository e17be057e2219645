using Tideward.Features.Lottery;
using Tideward.Features.Tasks;

namespace Tideward.Features.Lights;

/// <summary>The lights ask for something every day, until all their bulbs are drawn.</summary>
public sealed class LightsTasks() : EventTasks(ActivityType.Revozud)
{
    private const int LineText = 10023703;
    private const int Wren = 15;

    /// <summary>After the last bulb, those that are done still wait for the player.</summary>
    public override IEnumerable<TaskEntry> Tasks => LotteryTasks.TasksOf(SeasonMissions.Lights, ButtonOpenType.KerberoEvent)
        .Where(task => task.State == RewardGetState.Completed || !DataTools.JudgePoolDataEmpty(SeasonMissions.Lights));

    public override IEnumerable<AchievementDataView> Achievements => LotteryTasks.AchievementsOf(SeasonMissions.Lights)
        .Select(task => AchievementDataView.Of(task, DatasManager.Get<RevozudAchieveData>(task.Id)!.RevozudAchieveIcon));

    public override (int Pilot, string Room, string Words) Speaker =>
        (Wren, "room_galley", DataTools.GetLanguageString(LineText));
}
