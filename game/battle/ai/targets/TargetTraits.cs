namespace Tideward.Battles.AI;

/// <summary>What finders tell units apart by. Each is null for a unit that has no such thing.</summary>
internal static class TargetTraits
{
    public static EquipSubType? WeaponOf(BaseUnit unit) => MainWeaponOf(unit)?.EquipSubType;

    public static DistanceType? RowOf(BaseUnit unit) =>
        unit is MonsterUnit monster ? monster.monsterModelData?.distanceType : MainWeaponOf(unit)?.DistanceType;

    public static UnitSizeType? SizeOf(BaseUnit unit) => (unit as MonsterUnit)?.monsterModelData?.unitSizeType;

    private static EquipInfo? MainWeaponOf(BaseUnit unit) => (unit as PlayerUnit)?.shootFSM?.equip?.equipInfo;
}
