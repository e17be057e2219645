namespace Tideward.Battles.ActionTree;

/// <summary>
/// Summons a monster to the unit's side, and waits until it is there. Fails when the unit cannot have any more summons.
/// </summary>
public sealed class CreateMonsterForUnit : UnitAction
{
    [RefersTo(typeof(MonsterData))]
    public int monsterID;

    /// <summary>Where it appears.</summary>
    public BattleTargetType targetType = BattleTargetType.Caster;

    /// <summary>Its x is mirrored with the facing of the unit that stands there.</summary>
    public Float3 offset;

    /// <summary>Unless it is told left or right, the monster faces as its summoner does.</summary>
    public BornFacing direction;

    /// <summary>Seconds; 0 is for good.</summary>
    public float lifeTime;
    public bool ignoreSummonNumLimit;

    /// <summary>At the limit, the oldest summon of the same kind makes room.</summary>
    public bool removeOneOldSummon;

    /// <summary>The second form of a boss: it takes the unit's place in the stage's goals, and what that would drop.</summary>
    public bool replaceSelf;

    /// <summary>Clears away the corpses of its kind.</summary>
    public bool removeSameCorpse;

    public override void OnStart()
    {
        status = ActionStatus.Failure;
        var summoner = actionData.Target;
        var isFull = !ignoreSummonNumLimit && summoner.SummonManager.IsOverLimit;
        if ((isFull && !removeOneOldSummon) || Battle.instance.levelController.GetMonsterGongshi(monsterID) is not { } properties)
            return;
        if (isFull)
            summoner.SummonManager.RemoveOldestSummon(monsterID);

        status = ActionStatus.Running;
        foreach (var shares in actionData.summonsPropertyRatioList)
            SummonHeritage.Pass(summoner, properties, monsterID, shares);
        var place = actionData.GetTarget(targetType) ?? summoner;
        var position = Battle.LimitPositionInScene(actionData.GetTargetPosition(targetType) + Mirrored(offset, place));

        // Whoever is called to the side of somebody at the field's edge would stand beyond it, and leap back at the first step.
        if (((Vector3)offset).Z != 0 && Walkable.Nearest(position) is { } ground)
            position = ground with { Y = position.Y };
        var point = new ChuguaiData.Monsters.BornPoint
        {
            monsterID = monsterID,
            camp = summoner.camp,
            FaceDirection = direction != BornFacing.FacePlayer ? direction
                : summoner.Direction == FaceDirectionType.Left ? BornFacing.Left : BornFacing.Right,
        };
        summoner.SummonManager.creatingNumber++;
        Battle.instance.unitManager.LoadMonster(point, null, position, properties, point.startMovieData, Arrive, summoner.camp);
    }

    public override ActionStatus OnUpdate() => status;

    public override string ToString() => $"创建怪物:{monsterID}";

    private void Arrive(MonsterUnit? monster)
    {
        var summoner = actionData.Target;
        summoner.SummonManager.creatingNumber--;
        status = monster is null ? ActionStatus.Failure : ActionStatus.Success;
        if (monster is null)
            return;

        monster.SetLifeTime(lifeTime, summoner);
        monster.Show();
        if (replaceSelf && summoner is MonsterUnit replaced)
            Battle.instance.unitManager.ReplaceMonster(replaced, monster);
        if (removeSameCorpse)
            Battle.instance.unitManager.RemoveCorpse(monsterID);
    }
}

/// <summary>Kills all summons of the unit.</summary>
public sealed class RemoveAllSummons : UnitAction
{
    public override void OnStart()
    {
        status = ActionStatus.Success;
        actionData.Target.SummonManager.RemoveAllSummons();
    }

    public override string ToString() => "移除所有召唤单位";
}

/// <summary>Shows the unit, with its entrance if it has one.</summary>
public sealed class UnitActive : UnitAction
{
    public override void OnStart() => actionData.Target.Show();
}
