using ProtoBuf;

namespace Tideward.Server;

/// <summary>One record before and after; null where there was none.</summary>
[ProtoContract]
internal sealed class Change
{
    [ProtoMember(1)] public string Kind { get; set; } = "";
    [ProtoMember(2)] public string Id { get; set; } = "";
    [ProtoMember(3)] public byte[]? Before { get; set; }
    [ProtoMember(4)] public byte[]? After { get; set; }

    public bool IsNothing => Before is null ? After is null : After is not null && Before.SequenceEqual(After);

    private Type? Type => Array.Find(WrongClock.Kinds, kind => kind.Name == Kind);

    /// <summary>What an action does to her records of these kinds.</summary>
    public static List<Change> MadeBy(Player player, IEnumerable<Type> kinds, Action action)
    {
        var before = kinds.ToDictionary(kind => kind, kind => player.ShelfOf(kind).Copy());
        action();
        return
        [
            .. from shelf in before
               let had = shelf.Value
               let has = player.ShelfOf(shelf.Key).Copy()
               from id in had.Keys.Union(has.Keys)
               let change = new Change
               {
                   Kind = shelf.Key.Name,
                   Id = id,
                   Before = had.GetValueOrDefault(id),
                   After = has.GetValueOrDefault(id),
               }
               where !change.IsNothing
               select change,
        ];
    }

    /// <inheritdoc cref="IShelf.TakeBack"/>
    public byte[]? TakeBack(Player player) => Type is { } kind ? player.ShelfOf(kind).TakeBack(Id, Before, After) : After;

    /// <summary>The record becomes as it was before, and its present state takes the place of that.</summary>
    public void ExchangeWith(Player player)
    {
        var now = player.ShelfOf(Type!).Copy().GetValueOrDefault(Id);
        player.ShelfOf(Type!).TakeBack(Id, Before, now);
        Before = now;
    }

    /// <summary>The state before, without whatever is in that state of the record as the change has made it.</summary>
    public byte[] LeftBy(byte[] record)
    {
        var left = Decode(Before!);
        Reversal.TakeBack(left, Decode(After!), Decode(record));
        return ProtoUtils.Encode(left);

        object Decode(byte[] state) => ProtoUtils.Decode(Type!, state, -1, -1);
    }

    /// <summary>Moments mean nothing by another clock.</summary>
    public Change WithoutMoments()
    {
        return new() { Kind = Kind, Id = Id, Before = Without(Before), After = Without(After) };

        byte[]? Without(byte[]? state) => state is null ? null : WrittenMoments.Erase(Type!, state);
    }
}
