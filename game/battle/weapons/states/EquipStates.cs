namespace Tideward.Battles.Weapons;

/// <summary>The states of equipment. A piece's state graph names its states after these.</summary>
public enum EquipStates
{
    Enter1,
    Enter2,
    Idle,
    MoveForward,
    MoveBack,
    Run,
    ShootWindUp,
    ShootCharge,
    ShootFire,
    ShootIdle,
    ShootRecover,
    Hurt,
    Dead,
    Misfire,
    LoadMagazine,
    MonsterAttack,
    UnloadMagazine,
    Skill,
    ShootForward,
    ShootBack,
    AttackFace,
    AttackFaceLight,
    AttackFaceHeavy,
}

/// <summary>A state with a fixed length in seconds, however long its animation is.</summary>
public record struct EquipStateLength(EquipStates state, float length);
