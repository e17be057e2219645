using System.Reflection;

namespace Tideward.Battles.AI;

/// <summary>Finds the member that a task names when it is first needed, and logs what is wrong each time there is none.</summary>
internal sealed class MemberLookup(MemberTypes kinds, string kindName)
{
    private NamedMember? found;

    public static MemberLookup ForValue() => new(NamedMember.Values, "字段");

    public static MemberLookup ForOperation() => new(MemberTypes.Method, "方法");

    public NamedMember? Find(Node node, string target, string name)
    {
        if (found is not null)
            return found;
        if (NamedMember.FindOwner(node, target) is not { } owner)
            Log.Error("未设置 target\n");
        else if (name.Length == 0)
            Log.Error("未设置 name\n");
        else if ((found = NamedMember.Find(owner, name, kinds)) is null)
            Log.Error($"找不到 {name} {kindName}\n");
        return found;
    }
}
