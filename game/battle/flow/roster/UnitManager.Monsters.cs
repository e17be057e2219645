namespace Tideward.Battles.Flow;

// Makes monsters, for waves and for skills alike.
public sealed partial class UnitManager
{
    /// <summary>
    /// <paramref name="success"/> gets the monster once it is registered, or null when its rows or model are missing.
    /// </summary>
    public void LoadMonster(
        ChuguaiData.Monsters.BornPoint bornPoint, string? singleAI, Vector3 position, UnitProperty propertys,
        StartMovieData? startMovieData, Action<MonsterUnit?>? success, Camp camp = Camp.Evil)
    {
        if (LoadMonsterObject(bornPoint.monsterID, singleAI, position, camp, propertys, startMovieData) is { } monster)
            monster.BeBorn(bornPoint, success);
        else
            success?.Invoke(null);
    }

    /// <summary>A monster that stands in its place and has not begun to live.</summary>
    public MonsterUnit? LoadMonsterObject(
        int id, string? singleAI, Vector3 position, Camp camp, UnitProperty propertys, StartMovieData? startMovieData)
    {
        if (BuildMonster(id, singleAI) is not { } monster)
            return null;
        monster.DefaultCamp = camp;
        monster.monsterEquipManager.SetMonsterData(propertys, startMovieData);
        monster.moveManager.Position = position;
        monster.moveManager.UpdateTransformPosition();
        return monster;
    }

    /// <summary>A fallen monster that stands up again is an enemy as before.</summary>
    internal void TakeBack(MonsterUnit monster)
    {
        corpses.Remove(monster);
        StopListening(monster);
        Listen(monster);
        if (monster.UnitModelType == UnitModelType.Normal)
            ReAddUnit(monster);
    }

    internal void Register(MonsterUnit monster, Action<MonsterUnit?>? success)
    {
        AddUnitToGroup(monster);
        Listen(monster);
        success?.Invoke(monster);
        BattleEvent.Send(eventDispatcher, BattleEvent.CREATE_MONSTER, monster);
        BattleEvent.Send(Battle.instance.eventDispatcher, BattleEvent.CREATE_MONSTER, monster);
        if (monster.monsterData.MonsterType == MonsterType.BOSS)
        {
            bosses.Add(monster);
            Battle.instance.sortie.Meet(monster);
            Battle.instance.battleUI.CreateBossHP(monster);
        }

        sceneBuffs.AddSceneBuffsToUnit(monster, IsPlayer(monster));
    }

    /// <summary>Null when its rows or its model are missing, which is logged.</summary>
    private MonsterUnit? BuildMonster(int id, string? singleAI)
    {
        if (DatasManager.Get<MonsterData>(id) is not { } row
            || DatasManager.Get<MonsterModelData>(row.ModelID) is not { } model
            || Game.Load<Template>(model.prefab) is not { } template)
        {
            return null;
        }

        if (template.Has<Skeleton>())
            return template.Spawn(Node).GetOrAdd<MonsterUnit>().Build(row, singleAI);
        Log.Error($"The template \"{model.prefab}\" of the monster {id} has no skeleton.");
        return null;
    }
}
