using System.Collections;
using System.Linq.Expressions;
using System.Reflection;

namespace Tideward.Engine.Scenes;

/// <summary>
/// Follows every reference from the world's components, to find the destroyed things that somebody still knows.
/// It allocates only for a type that it meets for the first time.
/// </summary>
internal sealed class ReferenceSearch
{
    private const int UsualReach = 16_000;

    private static readonly Dictionary<Type, Reader[]> Readers = [];

    private readonly HashSet<object> seen = new(UsualReach, ReferenceEqualityComparer.Instance);
    private readonly Stack<object> open = [];

    /// <summary>Reads one reference out of an object, or out of an array's item.</summary>
    private delegate object? Reader(object holder, int index);

    public void MarkHeldSpares()
    {
        foreach (var root in World.RootList)
            Search(root);
        seen.Clear();
    }

    private static Reader[] ReadersOf(Type type) =>
        Readers.TryGetValue(type, out var known) ? known : Readers[type] = MakeReaders(type);

    private static Reader[] MakeReaders(Type type)
    {
        var holder = Expression.Parameter(typeof(object));
        var index = Expression.Parameter(typeof(int));
        var whole = Expression.Convert(holder, type);
        if (type.IsSZArray)
            return [.. Compile(Expression.ArrayIndex(whole, index))];
        return IsWorthOpening(type) ? [.. Anatomy.Of(type).References.SelectMany(ReadersFor)] : [];

        // Reflection would box a struct, and compiling every field would take too long.
        IEnumerable<Reader> ReadersFor(FieldInfo field) =>
            !MayLeadToSpare(field.FieldType) ? []
            : field.FieldType.IsValueType ? Compile(Expression.Field(whole, field))
            : [(from, _) => field.GetValue(from)];

        IEnumerable<Reader> Compile(Expression value) =>
            !MayLeadToSpare(value.Type) ? []
            : value.Type.IsValueType ? PartsOf(value).SelectMany(Compile)
            : value.NodeType == ExpressionType.ArrayIndex ? [static (array, at) => ((object?[])array)[at]]
            : [Expression.Lambda<Reader>(value, holder, index).Compile()];

        static IEnumerable<Expression> PartsOf(Expression value) =>
            Anatomy.Of(value.Type).References.Select(part => Expression.Field(value, part));
    }

    /// <summary>Whether a field of that type is worth reading. A component is, if only to see whose it is.</summary>
    private static bool MayLeadToSpare(Type type) =>
        type.IsArray ? MayLeadToSpare(type.GetElementType()!)
        : IsCollection(type) ? type.GenericTypeArguments.Any(MayLeadToSpare)
        : Anatomy.MayLeadOn(type) && (type.IsAssignableTo(typeof(Component)) || !IsSelfContained(type));

    /// <summary>Streams, tasks and the like hold nothing of the world's, and other threads may be changing them.</summary>
    private static bool IsWorthOpening(Type type) =>
        IsCollection(type) || type.IsAssignableTo(typeof(Delegate))
        || (type.Namespace?.StartsWith(nameof(Tideward)) == true && !IsSelfContained(type));

    private static bool IsCollection(Type type) => type.IsClass && type.Namespace == typeof(List<>).Namespace;

    private static bool IsSelfContained(Type type) => type.IsDefined(typeof(SelfContainedAttribute));

    private void Search(Node node)
    {
        if (node.IsShelved)
            return;
        foreach (var component in node.Components)
        {
            Open(component);
            while (open.TryPop(out var next))
                Open(next);
        }
        foreach (var child in node.ChildSpan)
            Search(child);
    }

    private void Open(object holder)
    {
        var count = (holder as Array)?.Length ?? 1;
        foreach (var read in ReadersOf(holder.GetType()))
        {
            for (var index = 0; index < count; index++)
            {
                if (read(holder, index) is { } thing)
                    Meet(thing);
            }
        }
    }

    private void Meet(object thing)
    {
        switch (thing)
        {
            case Node { IsGone: false } or Component { Node: not null, IsGone: false }:
                // What lives has its own turn.
                return;
            case Delegate { HasSingleTarget: true } handler:
                if (handler.Target is { } target)
                    Meet(target);
                return;
            case IList { Count: 0 }:
                return;
        }
        (thing as Node ?? (thing as Component)?.Node)?.Spare?.IsHeld = true;

        // No circle of references consists of lists alone, so these need no note.
        if (ReadersOf(thing.GetType()) is [_, ..] && (thing is IList || seen.Add(thing)))
            open.Push(thing);
    }
}
