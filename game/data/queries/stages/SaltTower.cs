using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>The salt towers' settings, and the rules that their page shows and the server enforces.</summary>
public static class SaltTower
{
    public static int Depths => GetSystemId("天赋爬当前可解锁难度上限");
    public static int FreeTries => GetSystemId("天赋爬塔每日免费次数");
    public static int Ticket => GetSystemId("天赋爬塔门票道具");

    /// <param name="date">As <see cref="GameDay"/> counts. Each weekday has its tower.</param>
    /// <returns>-1 for a day without one.</returns>
    public static int GetTodayTowerID(DateTime date)
    {
        if (DatasManager.Gets<TalentTowerData>().FirstOrDefault(tower => tower.OpenTime.Contains((int)date.DayOfWeek)) is { } today)
            return today.ID;
        Log.Error($"TalentTowerData中，无DayOfWeek:{(int)date.DayOfWeek}，对应的数据。");
        return -1;
    }

    /// <summary>From the lowest.</summary>
    public static TalentTowerStageData[] FloorsOf(int tower, int difficulty) =>
    [
        .. DatasManager.Gets<TalentTowerStageData>()
            .Where(floor => (floor.TowerId, floor.Difficulty) == (tower, difficulty)).OrderBy(floor => floor.Tier),
    ];

    extension(ProtoTalentTower tower)
    {
        /// <summary>Whether a run is under way.</summary>
        public bool IsClimbed => tower.CurDifficulty > 0;

        /// <summary>The floor that is fought for next. Null outside of a run.</summary>
        public TalentTowerStageData? Floor =>
            FloorsOf(tower.Id, tower.CurDifficulty).FirstOrDefault(floor => floor.Tier == tower.CurTier);

        /// <summary>A depth opens when the one before it has been climbed to the top.</summary>
        public bool IsOpen(int difficulty) => difficulty <= tower.MaxDifficulty;

        public bool IsCleared(int difficulty) => difficulty < tower.MaxDifficulty;
    }

    extension(TalentTowerData tower)
    {
        public bool LetsIn(int pilot) =>
            DatasManager.Get<GirlData>(pilot) is { } row && !tower.ProfessionLimit.Contains((int)row.ProfessionType);
    }
}
