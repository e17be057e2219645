using System.Collections;
using System.Diagnostics;
using System.Reflection;
using Tideward.Server;

namespace Tideward.Tests;

/// <summary>
/// Requests to one operation that make sense. Which rows and records each argument names is read off the compiled code, where
/// they are asked for right after the argument. So an operation that is written tomorrow is asked for the right things too.
/// </summary>
internal sealed class Petitions
{
    private const byte Call = 0x28, CallVirtual = 0x6F, Words = 0x72, Function = 0x06;
    private const int CallsDeep = 4, Nearest = 6;

    /// <summary>What a page needs too stands with the tables.</summary>
    private static readonly Assembly[] Rules = [typeof(Player).Assembly, typeof(DatasManager).Assembly];

    private static readonly PropertyInfo[] Slots =
    [
        .. typeof(RequestOperation).GetProperties().Where(slot => slot.Name.Contains('_') || slot.PropertyType.IsGenericType),
    ];

    private static readonly ILookup<string, SystemConfigData> Settings =
        DatasManager.Gets<SystemConfigData>().ToLookup(setting => setting.Key);

    private static readonly Dictionary<object, long[]> NumbersOfRows = new(ReferenceEqualityComparer.Instance);
    private static readonly int[] Counts = [0, 1, 1, 1, 2, 3, 10];
    private static readonly string[] Texts = ["小潮", "2000-02-29", ""];

    private readonly OperationCode code;

    /// <summary>What an argument may name, the likeliest first. Arguments that the operation does not read are missing.</summary>
    private readonly Dictionary<PropertyInfo, List<object>> askedFor = [];

    /// <summary>The places in the code that have refused.</summary>
    private readonly Dictionary<string, Stop> stops = [];

    public Petitions(OperationCode code)
    {
        this.code = code;
        var method = typeof(Player).Assembly.GetTypes().Where(type => type.IsDefined(typeof(OperationsAttribute)))
            .Select(type => type.GetMethod($"{code}")).First(found => found is not null)!;
        List<object> road = [];
        Read(method, CallsDeep, [], road);
        for (var at = 0; at < road.Count; at++)
        {
            if (road[at] is not PropertyInfo slot)
                continue;
            var sources = askedFor.TryGetValue(slot, out var known) ? known : askedFor[slot] = [];
            var (after, before) = (road.Skip(at + 1), road.Take(at).Reverse());
            sources.AddRange(after.Where(IsSource).Take(Nearest).Concat(before.Where(IsSource).Take(Nearest)).Except(sources));
        }
    }

    /// <summary>
    /// Half of the requests repeat one that has come to where few have come, and change little of it. So they find their way past
    /// one condition after the other.
    /// </summary>
    public RequestOperation Draw(Player player, Random dice)
    {
        var request = new RequestOperation { OpCode = code, UserToken = "token" };
        long[] named = [];
        HashSet<long> chosen = [];
        var model = stops.Count > 0 && dice.Next(2) == 0 ? stops.Values.MinBy(stop => stop.Count) : null;
        model?.Count += 1;
        var kept = model is null ? [] : askedFor.Keys.Where(_ => dice.Next(askedFor.Count) > 0).ToList();
        foreach (var slot in kept)
        {
            slot.SetValue(request, slot.GetValue(model!.Request));
            chosen.UnionWith(NumbersIn(slot.GetValue(request)).Where(number => number > Counts[^1]));
        }

        foreach (var (slot, sources) in askedFor.ExceptBy(kept, entry => entry.Key))
            slot.SetValue(request, ValueOf(slot.PropertyType, sources));
        return request;

        object? ValueOf(Type type, List<object> sources) => type switch
        {
            _ when type == typeof(int) || type == typeof(int?) => (int)Number(sources),
            _ when type == typeof(long) => Number(sources),
            _ when type == typeof(bool) => dice.Next(4) > 0,
            _ when type == typeof(byte) => (byte)(dice.Next(2) == 0 ? dice.Next(8) : Number(sources)),
            _ when type == typeof(string) => Name(sources),
            _ when type == typeof(int[]) => Some(() => (int)Number(sources)).ToArray(),
            _ when type == typeof(long[]) => Some(() => Number(sources)).ToArray(),
            _ when type == typeof(string[]) => Some(() => Name(sources)).ToArray(),
            _ when type == typeof(Dictionary<int, int>) => Some(() => (int)Number(sources)).Distinct()
                .ToDictionary(number => number, number => dice.Next(2) == 0 ? Any(Counts) : player.CountOf(number)),
            _ => Message(Activator.CreateInstance(type)!, sources),
        };

        // Lists of messages hold one.
        object Message(object message, List<object> sources)
        {
            var parts = message.GetType().GetGenericArguments();
            if (message is IDictionary pairs)
                pairs.Add((int)Number(sources), ValueOf(parts[1], sources));
            else if (message is IList list)
                list.Add(ValueOf(parts[0], sources));
            else
                Array.ForEach(message.GetType().GetProperties(), part => part.SetValue(message, ValueOf(part.PropertyType, sources)));
            return message;
        }

        T Any<T>(IReadOnlyList<T> choices) => choices[dice.Next(choices.Count)];
        List<T> Some<T>(Func<T> one) => [.. Enumerable.Range(0, dice.Next(1, 5)).Select(_ => one())];

        // A second argument may stand in what the first has named: a pilot and one of her skills.
        long Number(List<object> sources)
        {
            if (dice.Next(5) == 0)
                return Any(Counts);
            if (named is [] || dice.Next(4) > 0)
                named = Subject(sources) is { } subject ? NumbersOf(subject) : [];
            if (named is [])
                return Any(Counts);
            var number = dice.Next(2) == 0 ? named[0] : Any(named);
            chosen.Add(number);
            return number;
        }

        // What she orders has a number that only its slip tells.
        string Name(List<object> sources) => dice.Next(4) == 0 || Subject(sources) is not { } subject ? Any(Texts)
            : subject is RechargeData product ? FerryCounter.WriteSlip(player, request.UserToken!, product)?.out_trade_no ?? ""
            : TextsIn(subject).ToList() is not { Count: > 0 } texts ? Any(Texts)
            : dice.Next(3) > 0 ? texts[0]
            : Any(texts);

        // Or it may share a number with it: a room and its plan.
        object? Subject(List<object> sources)
        {
            if (sources is [])
                return null;
            var things = sources[dice.Next(dice.Next(sources.Count) + 1)] switch
            {
                int[] setting => [setting],
                Type type when type.IsSubclassOf(typeof(BaseData)) => DatasManager.Gets(type).ToArray(),
                Type type => player.ShelfOf(type).Cast<object>().ToArray(),
                _ => [],
            };
            var known = named.Where(number => number > Counts[^1]).Concat(chosen).ToHashSet();
            if (known.Count > 0 && dice.Next(2) == 0
                && Array.FindAll(things, thing => NumbersOf(thing).Any(known.Contains)) is { Length: > 0 } kin)
                things = kin;
            return things is [] ? null : Any(things);
        }
    }

    /// <summary>Answers whether no request has been refused at that place before.</summary>
    public bool Learn(RequestOperation request, Refusal refusal)
    {
        var place = string.Join(' ', new StackTrace(refusal).GetFrames().Select(frame => frame.GetNativeOffset()));
        var isNews = stops.TryAdd(place, new());
        (stops[place].Request, stops[place].Count) = (request, stops[place].Count + 1);
        return isNews;
    }

    private static bool IsSource(object step) => step is Type or int[];

    private static long[] NumbersOf(object thing)
    {
        if (thing is not BaseData)
            return [.. NumbersIn(thing)];
        if (!NumbersOfRows.TryGetValue(thing, out var numbers))
            NumbersOfRows[thing] = numbers = [.. NumbersIn(thing)];
        return numbers;
    }

    /// <summary>Its own and those in its lists, as what she can choose stands there.</summary>
    private static IEnumerable<long> NumbersIn(object? thing) => thing switch
    {
        int number => [number],
        long number => [number],
        null or string or ValueType => [],
        IDictionary pairs => pairs.Keys.Cast<object>().Concat(pairs.Values.Cast<object>()).SelectMany(NumbersIn),
        IEnumerable list => list.Cast<object>().SelectMany(NumbersIn),
        _ => PartsOf(thing).SelectMany(NumbersIn),
    };

    private static IEnumerable<string> TextsIn(object thing) => PartsOf(thing).OfType<string>().Where(text => text.Length > 0);

    /// <summary>What identifies a thing comes first. The columns of a row are fields.</summary>
    private static IEnumerable<object?> PartsOf(object thing) => thing is Array ? [] : thing.GetType().GetProperties()
        .Where(property => property.GetIndexParameters() is [])
        .OrderBy(property => property.Name is "Id" or "ID" ? 0 : 1).Select(property => property.GetValue(thing))
        .Concat(thing.GetType().GetFields().Select(field => field.GetValue(thing)));

    /// <summary>
    /// Walks the code in its order and notes arguments, and the tables, records and settings that it asks for. What stands behind
    /// a byte that only looks like a call names nothing, or something harmless.
    /// </summary>
    private static void Read(MethodBase method, int depth, HashSet<MethodBase> seen, List<object> road)
    {
        var body = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        if (depth == 0 || !seen.Add(method))
            return;
        for (var at = 0; at < body.Length - sizeof(int); at++)
        {
            if (body[at] is Call or CallVirtual or Function && Resolve(method, body, at) is MethodBase called)
            {
                if (called.DeclaringType == typeof(RequestOperation))
                    road.AddRange(Slots.Where(slot => slot.GetMethod == called));
                road.AddRange((called.IsGenericMethod ? called.GetGenericArguments() : called.DeclaringType?.GetGenericArguments() ?? [])
                    .Where(type => type.IsSubclassOf(typeof(BaseData))
                        || (type.IsClass && type.IsAssignableTo(typeof(IStoredRecord)) && type != typeof(Ledger))));
                if (Rules.Contains(called.Module.Assembly) && called.DeclaringType != typeof(DatasManager) && !called.ContainsGenericParameters)
                    Read(called, depth - 1, seen, road);
            }
            else if (body[at] is Words && Resolve(method, body, at) is string key)
            {
                road.AddRange(Settings[key].Select(setting => setting.Value.Split(',').Select(NumberIn).ToArray()));
            }
        }

        seen.Remove(method);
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

    /// <summary>The last request that came so far, and how often that was tried.</summary>
    private sealed class Stop
    {
        public RequestOperation? Request { get; set; }
        public int Count { get; set; }
    }
}
