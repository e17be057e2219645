/*
 * Turns the events of the pilots into running totals, and these into a summary when the battle
 * stops. The line-up goes in first, since it sizes the counters and fixes each pilot's place in
 * them; then each group on the field is handed over to be listened to. The handlers write to the
 * shared statisticData while OnStep adds the time, and the getters read from it. Stop judges the
 * mission, logs the figures and sets Result last.
 */
namespace Tideward.Battles.Flow;

/// <summary>Listens to the pilots and counts what they do and suffer. Stars and the result screen are judged from it.</summary>
public sealed class BattleStatistic : Component
{
    private const string ReportColor = "FF8C00";

    /// <summary>
    /// Only the pilots listened to now, while girlCreations holds the whole line-up. A group that
    /// is replaced leaves this list but keeps its places in the counters.
    /// </summary>
    private readonly List<PlayerUnit> players = [];
    private GirlCreation[] girlCreations = [];

    /// <summary>
    /// Starts with empty arrays, so that the getters work before a line-up is known.
    /// </summary>
    public BattleStatisticData statisticData { get; private set; } = new([]);

    public Mission mission { get; } = new();

    /// <summary>Null until the battle is decided.</summary>
    public BattleStatisticResult? Result { get; private set; }

    /// <summary>
    /// Built once and kept, so that Clear removes the same delegates that Init added. The handlers
    /// look up statisticData when an event comes, so they also write to the right counters after it
    /// has been replaced.
    /// </summary>
    private (EventName<UnitEvent> Name, Action<UnitEvent> Handler)[] Handlers => field ??=
    [
        (UnitEvent.DIE, _ => statisticData.deathNumber++),
        (UnitEvent.CAST_SKILL, _ => statisticData.skilCastTimes++),
        (UnitEvent.COMBO_INCREASE, e => statisticData.maxCombo = Math.Max(statisticData.maxCombo, e.Int)),
        (UnitEvent.COMBO_KILL_INCREASE, e => statisticData.maxComboKill = Math.Max(statisticData.maxComboKill, e.Int)),
        (UnitEvent.TREAT_UNIT, e => Add(statisticData.totalTreatValueEachGirl, e.triggerUnit, e.HP)),
        (UnitEvent.KILL_UNIT, CountKill),
        (UnitEvent.GET_ATTACK, CountHurt),
        (UnitEvent.CREATE_DAMAGE, CountDamage),
        (UnitEvent.CREATE_REAL_HURT, CountBossDamage),
    ];

    /// <summary>
    /// Must run before the pilots are handed over: until then no pilot has a place, and what is
    /// counted per pilot would be dropped. The order of the array is the order of every counter
    /// array, so it must not change afterwards.
    /// </summary>
    public void Init(GirlCreation[] girlCreations)
    {
        this.girlCreations = girlCreations;
        statisticData = new BattleStatisticData(Array.ConvertAll(girlCreations, creation => creation.girlID));
        // Heard from the battle and not from a pilot, so Clear leaves it in place and switches are
        // counted across groups.
        Battle.instance.eventDispatcher.AddListener(UnitEvent.SWITCH_ROLE, CountSwitch);
    }

    /// <summary>Listens to a group of pilots in place of the last. The counters go on.</summary>
    public void Init(IEnumerable<PlayerUnit> players)
    {
        // Without this, a pilot who is in both groups would be heard twice and her figures
        // doubled.
        Clear();
        this.players.AddRange(players);
        foreach (var pilot in this.players)
        {
            foreach (var (name, handler) in Handlers)
                pilot.eventDispatcher.AddListener(name, handler);
            // Stands outside Handlers because its handler takes two arguments instead of a
            // UnitEvent. Clear has to name it separately too.
            pilot.eventDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, CountBullet);
        }
    }

    /// <summary>
    /// Counters and line-up stay, but the pilots are forgotten: GetEndLifeRatioArray gives 0 for
    /// everyone until a new group is handed over.
    /// </summary>
    public void Clear()
    {
        foreach (var pilot in players)
        {
            foreach (var (name, handler) in Handlers)
                pilot.eventDispatcher.RemoveListener(name, handler);
            pilot.eventDispatcher.RemoveListener(UnitEquipEvent.CREATE_BULLET, CountBullet);
        }

        players.Clear();
    }

    public void Stop()
    {
        // Reads the figures as they stand at this moment, so life at the end is judged from the
        // pilots still on the field.
        mission.CheckCondition();
        for (var i = 0; i < girlCreations.Length; i++)
            ReportWeapon(i);
        // Set only by RecordBossHp, so other battles log nothing about a boss.
        if (statisticData.aTBossData.startHP is not null)
            statisticData.aTBossData.LogDataInfo();
        Result = Summary();
    }

    /// <summary>
    /// The first value caps the damage recorded for each monster id. With 500 left, two hits of 300
    /// are recorded as 500 and not 600.
    /// </summary>
    public void RecordBossHp(int curHp, int totalHP) =>
        (statisticData.aTBossData.startHP, statisticData.aTBossData.totalHP) = (curHp, totalHP);

    public float GetTime() => statisticData.time;

    public int GetKillEnemyNumber() => statisticData.killedEnemies;

    public int GetSkillCastTimes() => statisticData.skilCastTimes;

    public int GetDeathTimes() => statisticData.deathNumber;

    public int GetRoleSwitchTimes() => statisticData.switchTime;

    public int GetComboTime() => statisticData.maxCombo;

    public int GetComboKillNum() => statisticData.maxComboKill;

    public int[] GetMaximumDamages() => [.. statisticData.maximumDamages];

    /// <summary>What a pilot has done so far; nothing for anybody else.</summary>
    public int DamageBy(BaseUnit unit) => PlaceOf(unit) is >= 0 and var place ? statisticData.totalDamagesEachGirl[place] : 0;

    public int[] GetTotalDamagesOfEachGirl() => [.. statisticData.totalDamagesEachGirl];

    public int[] GetTotalHurtValueOfEachGirl() => [.. statisticData.totalHurtValueEachGirl];

    public int[] GettotalTreatValueEachGirl() => [.. statisticData.totalTreatValueEachGirl];

    /// <summary>
    /// Hands out the live dictionary, unlike the array getters, which copy. A caller who keeps it
    /// sees later hits.
    /// </summary>
    public Dictionary<int, int> GetDamageToBossDic() => statisticData.aTBossData.damageToBossByID;

    public int GetDamageCreated() => statisticData.damageCreated;

    public int GetDamageCreatedToEnemy() => statisticData.damageCreatedToEnemy;

    public int GetDamageToBoss() => statisticData.damageCreatedToBoss;

    /// <summary>
    /// Adds up shares of each boss's full life and cuts off the fraction, so 12.9 gives 12. With
    /// several bosses it can pass 100.
    /// </summary>
    public int GetDamagePercentToBoss() => (int)statisticData.damageHpPercentCreateToBoss;

    public int GetSumOfKilledEnemyLife() => statisticData.lifeOfKilledEnemies;

    public int GetCurrentHP() => Battle.CurrentPlayer?.HPData.HP ?? 0;

    public IStarCondition[] GetConditionResults() => mission.GetConditionResults();

    /// <summary>
    /// Asks the line-up, so a pilot who has not entered the field counts as well.
    /// </summary>
    public bool ContainsRole(int roleType) => statisticData.roleIds.Contains(roleType);

    /// <summary>The least life that a pilot has had, in percent.</summary>
    public float GetEverLifeRatio() => statisticData.minHPRatio;

    /// <summary>The life of the pilot under control, in percent.</summary>
    public float GetEndLifeRatio() => PercentOf(Battle.CurrentPlayer);

    /// <summary>The life of each pilot in percent; 0 for a pilot who is not on the field.</summary>
    public float[] GetEndLifeRatioArray() =>
        Array.ConvertAll(girlCreations, creation => PercentOf(players.Find(pilot => pilot.girlCreation == creation)));

    protected override void OnStep()
    {
        // Time stands still while there is no level controller, while the level is paused or not
        // running, and once it is over.
        if (Battle.instance.levelController is not { IsLevelRunningAndNoTimePaused: true, IsOver: false })
            return;
        statisticData.time += Clock.Delta;
        if (!Battle.IsAutoFight)
            statisticData.steeredTime += Clock.Delta;
    }

    private BattleStatisticResult Summary() => new()
    {
        Time = GetTime(),
        EnemyKilledNum = GetKillEnemyNumber(),
        SkillCastTimes = GetSkillCastTimes(),
        MaximumDamages = GetMaximumDamages(),
        TotalDamagesByGirl = GetTotalDamagesOfEachGirl(),
        TotalHurtValueByGirl = GetTotalHurtValueOfEachGirl(),
        TotalTreatValueEachGirl = GettotalTreatValueEachGirl(),
        TotalDamageDicToBossByMonsterID = new(GetDamageToBossDic()),
    };

    /// <summary>
    /// Turns a fraction into percent, 0.25 into 25, and gives 0 for a missing unit.
    /// </summary>
    private static float PercentOf(BaseUnit? unit) => (unit?.HPData.HpRatio ?? 0) * 100;

    /// <summary>
    /// False when the event names no other unit, so handlers that pass this test may use e.unit
    /// without a check.
    /// </summary>
    private static bool IsAcrossSides(UnitEvent e) =>
        e.unit is { } other && other.propertys.groupType != e.triggerUnit!.propertys.groupType;

    /// <summary>
    /// The index into the counter arrays, or -1 for null, for a unit that is no pilot and for a
    /// pilot outside the line-up.
    /// </summary>
    private int PlaceOf(BaseUnit? unit) => unit is PlayerUnit pilot ? Array.IndexOf(girlCreations, pilot.girlCreation) : -1;

    private void Add(int[] counters, BaseUnit? pilot, int amount)
    {
        if (PlaceOf(pilot) is >= 0 and var place)
            counters[place] += amount;
    }

    // Taking control of the first pilot does not count as a switch.
    private void CountSwitch(PlayerUnit pilot) =>
        statisticData.switchTime += Battle.instance.levelController.levelStatus == LevelStatus.Running ? 1 : 0;

    private void CountBullet(BulletCreator creator, BaseBullet bullet)
    {
        // Bullets from other sources, or with no source data, are left out.
        if (bullet.info.bulletSourceData?.sourceType == SourceType.Weapon)
            Add(statisticData.totalWeaponBulletNumEachGirl, bullet.info.owner, 1);
    }

    private void CountKill(UnitEvent e)
    {
        if (!IsAcrossSides(e))
            return;
        statisticData.killedEnemies++;
        statisticData.lifeOfKilledEnemies += e.unit!.HPData.MaxHP;
        // A victim that is no MonsterUnit is counted under id 0.
        statisticData.AddKillNum((e.unit as MonsterUnit)?.monsterID ?? 0);
    }

    private void CountHurt(UnitEvent e)
    {
        statisticData.hurtTimes++;
        // One minimum for all pilots together, taken from the life she has when the event arrives.
        // It starts at 100, so it stays there if nobody is hurt.
        statisticData.minHPRatio = MathF.Min(statisticData.minHPRatio, PercentOf(e.triggerUnit));
        statisticData.minHP = MathF.Min(statisticData.minHP, e.triggerUnit!.HPData.HP);
        Add(statisticData.totalHurtValueEachGirl, e.triggerUnit, e.hurtValue);
    }

    /// <summary>
    /// Narrows step by step: all damage, then damage to another side, then damage to the boss
    /// group. A hit without a target on another side still counts for the pilot's total and her
    /// hardest hit.
    /// </summary>
    private void CountDamage(UnitEvent e)
    {
        var (data, damage) = (statisticData, e.hurtValue);
        data.damageCreated += damage;
        Add(data.totalDamagesEachGirl, e.triggerUnit, damage);
        if (PlaceOf(e.triggerUnit) is >= 0 and var place)
            data.maximumDamages[place] = Math.Max(data.maximumDamages[place], damage);
        if (!IsAcrossSides(e))
            return;
        data.damageCreatedToEnemy += damage;
        if (e.unit!.propertys.groupType != UnitGroupType.Boss)
            return;
        data.damageCreatedToBoss += damage;
        // A hit of 50 on a boss with 2000 life adds 2.5. The float factor comes first, so that the
        // division keeps its fraction.
        data.damageHpPercentCreateToBoss += 100f * damage / e.unit.HPData.MaxHP;
    }

    /// <summary>
    /// Fed by another event than CountDamage, and tells a boss by its monster row instead of its
    /// group. The totals here and in damageCreatedToBoss can therefore differ.
    /// </summary>
    private void CountBossDamage(UnitEvent e)
    {
        if (e.unit is MonsterUnit { monsterData.MonsterType: MonsterType.BOSS } boss)
            statisticData.aTBossData.Add(boss.monsterID, e.hurtValue);
    }

    /// <summary>
    /// Both quotients are guarded, so a pilot who never fired or a battle without time shows 0. The
    /// cast keeps the fraction: 5 damage from 2 bullets gives 2.5.
    /// </summary>
    private void ReportWeapon(int place)
    {
        var time = statisticData.time;
        var damage = statisticData.totalDamagesEachGirl[place];
        var bullets = statisticData.totalWeaponBulletNumEachGirl[place];
        Game.Log(
            $"""
            ================角色{girlCreations[place].girlData.Name}武器输出数据=============
                用时：{time}
                总伤害：{damage}
                DPS：{(time > 0 ? damage / time : 0)}
                子弹数：{bullets}
                单子弹伤害：{(bullets > 0 ? (float)damage / bullets : 0)}
            """,
            ReportColor);
    }
}
