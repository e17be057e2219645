namespace Tideward.Data;

/// <summary>What a stage map is about. Its row of <see cref="MapTypeData"/> says what wins and what loses it.</summary>
public enum MapType
{
    None = 0,
    TargetDestruction = 1,
    Annihilation = 2,
    StrongHoldCapture = 3,
    TargetPursuit = 4,
    TargetSearch = 5,
    Infiltration = 6,
    Race = 7,
    StrongHoldDefence = 8,
    TargetInterception = 9,
    Survival = 10,
    TargetEscort = 11,
    MechanismPuzzle = 12,
    AttackAndDefence = 13,
    CaptureAllStrongHolds = 14,
    DefendAllStrongHolds = 15,
}

/// <summary>What a map is won by. A scripted end names none, and is always allowed.</summary>
public enum MapWinCondition
{
    None = 0,
    ReachDestination = 1,
    OccupyAll = 2,
    OccupyAny = 3,
    OccupyAllEnemy = 4,
    DefeatTarget = 5,
    DefeatAll = 6,
}

/// <summary>What a map is lost by. A scripted end and the loss of every squad are always allowed.</summary>
public enum MapFailCondition
{
    None = 0,
    DestinationReachedByEnemy = 1,
    AllOccupied = 2,
    AnyOccupied = 3,
    AllOwnOccupied = 4,
    AllDead = 5,
    AIDead = 6,
}

/// <summary>What a map buff does to the piece that carries it.</summary>
public enum NavBuffType
{
    /// <summary>Stops for the first <c>Params[1]</c> of every <c>Params[0]</c> seconds.</summary>
    Paralysis = 0,

    /// <summary>Multiplies the speed by <c>Params[0]</c>, which may slow down as well.</summary>
    SpeedUp = 1,

    /// <summary>Multiplies the strength in battle.</summary>
    Property = 2,
    Invisible = 3,

    /// <summary>Does nothing; slowness is a <see cref="SpeedUp"/> below 1.</summary>
    SlowDown = 4,

    /// <summary>Every <c>Params[0]</c> seconds takes the share <c>Params[1]</c> of a whole life.</summary>
    Bleeding = 5,
}
