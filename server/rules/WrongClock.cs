using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using ProtoBuf;

namespace Tideward.Server;

/// <summary>What a player had when she left for more than a day.</summary>
[ProtoContract]
internal sealed class Absence : IStoredRecord
{
    public static string TableName => "absence";

    /// <summary>Her last request before it.</summary>
    [ProtoMember(1)] public long Id { get; set; }

    /// <summary>All moments that were written down in her records.</summary>
    [ProtoMember(2)] public HashSet<long> Moments { get; set; } = [];

    /// <summary>The month's sheet: year, month, signatures and last day.</summary>
    [ProtoMember(3)] public int[] Sheet { get; set; } = [];

    /// <summary>What the base has used up of its stores until she came back.</summary>
    [ProtoMember(4)] public Dictionary<int, int> UsedUp { get; set; } = [];
}

/// <summary>
/// A machine's clock can be set to any year and back. The visit to the wrong year looks like a long absence. Once the clock is
/// right again, what was written down on that visit moves back by as much as the clock did, and everything else stays.
/// </summary>
internal static class WrongClock
{
    private const long Day = 86_400_000;

    /// <summary>Numbers from here on are moments, in milliseconds since 1970. No count and no id is as large.</summary>
    private const long FirstMoment = 1_000_000_000_000;

    private const int AbsencesKept = 8;

    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> Members = [];

    private static readonly Type[] Kinds =
    [
        .. new[] { typeof(IStoredRecord).Assembly, typeof(WrongClock).Assembly }.SelectMany(assembly => assembly.GetTypes())
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IStoredRecord)))
            .Where(type => type != typeof(Absence)),
    ];

    /// <summary>Remembers what the passing of time takes away from a player who was away for long.</summary>
    /// <param name="catchUp">Works off what has fallen due. It is told whether the clock has just been set right.</param>
    public static void Watch(Player player, Action<bool> catchUp)
    {
        var (last, now) = (player.Ledger.LastRequest, player.Now.Milliseconds);
        var isSetBack = last > now + Day && SetBack(player, last - now);
        var absence = last > 0 && now > last + Day ? Remember(player, last) : null;
        int[] supplies = [ItemIds.Water, ItemIds.Food, ItemIds.Power];
        var had = absence is null ? [] : supplies.ToDictionary(supply => supply, player.CountOf);

        catchUp(isSetBack);

        absence?.UsedUp = had.Where(supply => supply.Value > player.CountOf(supply.Key))
            .ToDictionary(supply => supply.Key, supply => supply.Value - player.CountOf(supply.Key));
        player.Ledger.LastRequest = now;
    }

    private static Absence Remember(Player player, long last)
    {
        var sheet = player.Only<ProtoSignInMonth>();
        var absence = player.All<Absence>()
            .FindOrAdd(new() { Id = last, Sheet = [sheet.Year, sheet.Month, sheet.Count, sheet.SignDay] });
        Visit(player, moment =>
        {
            absence.Moments.Add(moment);
            return moment;
        });
        player.All<Absence>().SkipLast(AbsencesKept).ToList().ForEach(player.All<Absence>().Remove);
        return absence;
    }

    /// <summary>False without a memory of the time before: then the rules themselves forget what cannot be.</summary>
    private static bool SetBack(Player player, long ahead)
    {
        var now = player.Now.Milliseconds;
        var before = player.All<Absence>().Where(absence => absence.Id <= now + Day).MaxBy(absence => absence.Id);
        player.All<Absence>().RemoveAll(absence => absence.Id > now + Day);
        if (before is null)
            return false;

        Visit(player, moment => before.Moments.Contains(moment) ? moment : moment - ahead);

        // What she did on the wrong day was not done today.
        var ledger = player.Ledger;
        ledger.Day = Math.Min(ledger.Day, player.Now.Day - 1);
        ledger.Week = Math.Min(ledger.Week, player.Now.Week);
        ledger.StageDay = Math.Min(ledger.StageDay, player.Now.OfStages.Day - 1);
        player.Profile.SixHourMissionRefreshTime = 0;

        var sheet = player.Only<ProtoSignInMonth>();
        if ((sheet.Year, sheet.Month) != (before.Sheet[0], before.Sheet[1]))
            (sheet.Year, sheet.Month, sheet.Count, sheet.SignDay) =
                (before.Sheet[0], before.Sheet[1], before.Sheet[2], before.Sheet[3]);
        foreach (var (supply, count) in before.UsedUp)
            player.Stow(new(supply, count));
        if (before.UsedUp.Count > 0 && player.Base()?.LeakSourceInfo?.IsLeakSourceStatus == true && Harbour.IsSupplied(player))
            Harbour.Restart(player);
        before.UsedUp.Clear();
        return true;
    }

    private static void Visit(Player player, Func<long, long> change)
    {
        foreach (var kind in Kinds)
        {
            foreach (var record in player.All(kind))
                Visit(record, change);
        }
    }

    /// <summary>Also what lies inside a record.</summary>
    private static void Visit(object part, Func<long, long> change)
    {
        foreach (var member in Members.GetOrAdd(part.GetType(), MembersOf))
        {
            switch (member.GetValue(part))
            {
                case long moment and >= FirstMoment:
                    member.SetValue(part, change(moment));
                    break;
                case Dictionary<int, long> moments:
                    foreach (var (key, moment) in moments.Where(entry => entry.Value >= FirstMoment).ToList())
                        moments[key] = change(moment);
                    break;
                case IDictionary { Values: var parts }:
                    VisitAll(parts, change);
                    break;
                case IList parts:
                    VisitAll(parts, change);
                    break;
                case { } inner when inner.GetType().IsDefined(typeof(ProtoContractAttribute)):
                    Visit(inner, change);
                    break;
            }
        }
    }

    private static PropertyInfo[] MembersOf(Type kind) =>
    [
        .. kind.GetProperties().Where(member => member.IsDefined(typeof(ProtoMemberAttribute)))
            .Where(member => member.PropertyType == typeof(long) || !member.PropertyType.IsValueType)
            .Where(member => member.PropertyType != typeof(string)),
    ];

    private static void VisitAll(IEnumerable parts, Func<long, long> change)
    {
        foreach (var part in parts)
        {
            if (part?.GetType().IsDefined(typeof(ProtoContractAttribute)) == true)
                Visit(part, change);
        }
    }
}
