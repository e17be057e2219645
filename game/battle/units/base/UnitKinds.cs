namespace Tideward.Battles.Units;

/// <summary>Traps and obstacles stand on the field without counting as fighters.</summary>
public enum UnitModelType
{
    Normal,
    Trap,
    Obstacle,
}

public enum UnitSizeType
{
    Large,
    Medium,
    Small,
}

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

public enum UnitGroupType
{
    Red,
    Blue,
    PVP,
    Guild,
    Boss,
}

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
