namespace Tideward.Battles.Flow;

/// <summary>The counters of one battle. Arrays have an entry for each pilot, in the order of the line-up.</summary>
public sealed class BattleStatisticData(int[] pilots)
{
    public readonly int[] roleIds = pilots;
    public readonly int[] maximumDamages = new int[pilots.Length];
    public readonly int[] totalDamagesEachGirl = new int[pilots.Length];
    public readonly int[] totalHurtValueEachGirl = new int[pilots.Length];
    public readonly int[] totalTreatValueEachGirl = new int[pilots.Length];
    public readonly int[] totalWeaponBulletNumEachGirl = new int[pilots.Length];
    public readonly ATBossData aTBossData = new();

    public float time;

    /// <summary>The part of it in which the player steered.</summary>
    public float steeredTime;

    public int switchTime;
    public int hurtTimes;
    public int damageCreated;
    public int damageCreatedToEnemy;
    public int damageCreatedToBoss;
    public float damageHpPercentCreateToBoss;
    public int killedEnemies;
    public int lifeOfKilledEnemies;
    public int skilCastTimes;
    public int deathNumber;
    public int maxComboKill;
    public int maxCombo;
    public float minHP = float.MaxValue;

    /// <summary>In percent.</summary>
    public float minHPRatio = 100;

    private readonly Dictionary<int, int> _numKilledById = [];

    public void AddKillNum(int monsterID) => _numKilledById[monsterID] = GetKillNumByMonsterID(monsterID) + 1;

    public int GetKillNumByMonsterID(int monsterID) => _numKilledById.GetValueOrDefault(monsterID);

    /// <summary>
    /// The damage that the bosses have taken. In the ability test a boss keeps its wounds from one attempt to the next.
    /// </summary>
    public sealed class ATBossData
    {
        public readonly Dictionary<int, int> damageToBossByID = [];
        public int totalHP;

        /// <summary>The life that such a boss began with; damage beyond it does not count.</summary>
        public int? startHP;

        public void Add(int monsterID, int damage)
        {
            var dealt = damageToBossByID.GetValueOrDefault(monsterID) + damage;
            damageToBossByID[monsterID] = Math.Min(dealt, startHP ?? dealt);
        }

        public void LogDataInfo()
        {
            Log.Info($"<color=#ffff00>协力boss总血量：{totalHP}, 初始血量{startHP ?? 0}</color>");
            foreach (var (monsterID, damage) in damageToBossByID)
                Log.Info($"<color=#ffff00>对怪物：{monsterID}造成的总伤害：{damage}</color>");
        }
    }
}
