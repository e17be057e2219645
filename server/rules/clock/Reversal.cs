using System.Collections;
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Text.Json;
using ProtoBuf;

namespace Tideward.Server;

/// <summary>Takes back a change to a record, and leaves what has been done to it since.</summary>
internal static class Reversal
{
    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> Members = [];

    /// <summary>Whether it is stored part by part, and not only as a whole.</summary>
    public static bool IsMessage([NotNullWhen(true)] object? part) => part?.GetType().IsDefined(typeof(ProtoContractAttribute)) == true;

    public static bool AreSame(object? one, object? other) =>
        ReferenceEquals(one, other) || JsonSerializer.Serialize(one) == JsonSerializer.Serialize(other);

    /// <summary>
    /// Gives each part of the record that is still as the change has left it the value from before. The others are what is left
    /// of the change: where nothing is, before becomes like after.
    /// </summary>
    public static void TakeBack(object before, object after, object record)
    {
        foreach (var member in Members.GetOrAdd(record.GetType(), MembersOf))
        {
            var (was, became, now) = (member.GetValue(before), member.GetValue(after), member.GetValue(record));
            if (AreSame(was, became))
                continue;
            if (AreSame(became, now))
            {
                member.SetValue(record, was);
                member.SetValue(before, became);
            }
            else if (was is IDictionary old && became is IDictionary changed && now is IDictionary entries)
                TakeBackEntries(old, changed, entries);
            else if (IsMessage(was) && IsMessage(became) && IsMessage(now))
                TakeBack(was, became, now);
        }
    }

    private static void TakeBackEntries(IDictionary before, IDictionary after, IDictionary entries)
    {
        foreach (var key in before.Keys.Cast<object>().Union(after.Keys.Cast<object>()).ToList())
        {
            var (was, became, now) = (before[key], after[key], entries[key]);
            if (AreSame(was, became))
                continue;
            if (IsMessage(was) && IsMessage(became) && IsMessage(now))
            {
                TakeBack(was, became, now);
            }
            else if (AreSame(became, now))
            {
                Copy(key, before, entries);
                Copy(key, after, before);
            }
        }
    }

    private static void Copy(object key, IDictionary from, IDictionary to)
    {
        if (from.Contains(key))
            to[key] = from[key];
        else
            to.Remove(key);
    }

    private static PropertyInfo[] MembersOf(Type kind) =>
        [.. kind.GetProperties().Where(member => member.IsDefined(typeof(ProtoMemberAttribute)) && member.CanWrite)];
}
