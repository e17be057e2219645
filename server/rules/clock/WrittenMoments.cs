/*
 * Walks the stored members of a record by reflection and hands each moment it finds to a function,
 * whose result takes its place. Replacing across a player's shelves changes the records
 * themselves, while erasing works on a decoded copy and leaves the given bytes alone. The walk
 * goes down into nested messages, so a record must not contain itself.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using ProtoBuf;

namespace Tideward.Server;

/// <summary>All moments that are written down in a player's records.</summary>
internal static class WrittenMoments
{
    /// <summary>Numbers from here on are moments, in milliseconds since 1970. No count and no id is as large.</summary>
    public const long First = 1_000_000_000_000;

    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> Members = [];

    /// <summary>Leaves those that would no longer be known as moments.</summary>
    public static void Move(Player player, long time) =>
        Replace(player, moment => moment + time >= First ? moment + time : moment);

    public static void Replace(Player player, Func<long, long> change)
    {
        foreach (var kind in WrongClock.Kinds)
        {
            foreach (var record in player.ShelfOf(kind))
                Replace(record, change);
        }
    }

    /// <summary>The same record without them.</summary>
    public static byte[] Erase(Type kind, byte[] record)
    {
        var copy = ProtoUtils.Decode(kind, record, -1, -1);
        // Two states that differ only in their moments encode alike after this, so
        // Change.IsNothing can hold for them.
        Replace(copy, _ => 0);
        return ProtoUtils.Encode(copy);
    }

    /// <summary>Also what lies inside a record.</summary>
    private static void Replace(object part, Func<long, long> change)
    {
        foreach (var member in Members.GetOrAdd(part.GetType(), MembersOf))
        {
            switch (member.GetValue(part))
            {
                // A smaller number matches no case and stays: 999_999_999_999 is left,
                // 1_000_000_000_000 is changed.
                case long moment and >= First:
                    member.SetValue(part, change(moment));
                    break;
                // Must come before the general dictionary case, which would pass over these values
                // because a long is no message.
                case Dictionary<int, long> moments:
                    foreach (var (key, moment) in moments.Where(entry => entry.Value >= First).ToList())
                        moments[key] = change(moment);
                    break;
                case IDictionary { Values: var parts }:
                    ReplaceAll(parts, change);
                    break;
                case IList parts:
                    ReplaceAll(parts, change);
                    break;
                case { } inner when Reversal.IsMessage(inner):
                    Replace(inner, change);
                    break;
            }
        }
    }

    /// <summary>
    /// Keeps long members and those of reference types except strings; an int or an enum is never
    /// looked at.
    /// </summary>
    private static PropertyInfo[] MembersOf(Type kind) =>
    [
        .. kind.GetProperties().Where(member => member.IsDefined(typeof(ProtoMemberAttribute)))
            .Where(member => member.PropertyType == typeof(long) || !member.PropertyType.IsValueType)
            .Where(member => member.PropertyType != typeof(string)),
    ];

    private static void ReplaceAll(IEnumerable parts, Func<long, long> change)
    {
        foreach (var part in parts)
        {
            // Plain values are skipped, so numbers in a list of longs stay as they are.
            if (Reversal.IsMessage(part))
                Replace(part, change);
        }
    }
}
