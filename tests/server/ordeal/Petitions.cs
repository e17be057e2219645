using System.Collections;
using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;
using ProtoBuf;
using Tideward.Server;

namespace Tideward.Tests;

/// <summary>
/// Requests to one operation that make sense. Which rows and records each argument names is read off the compiled code, where
/// they are asked for right after the argument. So an operation that is written tomorrow is asked for the right things too.
/// </summary>
internal sealed class Petitions
{
    private const byte Call = 0x28, CallVirtual = 0x6F, Words = 0x72, Function = 0x06, FieldRead = 0x7B;
    private const string Getter = "get_";
    private const int CallsDeep = 4, Nearest = 6, Beside = 5;

    /// <summary>What a page needs too stands with the tables.</summary>
    private static readonly Assembly[] Rules = [typeof(Player).Assembly, typeof(DatasManager).Assembly];

    private static readonly PropertyInfo[] Slots =
    [
        .. typeof(RequestOperation).GetProperties().Where(slot => slot.Name.Contains('_') || slot.PropertyType.IsGenericType),
    ];

    private static readonly ILookup<string, SystemConfigData> Settings =
        DatasManager.Gets<SystemConfigData>().ToLookup(setting => setting.Key);

    private static readonly int[] Counts = [0, 1, 1, 1, 2, 3, 10];

    private readonly OperationCode code;

    /// <summary>What an argument may name. Arguments that the operation does not read are missing.</summary>
    private readonly Dictionary<PropertyInfo, List<object>> askedFor = [];

    /// <summary>The columns that stand beside an argument in the code, which mostly compares it with one of them.</summary>
    private readonly Dictionary<PropertyInfo, List<MemberInfo>> comparedWith = [];

    /// <summary>What the operation reads of rows and records, by name. An argument is compared with nothing else.</summary>
    private readonly HashSet<string> columns = ["Id", "ID"];

    private readonly ConditionalWeakTable<object, long[]> numbers = [];
    private readonly Dictionary<Type, Func<object, object?>[]> parts = [];

    /// <summary>The places in the code that have refused, and the last request that came there.</summary>
    private readonly OrderedDictionary<string, RequestOperation> stops = [];

    public Petitions(OperationCode code)
    {
        this.code = code;
        var method = typeof(Player).Assembly.GetTypes().Where(type => type.IsDefined(typeof(OperationsAttribute)))
            .Select(type => type.GetMethod($"{code}")).First(found => found is not null)!;
        List<object> road = [];
        Read(method, CallsDeep, [], road);
        Page = method.DeclaringType!;
        for (var at = 0; at < road.Count; at++)
        {
            if (road[at] is not PropertyInfo slot || !Slots.Contains(slot))
                continue;
            var sources = askedFor.TryGetValue(slot, out var known) ? known : askedFor[slot] = [];
            var (after, before) = (road.Skip(at + 1), road.Take(at).Reverse());
            sources.AddRange(Near(after, Nearest).Concat(Near(before, Nearest)).Except(sources));
            var beside = after.Where(IsColumn).Take(Beside).Concat(before.Where(IsColumn).Take(Beside)).Cast<MemberInfo>();
            comparedWith[slot] = [.. comparedWith.GetValueOrDefault(slot, []).Union(beside)];
        }
    }

    /// <summary>How many requests were refused since one has come to a new place.</summary>
    public int InVain { get; private set; }

    /// <summary>The class that it shares with operations which belong together.</summary>
    public Type Page { get; }

    /// <summary>
    /// Most requests repeat one that was refused, mostly at a place that was found late, and change one argument of it. So they
    /// find their way past one condition after the other.
    /// </summary>
    public RequestOperation Draw(Player player, Random dice)
    {
        var request = new RequestOperation { OpCode = code, UserToken = "token" };
        HashSet<MemberInfo> read = [];
        List<long> chosen = [];
        List<MemberInfo> beside = [];
        object? subject = null;
        string[] words = ["小潮", $"{player.Now.WallClock:yyyy-MM-dd}", ""];
        var model = stops.Count > 0 && dice.Next(4) > 0 ? stops.GetAt(Math.Max(Place(), Place())).Value : null;
        var changed = Enumerable.Range(0, dice.Next(1, 3)).Select(_ => dice.Next(Math.Max(1, askedFor.Count))).ToList();
        var kept = model is null ? [] : askedFor.Keys.Where((_, place) => !changed.Contains(place)).ToList();
        foreach (var slot in kept)
        {
            slot.SetValue(request, slot.GetValue(model));
            chosen.AddRange(slot.GetValue(request) is byte small ? [small] : NumbersIn(slot.GetValue(request)));
        }

        foreach (var (slot, sources) in askedFor.ExceptBy(kept, entry => entry.Key))
        {
            beside = comparedWith[slot];
            slot.SetValue(request, ValueOf(slot.PropertyType, sources));
        }

        return request;

        int Place() => dice.Next(stops.Count);

        object? ValueOf(Type type, List<object> sources) => type switch
        {
            _ when type == typeof(int) || type == typeof(int?) => (int)Number(sources),
            _ when type == typeof(long) => Number(sources),
            _ when type == typeof(bool) => dice.Next(4) > 0,
            _ when type == typeof(byte) => (byte)(dice.Next(3) == 0 ? dice.Next(8) : Number(sources)),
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
        List<T> Some<T>(Func<T> one) => [.. Enumerable.Range(0, dice.Next(8) == 0 ? 0 : dice.Next(1, 5)).Select(_ => one())];

        // A second argument may stand in what the first has named: a pilot and one of her skills.
        long Number(List<object> sources)
        {
            if (dice.Next(5) == 0)
                return Any(Counts);
            if (subject is null || dice.Next(2) == 0)
                (subject, read) = (Subject(sources), []);
            if (subject is null)
                return Any(Counts);
            var columns = beside.Except(read).Where(_ => dice.Next(3) > 0)
                .Select(column => (Column: column, Numbers: NumbersIn(subject, column).ToList()));
            if (dice.Next(2) == 0 && columns.FirstOrDefault(each => each.Numbers is not []) is { Numbers: { } compared } found)
            {
                read.Add(found.Column);
                chosen.Add(Any(compared));
                return chosen[^1];
            }

            var named = NumbersOf(subject);
            if (named is [])
                return Any(Counts);
            var left = named.Except(chosen).ToList();
            var number = left is [] ? Any(named) : dice.Next(2) == 0 ? left[0] : Any(left);
            chosen.Add(number);
            return number;
        }

        // What the player orders has a number that only its slip tells.
        string Name(List<object> sources)
        {
            List<object> named = [.. sources.Where(source => ThingsIn(source).Take(1).Any(IsNamed))];
            if (dice.Next(6) == 0 || (Sister(named) ?? Subject(named)) is not { } subject)
                return Any(words);
            if (subject is RechargeData product)
                return FerryCounter.WriteSlip(player, request.UserToken!, product)?.out_trade_no ?? "";
            var texts = TextsIn(subject).ToList();
            return texts is [] ? Any(words) : dice.Next(3) > 0 ? texts[0] : Any(texts);
        }

        // Two pieces that go together have much in common.
        object? Sister(List<object> sources)
        {
            var spoken = askedFor.Keys.Select(slot => slot.GetValue(request)).OfType<string>().Where(text => text != "").ToList();
            if (spoken is [] || sources is [] || dice.Next(4) == 0)
                return null;
            var things = ThingsIn(sources[0]);
            if (Array.Find(things, thing => TextsIn(thing).Any(spoken.Contains)) is not { } known)
                return null;
            return things.Where(thing => thing != known && dice.Next(2) == 0)
                .MaxBy(thing => NumbersOf(known).Intersect(NumbersOf(thing)).Count());
        }

        bool IsNamed(object thing) => thing is RechargeData || TextsIn(thing).Any();

        // Or in what that leads to, as a battle does in its stage. Or in whatever has most in common with all of them.
        object? Subject(List<object> sources)
        {
            if (sources is [])
                return null;
            if (dice.Next(3) == 0 && sources.SelectMany(ThingsIn).Where(IsChosen).ToList() is { Count: > 0 } next)
                return Any(next);
            var compared = beside.Select(column => column.DeclaringType!).Where(sources.Contains).ToList();
            var things = ThingsIn(
                dice.Next(3) switch { 0 => sources[0], 1 when compared is not [] => Any(compared), _ => Any(sources) });
            return things is [] ? null : Any(dice.Next(3) == 0 ? things : Closest(things));
        }

        bool IsChosen(object thing) =>
            (thing is BaseData row ? row.ID : NumbersOf(thing).FirstOrDefault()) is var id && id > Counts[^1] && chosen.Contains(id);

        // What stands there twice counts twice: the first stage of the first area.
        object[] Closest(object[] things)
        {
            var common = Array.ConvertAll(things, thing => chosen.Count(NumbersOf(thing).ToList().Remove));
            var most = common.Max();
            return [.. things.Where((_, place) => common[place] == most)];
        }

        object[] ThingsIn(object source) => source switch
        {
            int[] setting => [setting],
            Type type when type.IsSubclassOf(typeof(BaseData)) => DatasManager.Gets(type),
            Type type => Records.Of(player, type).ToArray(),
            _ => [],
        };
    }

    /// <summary>Returns the place in the code that has refused: 1 for the first that was found, 1 more for each since.</summary>
    public int Learn(RequestOperation request, Refusal refusal)
    {
        var place = string.Join(' ', new StackTrace(refusal).GetFrames().Select(frame => frame.GetNativeOffset()));
        InVain = stops.ContainsKey(place) ? InVain + 1 : 0;
        stops[place] = request;
        return stops.IndexOf(place) + 1;
    }

    private static IEnumerable<object> Near(IEnumerable<object> road, int most) =>
        road.Where(step => step is Type or int[]).Distinct().Take(most);

    private static bool IsColumn(object step) =>
        step is FieldInfo || (step is PropertyInfo property && property.DeclaringType != typeof(RequestOperation));

    private long[] NumbersOf(object thing) => numbers.GetValue(thing, _ => [.. NumbersIn(thing)]);

    /// <summary>Its own and those in its lists, as what the player can choose stands there.</summary>
    private IEnumerable<long> NumbersIn(object? thing) => thing switch
    {
        int number => [number],
        long number => [number],
        null or string or ValueType => [],
        IDictionary pairs => pairs.Keys.Cast<object>().Concat(pairs.Values.Cast<object>()).SelectMany(NumbersIn),
        IEnumerable list => list.Cast<object>().SelectMany(NumbersIn),
        _ => PartsOf(thing).SelectMany(NumbersIn),
    };

    /// <summary>Those in this column, also of what stands in its lists.</summary>
    private IEnumerable<long> NumbersIn(object? thing, MemberInfo column) => thing switch
    {
        null or string or ValueType => [],
        IDictionary pairs => pairs.Values.Cast<object>().SelectMany(part => NumbersIn(part, column)),
        IEnumerable list => list.Cast<object>().SelectMany(part => NumbersIn(part, column)),
        _ when column.DeclaringType!.IsInstanceOfType(thing) =>
            NumbersIn(column is FieldInfo field ? field.GetValue(thing) : ((PropertyInfo)column).GetValue(thing)),
        BaseData => [],
        _ => PartsOf(thing).SelectMany(part => NumbersIn(part, column)),
    };

    private IEnumerable<string> TextsIn(object thing) => PartsOf(thing).OfType<string>().Where(text => text.Length > 0);

    private IEnumerable<object?> PartsOf(object thing)
    {
        if (!parts.TryGetValue(thing.GetType(), out var members))
            parts[thing.GetType()] = members = [.. MembersOf(thing.GetType())];
        return members.Select(member => member(thing));
    }

    /// <summary>What identifies a thing comes first. The columns of a row are fields.</summary>
    private IEnumerable<Func<object, object?>> MembersOf(Type type) => type.IsArray ? [] : type.GetProperties()
        .Where(property => property.GetIndexParameters() is [] && columns.Contains(property.Name))
        .OrderBy(property => property.Name is "Id" or "ID" ? 0 : 1).Select(property => (Func<object, object?>)property.GetValue)
        .Concat(type.GetFields().Where(field => columns.Contains(field.Name)).Select(field => (Func<object, object?>)field.GetValue));

    /// <summary>
    /// Walks the code in its order and notes arguments, and the tables, records and settings that it asks for. What stands behind
    /// a byte that only looks like a call names nothing, or something harmless.
    /// </summary>
    private void Read(MethodBase method, int depth, HashSet<MethodBase> seen, List<object> road)
    {
        var body = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        if (depth == 0 || !seen.Add(method))
            return;
        for (var at = 0; at < body.Length - sizeof(int); at++)
        {
            if (body[at] is Call or CallVirtual or Function && Resolve(method, body, at) is MethodBase called)
            {
                if (called.Name.StartsWith(Getter))
                {
                    columns.Add(called.Name[Getter.Length..]);
                    if (called.DeclaringType is { } record && record.IsDefined(typeof(ProtoContractAttribute), false))
                        road.AddRange(record.GetProperties().Where(property => property.GetMethod == called));
                }

                road.AddRange((called.IsGenericMethod ? called.GetGenericArguments() : called.DeclaringType?.GetGenericArguments() ?? [])
                    .Where(type => type.IsSubclassOf(typeof(BaseData))
                        || (type.IsClass && type.IsAssignableTo(typeof(IStoredRecord)) && type != typeof(Ledger))));
                if (Rules.Contains(called.Module.Assembly) && called.DeclaringType != typeof(DatasManager)
                    && !called.ContainsGenericParameters)
                    Read(called, depth - 1, seen, road);
            }
            else if (body[at] is FieldRead && Resolve(method, body, at) is FieldInfo column)
            {
                columns.Add(column.Name);
                if (column.DeclaringType!.IsSubclassOf(typeof(BaseData)))
                    road.Add(column);
            }
            else if (body[at] is Words && Resolve(method, body, at) is string key)
            {
                road.AddRange(Settings[key].Select(setting => setting.Value.Split(',').Select(NumberIn).ToArray()));
            }
        }

        seen.Remove(method);
    }

    private static int NumberIn(string text) => int.TryParse(text, out var number) ? number : 0;

    /// <summary>The method, the column or the words behind an instruction.</summary>
    private static object? Resolve(MethodBase method, byte[] body, int at)
    {
        var token = BitConverter.ToInt32(body, at + 1);
        try
        {
            return body[at] == Words ? method.Module.ResolveString(token) : method.Module.ResolveMember(
                token, method.DeclaringType?.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : null);
        }
        catch (Exception failure) when (failure is ArgumentException or BadImageFormatException)
        {
            return null;
        }
    }
}
