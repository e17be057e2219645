using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>The licence exams, as the pages and the server both reckon them.</summary>
public static class Exams
{
    public const int Subjects = 3;

    /// <summary>What brings back energy for helping others.</summary>
    public static int Tea => GetSystemData<int>("AptitudeTestPhysicalRecover");

    public static int HighestEnergy => GetSystemData<int>("PhysicalMAX");

    private static int MinutesPerPoint => int.Parse(GetSystemData<string>("AptitudeTestRecover").Split(',')[1]);

    public static Energy EnergyOf(ProtoATPlayer player) =>
        new(player.AssistEnergy, player.LastCalcEnergyTS, HighestEnergy, 60 * MinutesPerPoint);

    /// <summary>What the player has left at this moment for helping others.</summary>
    public static int EnergyNow => EnergyOf(DataCenter.Data.protoATPlayer)
        .At((long)(DataCenter.Data.UTCServerTime - DateTime.UnixEpoch).TotalMilliseconds).Value;

    /// <summary>Whether that much more would be of use.</summary>
    public static bool HasRoomFor(int energy) => EnergyNow + energy <= HighestEnergy;

    public static AptitudeTestRankRewardData? AwardForRank(int boss, int rank) => DatasManager.Gets<AptitudeTestRankRewardData>()
        .LastOrDefault(row => row.BossID == boss && row.RankList[0] <= rank && rank <= row.RankList[1]);

    /// <summary>A share that lies between two brackets belongs to the lower one.</summary>
    public static AptitudeTestHPRewardData? AwardForDamage(AptitudeTestDescData boss, int damage)
    {
        var share = boss.ShareOf(damage);
        return DatasManager.Gets<AptitudeTestHPRewardData>()
            .FirstOrDefault(row => row.BossID == boss.ID && row.DamageLimit[0] < share && share <= row.DamageLimit[1]);
    }

    /// <summary>The player with the most damage comes first.</summary>
    public static IEnumerable<T> InOrder<T>(IEnumerable<T> players, Func<T, (int Damage, long Id)> of) =>
        players.OrderByDescending(player => of(player));

    extension(AptitudeTestData subject)
    {
        /// <summary>From the easiest.</summary>
        public int[] Bosses => [subject.EasyMode, subject.NormalMode, subject.HardMode, subject.HellMode, subject.HeroMode];

        /// <param name="today">Of the day that turns in the early morning.</param>
        public bool IsHeldOn(DateTime today) => subject.OpenTime.Contains((int)today.DayOfWeek);
    }

    extension(AptitudeTestDescData boss)
    {
        public int Life => DataTools.GetAptitudeTestDescDataAllBossHP(boss);

        /// <summary>From 0.</summary>
        public int Grade => boss.ID % 10 - 1;

        /// <summary>Each grade but the first asks for the one before it.</summary>
        /// <param name="hasPassed">Whether the player has passed the exam of that stage.</param>
        public bool IsWithinReach(Func<int, bool> hasPassed)
        {
            var before = DatasManager.Get<StageData>(boss.StageID)!.PreScene;
            return before == 0 || hasPassed(before) || hasPassed(boss.StageID);
        }

        public float ShareOf(int damage) => boss.Life > 0 ? Math.Clamp((float)damage / boss.Life, 0, 1) : 0;
    }
}
