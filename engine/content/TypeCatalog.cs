using System.Reflection;

namespace Tideward.Engine.Content;

/// <summary>The classes that content can name: those of the engine and of every loaded assembly that is built on it.</summary>
public static class TypeCatalog
{
    private static readonly Assembly Engine = typeof(TypeCatalog).Assembly;
    private static readonly Lock Gate = new();
    private static readonly Dictionary<Assembly, Type[]> Seen = [];
    private static ILookup<string, Type> byName = Type.EmptyTypes.ToLookup(type => type.Name);

    /// <summary>The concrete class of that short name that is a <paramref name="kind"/>.</summary>
    public static Type? Find(string name, Type kind)
    {
        if (!byName[name].Any(kind.IsAssignableFrom))
            Refresh();
        return byName[name].FirstOrDefault(kind.IsAssignableFrom);
    }

    public static IEnumerable<Type> All(Type kind)
    {
        Refresh();
        return byName.SelectMany(types => types).Where(kind.IsAssignableFrom);
    }

    private static void Refresh()
    {
        lock (Gate)
        {
            var fresh = AppDomain.CurrentDomain.GetAssemblies().Where(assembly => !Seen.ContainsKey(assembly)).ToArray();
            foreach (var assembly in fresh)
                Seen[assembly] = IsOurs(assembly) ? assembly.GetTypes() : [];
            if (fresh.Any(assembly => Seen[assembly].Length > 0))
                byName = Seen.Values.SelectMany(types => types).Where(type => !type.IsAbstract).ToLookup(type => type.Name);
        }
    }

    private static bool IsOurs(Assembly assembly) =>
        assembly == Engine
        || (!assembly.IsDynamic && assembly.GetReferencedAssemblies().Any(name => name.Name == Engine.GetName().Name));
}
