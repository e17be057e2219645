namespace Tideward.Battles.Units;

/// <summary>Traps and obstacles stand on the field without counting as fighters.</summary>
public enum UnitModelType
{
    Normal,
    Trap,
    Obstacle,
}

/// <summary>The size class of a unit's body.</summary>
public enum UnitSizeType
{
    Large,
    Medium,
    Small,
}

/// <summary>What a unit is in a battle.</summary>
public enum UnitType
{
    Player,
    Minion,
    Elite,
    Boss,
}

/// <summary>Decides the sparks and the sound of a hit.</summary>
public enum MaterialType
{
    Steel,
    Flesh,
}

/// <summary>The group that a unit is counted in.</summary>
public enum UnitGroupType
{
    Red,
    Blue,
    PVP,
    Guild,
    Boss,
}

/// <summary>The kind of bar that shows a monster's life.</summary>
public enum HPBarType
{
    Minion,
    BOSS,
}

/// <summary>A pilot's place in her squad.</summary>
public enum UnitPlaceType
{
    None = -1,
    Main,
    Second,
    Third,
    Fourth,
}
