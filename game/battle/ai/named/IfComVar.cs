namespace Tideward.Battles.AI;

/// <summary>Holds while a switch of a named component is on; unlike <see cref="IfVar"/> it has no component by default.</summary>
public sealed class IfComVar : ConditionTask
{
    public string comName = "";
    public string varName = "";
    public bool invert;

    private NamedMember member = null!;

    protected override void OnWake() => member = NamedMember.Find(Node, comName, varName);

    protected override bool Holds() => member.IsTrue != invert;
}
