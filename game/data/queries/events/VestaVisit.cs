namespace Tideward.Data;

/// <summary>What the pages and the server both reckon about the visit of the guest harbour.</summary>
public static class VestaVisit
{
    /// <summary>An area has so many stages at each difficulty, and so many difficulties.</summary>
    public const int StagesOfAnArea = 8, Hardest = 3;

    /// <summary>Of a stage at once, however much tea the player has drunk.</summary>
    public const int MostSweeps = 100;

    public const int Areas = 4, AreasOfFirstHalf = 2;

    /// <summary>The guests, who have rows like the pilots.</summary>
    public const int FirstVisitor = 110, LastVisitor = 114;

    private static int SecondsPerPoint =>
        DataTools.GetSystemDatas<int>("VestaEnergyRecovery") is [var points, var minutes] ? minutes * 60 / points : 0;

    extension(DataTools)
    {
        /// <summary>Whether a pilot only visits, and is none of the harbour's own.</summary>
        public static bool IsVestaRole(ProtoGirl pilot) => pilot.Id is >= FirstVisitor and <= LastVisitor;

        public static int GetVestaMaxEnergy() => DataTools.GetSystemData<int>("VestaMaxEnergy");
    }

    public static Energy Energy(this ProtoVestaBase visit) =>
        new(visit.Phy, visit.LastCalcPhyTimestamp, DataTools.GetVestaMaxEnergy(), SecondsPerPoint);

    /// <summary>The player's, as it is by now; none before the first answer.</summary>
    public static Energy EnergyNow => (DataCenter.Data.protoVestaBase ?? new()).Energy().At(Now);

    public static long Now => DataTools.ToUnixTimestamp(DataCenter.Data.ServerTime);

    public static int StarsOf(int mark) => int.PopCount(mark & ((1 << DataExt.StarsOfAStage) - 1));

    public static ProtoVestaDiffDesc? At(this ProtoVestaChapter? area, int difficulty) =>
        area?.StageInfo.GetValueOrDefault(difficulty);

    public static int MarkOf(this ProtoVestaChapter? area, int difficulty, int order) =>
        area.At(difficulty)?.StarInfo.GetValueOrDefault(order) ?? 0;

    public static int StarsIn(this ProtoVestaChapter? area, int difficulty) =>
        area.At(difficulty)?.StarInfo.Values.Sum(StarsOf) ?? 0;

    /// <summary>The prizes for stars that the player has earned and not taken.</summary>
    public static IEnumerable<VestaAreaStarsData> StarPrizes(Func<int, ProtoVestaChapter?> areas) =>
        DatasManager.Gets<VestaAreaStarsData>().Where(prize => areas(prize.Chapter) is var area
            && area.StarsIn(prize.Class) >= prize.Star && !area.At(prize.Class)!.RecieveAreaStarAward.Contains(prize.ID));

    public static int BattlesToday(this ProtoVestaChapter? area, int difficulty, int order) =>
        area.At(difficulty)?.DailyBattleTimes.GetValueOrDefault(order) ?? 0;

    /// <summary>Only the hardest stages can be won just so often a day.</summary>
    public static int BattlesLeft(this VestaStageData stage, ProtoVestaChapter? area) => stage.Level < Hardest
        ? int.MaxValue
        : Math.Max(0, stage.BattleTimes - area.BattlesToday(stage.Level, stage.Order));

    /// <summary>
    /// Each stage opens with the first win of the one before it, and a difficulty with the last stage of the easier one. Stars
    /// don't matter.
    /// </summary>
    public static bool IsOpen(this VestaStageData stage, Func<int, ProtoVestaChapter?> areas)
    {
        if (stage is { Level: 1, Order: 1 })
            return true;
        var earlier = DatasManager.TryGet1<VestaStageData>(stage.ID - 1);
        if (earlier is null || (earlier.Chapter, earlier.Level) != (stage.Chapter, stage.Level))
            earlier = Array.Find(DatasManager.Gets<VestaStageData>(), row =>
                (row.Chapter, row.Level, row.Order) == (stage.Chapter, stage.Level - 1, StagesOfAnArea)) ?? earlier;
        return earlier is not null && areas(earlier.Chapter).At(earlier.Level)?.StarInfo.ContainsKey(earlier.Order) == true;
    }

    /// <summary>The boss of a day; null on a day without one.</summary>
    public static VestaBossStageData? BossOf(DayOfWeek day) =>
        DatasManager.Gets<VestaBossStageData>().LastOrDefault(boss => boss.OpenTime.Contains((int)day));

    /// <summary>Its stages, from the easiest.</summary>
    public static int[] Stages(this VestaBossStageData boss) => [boss.SimpleLvl, boss.NormalLvl, boss.HardLvl];

    /// <summary>The hours of the day at which the challenges of the boss are full again.</summary>
    public static int[] BossHours =>
        [.. DataTools.GetSystemData<string>("VestaBossTimesHour").Split(';').Select(span => int.Parse(span.Split(',')[0]))];
}
