using System.Collections;
using System.Reflection;
using Tideward.Server;

namespace Tideward.Tests;

/// <summary>
/// Requests to one operation that make sense: their numbers are those of two rows, settings or records that its method asks for,
/// as the compiled code tells. So an operation that is written tomorrow is asked for the right things too.
/// </summary>
internal sealed class Petitions
{
    private const byte Call = 0x28, CallVirtual = 0x6F, Words = 0x72;
    private const int CallsDeep = 3;

    private static readonly ILookup<string, SystemConfigData> Settings =
        DatasManager.Gets<SystemConfigData>().ToLookup(setting => setting.Key);

    private static readonly int[] Counts = [0, 1, 1, 1, 2, 3, 10];

    private readonly OperationCode code;
    private readonly List<Type> tables = [], records = [];
    private readonly List<int[]> settings = [];

    public Petitions(OperationCode code)
    {
        this.code = code;
        var method = typeof(Player).Assembly.GetTypes().Where(type => type.IsDefined(typeof(OperationsAttribute)))
            .Select(type => type.GetMethod($"{code}")).First(found => found is not null)!;
        Read(method, CallsDeep, []);
    }

    public RequestOperation Draw(Player player, Random dice)
    {
        var names = records.SelectMany(player.All).Select(record => record.GetType().GetProperty("Id")?.GetValue(record))
            .OfType<string>().ToArray();
        int[][] subjects = [[.. NumbersIn(Subject())], [.. NumbersIn(Subject())]];
        return new()
        {
            OpCode = code,
            UserToken = "token",
            I32_1 = Number(),
            I32_2 = Number(),
            I32_3 = Number(),
            I32_4 = Number(),
            I32_5 = Number(),
            Str_1 = Name(),
            Str_2 = Name(),
            Bool_1 = dice.Next(2) == 0,
            Byte_1 = (byte)dice.Next(8),
            Int32_Array = [.. Some(Number)],
            Str_Array = [.. Some(Name)],
            Int32_Dic = Some(Number).Distinct().ToDictionary(number => number, _ => Any(Counts)),
        };

        T Any<T>(IReadOnlyList<T> choices) => choices[dice.Next(choices.Count)];
        string Name() => names is [] ? "" : Any(names);
        IEnumerable<T> Some<T>(Func<T> one) => Enumerable.Range(0, dice.Next(4)).Select(_ => one());

        // What a method asks for itself stands before what the methods ask for that it calls.
        T First<T>(List<T> choices) => choices[dice.Next(dice.Next(choices.Count) + 1)];

        object? Subject() => dice.Next(5) switch
        {
            0 when settings is not [] => First(settings),
            0 or 1 when tables is not [] => DatasManager.Gets(First(tables)) is { Length: > 0 } rows ? Any(rows) : null,
            _ when records is not [] => player.All(First(records)).ToList() is { Count: > 0 } all ? Any(all) : null,
            _ => null,
        };

        int Number() => Any(subjects) is { Length: > 0 } numbers && dice.Next(4) > 0
            ? dice.Next(2) == 0 ? numbers[0] : Any(numbers)
            : Any(Counts);
    }

    /// <summary>Its own and those in its lists, as what she can choose stands there.</summary>
    private static IEnumerable<int> NumbersIn(object? thing) => thing switch
    {
        int number => [number],
        null or string or ValueType => [],
        IDictionary pairs => pairs.Keys.Cast<object>().Concat(pairs.Values.Cast<object>()).SelectMany(NumbersIn),
        IEnumerable list => list.Cast<object>().SelectMany(NumbersIn),
        _ => thing.GetType().GetProperties().Where(property => property.GetIndexParameters() is [])
            .OrderBy(property => property.Name is "Id" or "ID" ? 0 : 1).SelectMany(property => NumbersIn(property.GetValue(thing))),
    };

    /// <summary>What stands behind a byte that only looks like a call names nothing, or something harmless.</summary>
    private void Read(MethodBase method, int depth, HashSet<MethodBase> seen)
    {
        var body = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        if (depth == 0 || !seen.Add(method))
            return;
        List<MethodBase> calls = [];
        for (var at = 0; at < body.Length - sizeof(int); at++)
        {
            if (body[at] is Call or CallVirtual && Resolve(method, body, at) is MethodBase called)
                calls.Add(called);
            else if (body[at] is Words && Resolve(method, body, at) is string key)
                settings.AddRange(Settings[key].Select(setting => setting.Value.Split(',').Select(NumberIn).ToArray()));
        }

        foreach (var type in calls.SelectMany(
            called => called.IsGenericMethod ? called.GetGenericArguments() : called.DeclaringType?.GetGenericArguments() ?? []))
        {
            var list = type.IsSubclassOf(typeof(BaseData)) ? tables
                : type.IsClass && type.IsAssignableTo(typeof(IStoredRecord)) && type != typeof(Ledger) ? records
                : null;
            if (list?.Contains(type) == false)
                list.Add(type);
        }

        foreach (var called in calls.Where(called => called.Module == method.Module && !called.ContainsGenericParameters))
            Read(called, depth - 1, seen);
    }

    private static int NumberIn(string text) => int.TryParse(text, out var number) ? number : 0;

    /// <summary>The method or the words behind an instruction.</summary>
    private static object? Resolve(MethodBase method, byte[] body, int at)
    {
        var token = BitConverter.ToInt32(body, at + 1);
        try
        {
            return body[at] == Words ? method.Module.ResolveString(token) : method.Module.ResolveMethod(
                token, method.DeclaringType?.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null);
        }
        catch (Exception failure) when (failure is ArgumentException or BadImageFormatException)
        {
            return null;
        }
    }
}
