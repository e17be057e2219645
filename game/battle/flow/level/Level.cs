namespace Tideward.Battles.Flow;

/// <summary>A kind of level: it says how strong a monster of a row is here.</summary>
public abstract class Level : Component
{
    public static Level CreatePvpLevelController(LevelController levelController, SceneType sceneType) =>
        levelController.Node.Add<NormalLevel>();

    public abstract UnitProperty GetMonsterGongshi(MonsterData monsterData);
}

/// <summary>Pilots against the monsters of a script.</summary>
public sealed class NormalLevel : Level
{
    public override UnitProperty GetMonsterGongshi(MonsterData monsterData) => new MonsterProperty(monsterData);
}
