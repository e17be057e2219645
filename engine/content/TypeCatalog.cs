using System.Reflection;

namespace Tideward.Engine.Content;

/// <summary>
/// The classes that content can name: those of the engine and of every assembly of the program that is built on it, also of
/// one that nothing has called yet.
/// </summary>
public static class TypeCatalog
{
    private static readonly Assembly Engine = typeof(TypeCatalog).Assembly;
    private static readonly string Family = Engine.GetName().Name!.Split('.')[0] + ".";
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

    /// <summary>That assembly and those that are built on it.</summary>
    public static Assembly[] BuiltOn(Assembly floor)
    {
        Refresh();
        lock (Gate)
            return [.. Seen.Keys.Where(assembly => IsBuiltOn(assembly, floor)).OrderBy(assembly => assembly.GetName().Name)];
    }

    private static void Refresh()
    {
        lock (Gate)
        {
            var fresh = new Queue<Assembly>(AppDomain.CurrentDomain.GetAssemblies());
            var hasGrown = false;
            while (fresh.TryDequeue(out var assembly))
            {
                if (Seen.ContainsKey(assembly))
                    continue;
                Seen[assembly] = IsBuiltOn(assembly, Engine) ? assembly.GetTypes() : [];
                hasGrown |= Seen[assembly].Length > 0;

                // The runtime loads an assembly at its first call, which content may have to bring about.
                foreach (var name in assembly.IsDynamic ? [] : assembly.GetReferencedAssemblies().Where(IsOurs))
                    fresh.Enqueue(Assembly.Load(name));
            }

            if (hasGrown)
                byName = Seen.Values.SelectMany(types => types).Where(type => !type.IsAbstract).ToLookup(type => type.Name);
        }
    }

    private static bool IsOurs(AssemblyName name) => name.Name!.StartsWith(Family, StringComparison.Ordinal);

    private static bool IsBuiltOn(Assembly assembly, Assembly floor) =>
        assembly == floor
        || (!assembly.IsDynamic && assembly.GetReferencedAssemblies().Any(name => name.Name == floor.GetName().Name));
}
