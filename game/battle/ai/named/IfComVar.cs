namespace Tideward.Battles.AI;

/// <summary>Like <see cref="IfVar"/>, but a wrong name keeps its tree from starting.</summary>
public sealed class IfComVar : ConditionTask
{
    public string comName = "";
    public string varName = "";
    public bool invert;

    private NamedMember member;

    protected override void OnWake()
    {
        if (comName.Length == 0 || varName.Length == 0)
            throw new InvalidOperationException("未设置 " + (comName.Length == 0 ? nameof(comName) : nameof(varName)));
        var mono = NamedMember.FindOwner(Node, comName) ?? throw new MissingMemberException("找不到组件：" + comName);
        member = NamedMember.Find(mono, varName, NamedMember.Values) ?? throw new MissingMemberException("找不到 " + varName);
    }

    protected override bool Holds() => (bool)member.Value! != invert;
}
