namespace Tideward.Battles.AI;

/// <summary>Compares the unit's hit points. With a key it holds only once in the unit's life.</summary>
public sealed class HPConditional : UnitConditional
{
    public CompareType compareType;
    public Shared<int> HP = 200;
    public Shared<string> duplicateKey = "";

    protected override bool Holds() =>
        AIBehaviorTools.CompareNumber(unit.HP, compareType, HP.Value) && unit.AddConditionalFlag(duplicateKey.Value);
}

/// <summary>Compares the share of its hit points that the unit has left. With a key it holds only once in its life.</summary>
public sealed class HPRatioConditional : UnitConditional
{
    public CompareType compareType;
    public Shared<float> ratio = 0.5f;
    public Shared<string> duplicateKey = "";

    protected override bool Holds() =>
        AIBehaviorTools.CompareNumber(unit.HPRatio, compareType, ratio.Value) && unit.AddConditionalFlag(duplicateKey.Value);
}
