using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tideward.Engine.Content;

/// <summary>
/// Has the code of components compiled on a spare core. Otherwise the frame that shows the first copy of a page compiles hundreds
/// of methods. A program that was compiled before it was handed on loses next to no time here.
/// </summary>
internal static class CodeAhead
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly HashSet<Type> Met = [typeof(Component)];

    public static void Compile(IEnumerable<Type> components)
    {
        var fresh = components.SelectMany(NewInFamily).ToList();
        if (fresh.Count == 0)
            return;
        Task.Run(() =>
        {
            fresh.ForEach(type => PartBinding.PartsOf(type));
            fresh.ForEach(Compile);
        });
    }

    private static IEnumerable<Type> NewInFamily(Type component)
    {
        for (var type = component; type is not null && Met.Add(type); type = type.BaseType)
            yield return type;
    }

    private static void Compile(Type type)
    {
        if (type.ContainsGenericParameters)
            return;
        foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
        {
            if (!method.IsAbstract && !method.ContainsGenericParameters)
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }

        // Its routines and what it hands to others as a function.
        foreach (var nested in type.GetNestedTypes(BindingFlags.NonPublic))
            Compile(nested);
    }
}
