using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tideward.Engine.Scenes;

/// <summary>The first five are called from lists; their bit number is the component's slot for that list.</summary>
[Flags]
internal enum Hooks
{
    Start = 1,
    FixedStep = 2,
    Step = 4,
    Animate = 8,
    LateStep = 16,
    Create = 32,
    Enable = 64,
    Disable = 128,
    Destroy = 256,
}

/// <summary>Where a component stands in each hook list, and the last pass of that list in which it left after its call.</summary>
[InlineArray(5)]
internal struct HookSlots
{
    private (int Index, int Pass) first;
}

/// <summary>The running components that want one hook, in the order they were enabled. It may change while it runs.</summary>
internal sealed class HookList(Hooks hook)
{
    private static readonly Dictionary<Type, Hooks> Overridden = [];

    /// <summary>
    /// Passing a gap by is quick, and closing them touches every member. So they wait, unless the list would soon grow.
    /// </summary>
    private const int MembersToAGap = 8;

    private readonly List<Component?> members = [];
    private readonly int slot = BitOperations.Log2((uint)hook);
    private int gaps;
    private int pass;

    /// <summary>The place of the member that is being called; -1 between two passes.</summary>
    private int calling = -1;

    public static Hooks OverriddenBy(Type type)
    {
        if (Overridden.TryGetValue(type, out var hooks))
            return hooks;
        foreach (var candidate in Enum.GetValues<Hooks>())
        {
            var method = type.GetMethod("On" + candidate, BindingFlags.Instance | BindingFlags.NonPublic, []);
            if (method?.DeclaringType != typeof(Component))
                hooks |= candidate;
        }

        return Overridden[type] = hooks;
    }

    public void Schedule(Component component, Hooks wanted, bool running)
    {
        if ((wanted & hook) == 0)
            return;
        ref var place = ref component.Places[slot];
        if (running)
        {
            place.Index = members.Count;
            members.Add(component);
        }
        else if (place.Index < members.Count && members[place.Index] == component)
        {
            members[place.Index] = null;
            gaps++;
            if (place.Index <= calling)
                place.Pass = pass;
        }
    }

    /// <summary>A component that joins meanwhile is called in this same pass, but none is called twice.</summary>
    public void Run()
    {
        pass++;
        var standing = members.Count;
        for (calling = 0; calling < members.Count; calling++)
        {
            // Only those who have joined since can have been called before.
            if (members[calling] is { } component && (calling < standing || component.Places[slot].Pass != pass))
                component.Step(hook);
        }

        calling = -1;
        if (hook == Hooks.Start)
            members.Clear();
        if (gaps * MembersToAGap > Math.Min(members.Count, members.Capacity - members.Count))
            CloseGaps();
    }

    private void CloseGaps()
    {
        members.RemoveAll(static member => member is null);
        for (var i = 0; i < members.Count; i++)
            members[i]!.Places[slot].Index = i;
        gaps = 0;
    }
}
