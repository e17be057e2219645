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
    public readonly Dictionary<int, int> damageToBossByID = [];

    public float time;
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

    /// <summary>The life that a boss shared between attempts began with; damage beyond it does not count.</summary>
    public int? bossStartHP;

    private readonly Dictionary<int, int> _numKilledById = [];

    public void AddKillNum(int monsterID) => _numKilledById[monsterID] = GetKillNumByMonsterID(monsterID) + 1;

    public int GetKillNumByMonsterID(int monsterID) => _numKilledById.GetValueOrDefault(monsterID);
}
