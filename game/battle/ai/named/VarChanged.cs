namespace Tideward.Battles.AI;

/// <summary>Holds when a value of a component is not what it was the last time; also the first time.</summary>
public sealed class VarChanged : ShowVar
{
    protected override bool Holds()
    {
        var oldValue = value;
        return base.Holds() && !Equals(oldValue, value);
    }
}
