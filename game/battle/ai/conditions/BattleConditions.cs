namespace Tideward.Battles.AI;

/// <summary>Holds while the squad is under that order: 1 engage, 2 gather, 3 avoid.</summary>
public sealed class AITypeConditional : UnitConditional
{
    public Shared<int> type = 0;

    protected override bool Holds() => (int)Battle.instance.unitManager.playerManager.mode == type.Value;
}

/// <summary>Compares the seconds for which the level has run.</summary>
public sealed class GameTimeConditional : UnitConditional
{
    public CompareType compareType;
    public Shared<float> time = 300;

    protected override bool Holds() =>
        Battle.HasInstance && AIBehaviorTools.CompareNumber(AIUnitAction.LevelTime, compareType, time.Value);
}
