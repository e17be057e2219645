namespace Tideward.Battles.AI;

/// <summary>Holds while a switch of a component is on.</summary>
public sealed class IfVar : ConditionTask
{
    /// <summary>The class of the component.</summary>
    public string target = nameof(AIUnitAction);

    public string name = "";
    public bool invert;

    private NamedMember member = null!;

    protected override void OnWake() => member = NamedMember.Find(Node, target, name);

    protected override bool Holds() => member.IsTrue != invert;
}
