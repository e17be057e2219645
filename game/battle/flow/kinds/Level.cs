namespace Tideward.Battles.Flow;

/// <summary>A kind of level: it says how strong a monster of a row is here, and may bring opponents of its own.</summary>
public abstract class Level : Component
{
    private readonly Dictionary<MonsterData, UnitProperty> strengths = [];
    private readonly UnitProperty answer = new(new BasePropSource());

    public static Level CreatePvpLevelController(LevelController levelController) =>
        Battle.IsPVPStage ? levelController.Node.Add<PVPLevelKillEnemyPlayer>()
        : Battle.IsCountryWar ? levelController.Node.Add<CountryWarLevelKillEnemyPlayer>()
        : levelController.Node.Add<NormalLevel>();

    /// <summary>The record is good until the next call: a monster that is made with it copies it.</summary>
    public virtual UnitProperty GetMonsterGongshi(MonsterData monsterData)
    {
        if (!strengths.TryGetValue(monsterData, out var strength))
            strengths[monsterData] = strength = new MonsterProperty(monsterData);
        answer.CopyFrom(strength);
        return answer;
    }
}

/// <summary>Pilots against the monsters of a script.</summary>
public sealed class NormalLevel : Level;
