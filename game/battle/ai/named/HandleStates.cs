using System.Reflection;

namespace Tideward.Battles.AI;

/// <summary>A component whose states trees switch by the name of an operation.</summary>
public abstract class HandleStates : Component
{
    public void SetState(string name) =>
        (NamedMember.Find(this, name, MemberTypes.Method) ?? throw new MissingMethodException("木有方法：" + name)).Invoke();
}

/// <summary>Switches the state of the <see cref="HandleStates"/> beside the tree.</summary>
public sealed class StateTask : TreeTask
{
    public string state = "";

    protected override TreeStatus OnTick()
    {
        Node.Get<HandleStates>()!.SetState(state);
        return TreeStatus.Success;
    }
}
