namespace Tideward.Battles.AI;

/// <summary>Calls an operation of a component.</summary>
public sealed class InvokeMethod : TreeTask
{
    /// <summary>The class of the component.</summary>
    public string target = nameof(AIUnitAction);

    public string name = "";

    private readonly MemberLookup member = MemberLookup.ForOperation();

    protected override TreeStatus OnTick()
    {
        if (member.Find(Node, target, name) is not { } operation)
            return TreeStatus.Failure;
        operation.Invoke();
        return TreeStatus.Success;
    }
}
