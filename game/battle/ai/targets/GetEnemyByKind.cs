namespace Tideward.Battles.AI;

/// <summary>Chooses the first opponent of some kind.</summary>
public abstract class GetEnemyByKind : TargetFind
{
    protected abstract bool Fits(BaseUnit candidate);

    protected override BaseUnit? FindTarget()
    {
        foreach (var candidate in GetOpponents())
        {
            if (Fits(candidate))
                return candidate;
        }

        return null;
    }
}

/// <summary>Chooses a monster of one of these ranks.</summary>
public sealed class GetEnemyByMonsterType : GetEnemyByKind
{
    public List<MonsterType> 怪物类型组 = [MonsterType.BOSS];

    protected override bool Fits(BaseUnit candidate) =>
        candidate is MonsterUnit { monsterData: { } row } && 怪物类型组.Contains(row.MonsterType);
}

/// <summary>Chooses an enemy who carries one of these kinds of weapon.</summary>
public sealed class GetEnemyByWeapon : GetEnemyByKind
{
    public List<EquipSubType> 目标武器类型组 = [EquipSubType.SniperWeapon];

    protected override bool Fits(BaseUnit candidate)
    {
        foreach (var part in candidate.equipManager.equips)
        {
            if (part.equipInfo?.widgetData is { } piece && 目标武器类型组.Contains(piece.EquipSubType))
                return true;
        }

        return false;
    }
}

/// <summary>Chooses an enemy who fights in one of these rows.</summary>
public sealed class GetEnemyByWeaponRange : GetEnemyByKind
{
    public List<DistanceType> 目标位置类型组 = [DistanceType.Back];

    protected override bool Fits(BaseUnit candidate) =>
        目标位置类型组.Contains(TargetTraits.RowOf(candidate) ?? DistanceType.Front);
}
