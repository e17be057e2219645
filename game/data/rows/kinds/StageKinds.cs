namespace Tideward.Data;

/// <summary>What a stage leads to besides its battles.</summary>
public enum SceneFunctionType
{
    None,
    LinkedDungeon = 8,
}

/// <summary>What the player needs in order to take a stage.</summary>
public enum GetLimitType
{
    None,
    Bounty,
    AttackLevel,
    DefenceLevel,
    ProtectLevel,
    LeaderLevel,
    AllLevels,
    PlayerLevel,
    TotalPower,
    OpenTime,
}

/// <summary>What earns one of a stage's stars.</summary>
public enum StarRequestType
{
    None,
    BattleWin,
    DeathCount,
    TimeLimit,
    MinimumEndurance,
    CarryPilot,
    CarryProfession,
}

/// <summary>Whether a battle's strength follows the stage's level.</summary>
public enum BattleValueType
{
    None,
    Fixed,
    ByLevel,
}
