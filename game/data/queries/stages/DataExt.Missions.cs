using static Tideward.Data.DataTools;

namespace Tideward.Data;

// What the task list and the server both need to know of urgent missions.
public static partial class DataExt
{
    /// <summary>After this many in a day they become rare.</summary>
    public static int UrgentMissionsPerDay => GetSystemId("紧急任务每日限定次数");

    /// <summary>The chance that an urgent mission follows the next ordinary one.</summary>
    public static double GetUrgentChance(this ProtoPlayer player) => player.DailyHotMissionCompleteCount < UrgentMissionsPerDay
        ? Math.Min(1, GetSystemData<double>("紧急任务刷新概率") + GetSystemData<double>("紧急刷新系数") * player.NormalMissionCompleteCount)
        : GetSystemData<double>("超过限定后刷新概率");
}
