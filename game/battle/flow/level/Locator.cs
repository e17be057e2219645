namespace Tideward.Battles.Flow;

/// <summary>A marker of the progress bar. It follows its unit, and stands at its start while there is none.</summary>
public abstract class Locator
{
    public bool IsEnabled { get; set; }
    public float StartX { get; set; }
    public float Min { get; set; }
    public float Max { get; set; }
    public abstract BaseUnit? CurrentUnit { get; }
    public float CurrentX => MathF.Min(MathF.Max(CurrentUnit?.Position.X ?? StartX, Min), Max);

    public void Init(float startX, float min, float max)
    {
        StartX = startX;
        Min = min;
        Max = max;
        IsEnabled = true;
    }
}

/// <summary>The marker of the pilot under control.</summary>
public sealed class PlayerLocator : Locator
{
    public override BaseUnit? CurrentUnit => Battle.CurrentPlayer;
    public int GirlID => Battle.CurrentPlayer?.GirlID ?? 0;
}

/// <summary>The marker of a born point's monster.</summary>
public sealed class MonsterLocator(BornPost? post = null) : Locator
{
    public int index => post?.bornPoint.index ?? -1;
    public int monsterId => post?.bornPoint.monsterID ?? 0;
    public override BaseUnit? CurrentUnit => post?.First;
}
