namespace Tideward.Data;

/// <summary>An enemy's rank.</summary>
public enum MonsterType
{
    None,
    Fodder,
    Normal,
    Elite,
    BOSS,
    Special,
}

/// <summary>Whether a buff helps or hinders its holder.</summary>
public enum BuffEffectType
{
    None,
    Harmful,
    Beneficial,
    Control,
}

/// <summary>What ends a buff before its time is up.</summary>
public enum BuffEndType
{
    None,
    HitCount,
    HurtCount,
    SpecifiedBuffEnd,
    HitDelayEnd,
    StateRemoved,
    OverlayNumber,
}

/// <summary>The unit whose property scales a buff: the caster (Self) or the holder (Target).</summary>
public enum BuffPropertySource
{
    None,
    Self,
    Target,
}

/// <summary>What a second copy of a running buff does: nothing, restart its time, or add a stack.</summary>
public enum SameBuffType
{
    Invalid,
    Reset,
    Stack,
}

/// <summary>How a bullet travels and hits.</summary>
public enum BulletType
{
    Gun,
    Laser,
    Cannonball,
    Bomb,
    Melee,
    Sustained,
}

/// <summary>Whether a bullet hurts one unit or all that it covers.</summary>
public enum BulletAttackType
{
    Single,
    Group,
}

/// <summary>The moments at which a bullet may shake the screen.</summary>
public enum BulletEventType
{
    Create,
    HitEnemy,
    HitGround,
    Dead,
}

/// <summary>What a bullet or an effect comes from. In a filter, All lets everything through.</summary>
public enum SourceType
{
    None,
    Bag,
    Leg,
    Driver,
    Weapon,
    Item,
    Suit,
    Skill,
    Buff,
    Other,
    All,
}

/// <summary>Which way a unit faces; the number is the sign along x.</summary>
public enum FaceDirectionType
{
    Left = -1,
    None = 0,
    Right = 1,
}
