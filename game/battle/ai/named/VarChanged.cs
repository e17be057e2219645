namespace Tideward.Battles.AI;

/// <summary>Holds when a value of a component is not what it was the last time; also the first time.</summary>
public sealed class VarChanged : ConditionTask
{
    /// <summary>The class of the component.</summary>
    public string target = nameof(AIUnitAction);

    public string name = "";

    private NamedMember member = null!;
    private object? oldValue;

    protected override void OnWake() => member = NamedMember.Find(Node, target, name);

    protected override bool Holds()
    {
        var before = oldValue;
        oldValue = member.Value;
        return !Equals(before, oldValue);
    }
}
