/*
 * Copies a collection's items when an imprint is taken and later puts them back into the same
 * object, so references to it stay valid. KindFor chooses a wrapper class for each type and caches
 * it with its invokers; Of creates the wrapper and widens the collection. The copies are shallow:
 * an item that is an object comes back as the same reference, in whatever state it then has.
 */
using System.Collections;
using System.Reflection;

namespace Tideward.Engine.Scenes;

/// <summary>
/// A collection's share of an <see cref="Imprint"/>. Only its items are put back, so it keeps the room that it has gained.
/// </summary>
internal abstract class Contents
{
    /// <summary>Free places that each collection is given, so that an ordinary life does not make it grow.</summary>
    private const int Room = 8;

    /// <summary>
    /// Null is stored too, for types that are not handled as collections, so each type is examined
    /// only once.
    /// </summary>
    private static readonly Dictionary<Type, Kind?> Kinds = [];

    protected abstract int Count { get; }

    public static bool IsCollection(object thing) => thing is IEnumerable && KindFor(thing.GetType()) is not null;

    public static Contents Of(object collection)
    {
        var kind = KindFor(collection.GetType())!;
        var contents = (Contents)kind.Create.Invoke(collection);
        // A list of 3 items gets room for at least 11; an array has no such method and is left
        // alone.
        kind.EnsureCapacity?.Invoke(collection, contents.Count + Room);
        return contents;
    }

    public abstract void Restore();

    private static Kind? KindFor(Type type)
    {
        if (Kinds.TryGetValue(type, out var known))
            return known;
        // A dictionary yields a single item type here, its key-value pair, and so fits
        // OfCollection.
        var items = type.GetInterface(typeof(IReadOnlyCollection<>).Name)?.GenericTypeArguments ?? [];
        var family = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        // Stack and Queue need their own wrappers because they do not implement the generic
        // ICollection. With null, an Imprint records the object's fields instead.
        var kind = type.IsSZArray ? typeof(OfArray<>)
            : family == typeof(Stack<>) ? typeof(OfStack<>)
            : family == typeof(Queue<>) ? typeof(OfQueue<>)
            : family?.Namespace == typeof(List<>).Namespace && items is [_] ? typeof(OfCollection<>)
            : null;
        return Kinds[type] = kind is null ? null : new(
            ConstructorInvoker.Create(kind.MakeGenericType(items).GetConstructors()[0]),
            type.GetMethod(nameof(List<>.EnsureCapacity)) is { } method ? MethodInvoker.Create(method) : null);
    }

    private sealed record Kind(ConstructorInvoker Create, MethodInvoker? EnsureCapacity);

    private sealed class OfArray<T>(T[] array) : Contents
    {
        private readonly T[] items = [.. array];

        protected override int Count => items.Length;

        public override void Restore() => items.CopyTo(array, 0);
    }

    private sealed class OfCollection<T>(ICollection<T> collection) : Contents
    {
        private readonly T[] items = [.. collection];

        protected override int Count => items.Length;

        public override void Restore()
        {
            collection.Clear();
            foreach (var item in items)
                collection.Add(item);
        }
    }

    private sealed class OfStack<T>(Stack<T> stack) : Contents
    {
        /// <summary>
        /// A stack enumerates from the top: after pushes of 1, 2, 3 it gives 3, 2, 1. Reversed, the
        /// copy can be pushed in order and leaves 3 on top again.
        /// </summary>
        private readonly T[] items = [.. stack.Reverse()];

        protected override int Count => items.Length;

        public override void Restore()
        {
            stack.Clear();
            foreach (var item in items)
                stack.Push(item);
        }
    }

    private sealed class OfQueue<T>(Queue<T> queue) : Contents
    {
        /// <summary>
        /// A queue enumerates oldest first, which is already the order for Enqueue.
        /// </summary>
        private readonly T[] items = [.. queue];

        protected override int Count => items.Length;

        public override void Restore()
        {
            queue.Clear();
            foreach (var item in items)
                queue.Enqueue(item);
        }
    }
}
