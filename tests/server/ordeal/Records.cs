/*
 * Finds by reflection the concrete classes that implement IStoredRecord, and reads a player's
 * records of one such kind.
 */
using Tideward.Server;

namespace Tideward.Tests;

/// <summary>All records that a player can have.</summary>
internal static class Records
{
    public static readonly Type[] Kinds =
    [
        .. new[] { typeof(IStoredRecord).Assembly, typeof(Player).Assembly }.SelectMany(assembly => assembly.GetTypes())
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IStoredRecord))),
    ];

    /// <summary>
    /// The kind is known only at run time, so All is made for it by reflection. A second public
    /// overload of All would make GetMethod throw.
    /// </summary>
    public static IEnumerable<object> Of(Player player, Type kind) =>
        (IEnumerable<object>)typeof(Player).GetMethod(nameof(Player.All))!.MakeGenericMethod(kind).Invoke(player, null)!;
}
