namespace Tideward.Battles.ActionTree;

/// <summary>
/// Summons a monster to the unit's side, and waits until it is there. It fails when the unit has summons enough.
/// </summary>
public sealed class CreateMonsterForUnit : UnitAction
{
    [RefersTo(typeof(MonsterData))]
    public int monsterID;

    /// <summary>Where it appears.</summary>
    public BattleTargetType targetType = BattleTargetType.Caster;

    /// <summary>Its x is mirrored with the summoner's facing, which the monster shares.</summary>
    public Float3 offset;

    /// <summary>Seconds; 0 is for good.</summary>
    public float lifeTime;
    public bool ignoreSummonNumLimit;

    /// <summary>At the limit, the oldest summon of the same kind makes room.</summary>
    public bool removeOneOldSummon;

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
        var position = Battle.LimitPositionInScene(actionData.GetTargetPosition(targetType) + Mirrored(offset, summoner));
        var point = new ChuguaiData.Monsters.BornPoint
        {
            monsterID = monsterID,
            camp = summoner.camp,
            FaceDirection = summoner.Direction == FaceDirectionType.Left ? BornFacing.Left : BornFacing.Right,
        };
        summoner.SummonManager.creatingNumber++;
        Battle.instance.unitManager.LoadMonster(point, null, position, properties, point.startMovieData, Arrive, summoner.camp);
    }

    public override ActionStatus OnUpdate() => status;

    public override string ToString() => $"创建怪物:{monsterID}";

    private void Arrive(MonsterUnit? monster)
    {
        actionData.Target.SummonManager.creatingNumber--;
        monster?.SetLifeTime(lifeTime, actionData.Target);
        monster?.Show();
        status = monster is null ? ActionStatus.Failure : ActionStatus.Success;
    }
}
