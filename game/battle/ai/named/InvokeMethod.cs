namespace Tideward.Battles.AI;

/// <summary>Calls an operation of a component.</summary>
public sealed class InvokeMethod : TreeTask
{
    /// <summary>The class of the component.</summary>
    public string target = nameof(AIUnitAction);

    public string name = "";

    private NamedMember member = null!;

    protected override void OnWake() => member = NamedMember.Find(Node, target, name);

    protected override TreeStatus OnTick()
    {
        member.Invoke();
        return TreeStatus.Success;
    }
}
