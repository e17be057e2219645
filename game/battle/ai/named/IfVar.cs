namespace Tideward.Battles.AI;

/// <summary>Holds while a switch of a component is on.</summary>
public sealed class IfVar : ConditionTask
{
    /// <summary>The class of the component.</summary>
    public string target = nameof(AIUnitAction);

    public string name = "";
    public bool invert;

    private readonly MemberLookup member = MemberLookup.ForValue();

    protected override bool Holds()
    {
        if (member.Find(Node, target, name) is not { } found)
            return false;
        if (found.Value is bool isOn)
            return isOn != invert;
        Log.Error(name + " 不是 bool\n");
        return false;
    }
}
