namespace Tideward.Battles.AI;

/// <summary>Reads a value of a component, for whoever is watching the tree. It always holds.</summary>
public class ShowVar : ConditionTask
{
    /// <summary>The class of the component.</summary>
    public string target = nameof(AIUnitAction);

    public string name = "";

    private NamedMember member = null!;

    public object? value { get; private set; }

    public string valueShow => value?.ToString() ?? "null";

    protected override void OnWake() => member = NamedMember.Find(Node, target, name);

    protected override bool Holds()
    {
        value = member.Value;
        return true;
    }
}
