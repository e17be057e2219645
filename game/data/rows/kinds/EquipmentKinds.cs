namespace Tideward.Data;

/// <summary>The slot that a piece goes into.</summary>
public enum EquipType
{
    Weapon,
    Chest,
    Leg,
    Back,
    Accessory,
    None,
}

/// <summary>The part of a unit's body that a piece is in battle.</summary>
public enum EquipPartType
{
    None,
    Body,
    Pilot,
    Arm,
    InArm,
    Bag,
    Leg,
    Armor,
    Pilot2,
    All,
}

/// <summary>The class of a piece within its slot.</summary>
public enum EquipSubType
{
    BulwarkWeapon,
    OneHandWeapon,
    AssaultWeapon,
    RaidWeapon,
    MachineGunWeapon,
    ChargeWeapon,
    SniperWeapon,
    ArtilleryWeapon,
    LauncherWeapon,
    LightDamageChest,
    MediumDamageChest,
    HeavyDamageChest,
    MediumSurvivalChest,
    HeavySurvivalChest,
    LightDamageLeg,
    MediumDamageLeg,
    HeavyDamageLeg,
    MediumSurvivalLeg,
    HeavySurvivalLeg,
    LightDamageBack,
    MediumDamageBack,
    HeavyDamageBack,
    MediumSurvivalBack,
    HeavySurvivalBack,
    SurvivalAccessory,
    DamageAccessory,
    None,
    SpecialAccessory,
}

/// <summary>How heavy a piece is.</summary>
public enum WeightType
{
    None,
    Light,
    Medium,
    Heavy,
}

/// <summary>The row in which a unit fights.</summary>
public enum DistanceType
{
    None,
    Front,
    Middle,
    Back,
}

/// <summary>How a weapon gets its shots back.</summary>
public enum ReloadType
{
    None,
    ChangeMagazine,
    AutoRecover,
}

/// <summary>What a weapon's hit does besides damage.</summary>
public enum InjuryAddEffectType
{
    None,
    LifeSteal,
    KnockBack,
    AddBuff,
}

/// <summary>Whether a suit is anybody's or one pilot's own.</summary>
public enum SuitType
{
    None,
    Normal,
    Exclusive,
}
