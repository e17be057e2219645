namespace Tideward.Battles.Flow;

/// <summary>A kind of level: it says how strong a monster of a row is here, and may bring opponents of its own.</summary>
public abstract class Level : Component
{
    public static Level CreatePvpLevelController(LevelController levelController) =>
        Battle.IsPVPStage ? levelController.Node.Add<PVPLevelKillEnemyPlayer>()
        : Battle.IsCountryWar ? levelController.Node.Add<CountryWarLevelKillEnemyPlayer>()
        : levelController.Node.Add<NormalLevel>();

    public virtual UnitProperty GetMonsterGongshi(MonsterData monsterData) => new MonsterProperty(monsterData);
}

/// <summary>Pilots against the monsters of a script.</summary>
public sealed class NormalLevel : Level;
