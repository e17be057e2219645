using static Tideward.Data.EquipSubType;

namespace Tideward.Data;

/// <summary>What the class of a piece says: how far a weapon reaches, how heavy the rest is, and whom it suits.</summary>
public static class PieceKinds
{
    /// <summary>What goes into a slot.</summary>
    public static EquipType KindOf(WidgetType slot) => slot >= WidgetType.Parts1 ? EquipType.Accessory : (EquipType)slot;

    extension(DataTools)
    {
        public static DistanceType GetDistanceTypeByEquipSubType(EquipSubType kind) => kind switch
        {
            BulwarkWeapon or OneHandWeapon or AssaultWeapon => DistanceType.Front,
            RaidWeapon or MachineGunWeapon or ChargeWeapon or ArtilleryWeapon => DistanceType.Middle,
            SniperWeapon or LauncherWeapon => DistanceType.Back,
            _ => DistanceType.None,
        };

        public static WeightType GetEquipSizeByEquipSubType(EquipSubType kind) => kind switch
        {
            LightDamageChest or LightDamageLeg or LightDamageBack => WeightType.Light,
            MediumDamageChest or MediumSurvivalChest or MediumDamageLeg or MediumSurvivalLeg or MediumDamageBack
                or MediumSurvivalBack => WeightType.Medium,
            HeavyDamageChest or HeavySurvivalChest or HeavyDamageLeg or HeavySurvivalLeg or HeavyDamageBack
                or HeavySurvivalBack => WeightType.Heavy,
            _ => WeightType.None,
        };

        public static DistanceType GetProfessionDistance(ProfessionType profession) => profession switch
        {
            ProfessionType.Guardian or ProfessionType.Fighter => DistanceType.Front,
            ProfessionType.Shooter or ProfessionType.Demolisher => DistanceType.Middle,
            ProfessionType.Sniper or ProfessionType.Bomber => DistanceType.Back,
            _ => DistanceType.None,
        };

        public static ProfessionType GetProfessionTypeByWeaponType(EquipSubType weapon) => weapon switch
        {
            AssaultWeapon or RaidWeapon => ProfessionType.Fighter,
            MachineGunWeapon or ChargeWeapon => ProfessionType.Shooter,
            SniperWeapon => ProfessionType.Sniper,
            ArtilleryWeapon => ProfessionType.Demolisher,
            LauncherWeapon => ProfessionType.Bomber,
            _ => ProfessionType.Guardian,
        };

        /// <summary>
        /// A list's tab: 1 to 3 are weapons by distance and everything else by weight; below 1 lets everything through.
        /// Accessories appear only there.
        /// </summary>
        public static bool SubEquipTypeContrast(int tab, WidgetData piece) =>
            tab < 1 || tab == (piece.EquipType == EquipType.Weapon
            ? (int)piece.DistanceType
            : (int)GetEquipSizeByEquipSubType(piece.EquipSubType));

        /// <summary>The class in which the pilot is at home. Nothing recommends an accessory.</summary>
        public static EquipSubType GetRecommendEquipType(GirlData pilot, EquipType slot) => slot switch
        {
            EquipType.Weapon => pilot.WeaponRecommend,
            EquipType.Chest => pilot.ChestRecommend,
            EquipType.Leg => pilot.LegRecommend,
            EquipType.Back => pilot.BagRecommend,
            _ => EquipSubType.None,
        };
    }
}
