namespace Tideward.Battles.AI;

/// <summary>Reads a value of a component, for a developer who is watching the tree. It holds if there is such a value.</summary>
public class ShowVar : ConditionTask
{
    /// <summary>The class of the component.</summary>
    public string target = nameof(AIUnitAction);

    public string name = "";

    private readonly MemberLookup member = MemberLookup.ForValue();

    public object? value { get; private set; }

    public string valueShow => value?.ToString() ?? "null";

    protected override bool Holds()
    {
        var found = member.Find(Node, target, name);
        value = found?.Value;
        return found is not null;
    }
}

/// <summary>Holds when a value of a component has changed since the last time, and at the first time.</summary>
public sealed class VarChanged : ShowVar
{
    protected override bool Holds()
    {
        var oldValue = value;
        return base.Holds() && !Equals(oldValue, value);
    }
}
