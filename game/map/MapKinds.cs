namespace Tideward.Map;

/// <summary>What walks on a map. Everything from <see cref="Enemy"/> on is against the player.</summary>
public enum NavAgentType
{
    None = -1,
    Player = 0,
    Escort = 1,
    Enemy = 100,
    Boss = 101,

    /// <summary>Blows up when it is touched, and brings no battle.</summary>
    Enemy102 = 102,
}

/// <summary>What the end of a piece means for the map.</summary>
public enum NavOutcomeType
{
    /// <summary>Nothing, and the map does not wait for it.</summary>
    Invalid = -1,

    /// <summary>The map is won once none is left or still to come.</summary>
    Default = 0,
    Win = 1,
    Lose = 2,
    WinAfterAll = 3,
    LoseAfterAll = 4,

    /// <summary>Nothing, but it delays <see cref="Default"/>.</summary>
    AfterAll = 5,
}

/// <summary>The side that a post belongs to, even while the other side holds it.</summary>
public enum Ascription
{
    None = 0,
    Player = 1,
    Enemy = 2,
}

/// <summary>What sets off an event of a map.</summary>
public enum NavEventTriggerCondition
{
    InitialStart = 0,

    /// <summary>Something stands on it.</summary>
    Collision = 1,
    Time = 2,

    /// <summary>Only another event.</summary>
    Passive = 3,
    EncounterMonster = 4,
    SingleBattleWin = 5,
    SingleBattleLoss = 6,
    MonsterAppears = 7,
    MonsterBecomesVisible = 8,
    StrongHoldOn = 9,
    StrongHoldOff = 10,
    BeforeEnd = 11,
}

public enum NavEventOpertion
{
    On = 0,
    Off = 1,
    Restart = 2,
    Disable = 3,
    Enable = 4,
}

/// <summary>The state of a map. Most things on it only act while it is running.</summary>
public enum MapPeriod
{
    Deployment = 0,
    Running = 1,

    /// <summary>A battle is about to begin.</summary>
    Battle = 2,

    /// <summary>The player looks at the map from the readiness page.</summary>
    View = 3,
    Ended = 4,
}
