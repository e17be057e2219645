namespace Tideward.Battles.Flow;

// Makes monsters, for waves and for skills alike.
public sealed partial class UnitManager
{
    /// <summary>
    /// <paramref name="success"/> gets the monster once it is registered, or null when its rows or model are missing.
    /// </summary>
    public void LoadMonster(
        ChuguaiData.Monsters.BornPoint bornPoint, string? singleAI, Vector3 position, UnitProperty propertys,
        StartMovieData? startMovieData, Action<MonsterUnit?>? success, Camp camp) =>
        LoadMonsterObject(bornPoint.monsterID, singleAI, position, camp, propertys, startMovieData, monster =>
        {
            if (monster is null)
            {
                success?.Invoke(null);
                return;
            }

            monster.bornPoint = bornPoint;
            monster.Reset(() => Register(monster, success));
        });

    public void LoadMonsterObject(
        int id, string? singleAI, Vector3 position, Camp camp, UnitProperty propertys, StartMovieData? startMovieData,
        Action<MonsterUnit?> success)
    {
        if (DatasManager.Get<MonsterData>(id) is not { } row
            || DatasManager.Get<MonsterModelData>(row.ModelID) is not { } model
            || Game.Load<Template>(model.prefab)?.Spawn(Node) is not { } node)
        {
            success(null);
            return;
        }

        if (node.GetBelow<Skeleton>() is null)
        {
            Log.Error($"The template \"{model.prefab}\" of the monster {id} has no skeleton.");
            node.Destroy();
            success(null);
            return;
        }

        var monster = node.GetOrAdd<MonsterUnit>();
        monster.DefaultCamp = camp;
        monster.monsterEquipManager.SetMonsterData(row, singleAI, propertys, startMovieData ?? new());
        monster.moveManager.Position = position;
        monster.moveManager.UpdateTransformPosition();
        success(monster);
    }

    private void Register(MonsterUnit monster, Action<MonsterUnit?>? success)
    {
        AddUnitToGroup(monster);
        Listen(monster);
        success?.Invoke(monster);
        BattleEvent.Send(eventDispatcher, BattleEvent.CREATE_MONSTER, monster);
        BattleEvent.Send(Battle.instance.eventDispatcher, BattleEvent.CREATE_MONSTER, monster);
        if (monster.monsterData.MonsterType == MonsterType.BOSS)
        {
            bosses.Add(monster);
            AptitudeTest.ResetMonsterBossHpData(monster);
            Battle.instance.battleUI.CreateBossHP(monster);
        }

        sceneBuffs.AddSceneBuffsToUnit(monster, IsPlayer(monster));
    }
}
