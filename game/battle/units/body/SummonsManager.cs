namespace Tideward.Battles.Units;

/// <summary>The units that one unit has summoned. They outlive their summoner.</summary>
public sealed class SummonsManager : IComponent
{
    private const string LevelProperty = "等级系数";

    /// <summary>Summons that were requested and have not appeared yet.</summary>
    public int creatingNumber;

    private BaseUnit unit = null!;

    /// <summary>Oldest first.</summary>
    public List<BaseUnit> Summons { get; } = [];

    public int CurrentSummonsNumber => Summons.Count + creatingNumber;

    /// <summary>0 for no limit.</summary>
    public int MaxNumber => unit.propertys.battleProperty.SummonsMaxNumber;

    public bool IsOverLimit => MaxNumber != 0 && CurrentSummonsNumber >= MaxNumber;

    public void Init(BaseUnit owner) => unit = owner;

    public void AddSummon(BaseUnit summon)
    {
        Summons.Add(summon);
        SetSummonLevel(unit.propertys.battleProperty.SummonsLevel);
    }

    /// <summary>Forgets the summon without killing it.</summary>
    public void Remove(BaseUnit summon) => Summons.Remove(summon);

    /// <summary>Kills the oldest summon of that kind; with 0, of any kind.</summary>
    public void RemoveOldestSummon(int monsterID = 0)
    {
        if (Summons.Find(summon => monsterID == 0 || (summon as MonsterUnit)?.monsterID == monsterID) is not { } oldest)
            return;
        Summons.Remove(oldest);
        oldest.Die(null, true);
    }

    public void RemoveAllSummons()
    {
        while (Summons.Count > 0)
            RemoveOldestSummon();
    }

    public void SetSummonLevel(float value)
    {
        foreach (var summon in Summons)
            summon.propertys.battleProperty.Propertys.Props[LevelProperty] = value;
    }
}
