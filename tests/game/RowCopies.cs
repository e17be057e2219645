using System.Collections;
using System.Reflection;

namespace Tideward.Tests;

/// <summary>
/// Copies table rows with all that they hold, so that a test may change any of it. <see cref="DeepCopyHelper"/> could do it too,
/// but ./test copies all tables for each of its tests, and took 20 seconds longer.
/// </summary>
public static class RowCopies
{
    private static readonly Func<object, object> CloneFlat =
        typeof(object).GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!
            .CreateDelegate<Func<object, object>>();

    /// <summary>The members of a class that hold more than a plain value.</summary>
    private static readonly Dictionary<Type, DataMember[]> Deep = [];

    public static BaseData[] Of(IEnumerable<BaseData> rows) => [.. rows.Select(row => (BaseData)Copy(row)!)];

    private static object? Copy(object? value)
    {
        switch (value)
        {
            case null or string:
                return value;
            case Array array:
                var twin = (Array)array.Clone();
                if (array is object?[] and not string[])
                    Array.ConvertAll((object?[])array, Copy).CopyTo(twin, 0);
                return twin;
            case IDictionary map:
                var pairs = (IDictionary)Activator.CreateInstance(map.GetType())!;
                foreach (DictionaryEntry pair in map)
                    pairs[pair.Key] = Copy(pair.Value);
                return pairs;
            case IList list:
                var items = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var item in list)
                    items.Add(Copy(item));
                return items;
        }

        var copy = CloneFlat(value);
        foreach (var member in DeepMembersOf(value.GetType()))
            member.Set(copy, Copy(member.Get(value)));
        return copy;
    }

    private static DataMember[] DeepMembersOf(Type type)
    {
        if (!Deep.TryGetValue(type, out var members))
            Deep[type] = members = Array.FindAll(DataClasses.MembersOf(type), member => !IsPlain(member.Type));
        return members;
    }

    private static bool IsPlain(Type type) => type == typeof(string) || type.IsPrimitive || type.IsEnum;
}
