using System.Collections;

namespace Tideward.Engine.Scenes;

/// <summary>
/// Finds all that an object owns. A twin that was made the same way tells that from the rest: whatever both refer to is shared.
/// </summary>
internal sealed class Belongings
{
    private readonly HashSet<object> objects = new(ReferenceEqualityComparer.Instance);

    public static HashSet<object> Of(object owner, object twin)
    {
        var belongings = new Belongings();
        belongings.Gather(owner, twin);
        return belongings.objects;
    }

    private void Gather(object? own, object? twin)
    {
        if (own is null || own == twin || Anatomy.IsOpaque(own.GetType()))
            return;
        if (own.GetType() != twin?.GetType())
            throw new InvalidOperationException($"Two things that were made alike differ: {own} against {twin ?? "nothing"}.");
        if (own is Delegate handlers)
        {
            GatherEach(TargetsOf(handlers), TargetsOf((Delegate)twin));
        }
        else if (own is ValueType || objects.Add(own))
        {
            if (Contents.IsCollection(own))
                GatherEach((IEnumerable)own, (IEnumerable)twin);
            else
                GatherFields(own, twin);
        }

        static IEnumerable TargetsOf(Delegate handlers) => handlers.GetInvocationList().Select(handler => handler.Target);
    }

    private void GatherEach(IEnumerable own, IEnumerable twin)
    {
        foreach (var (item, twinItem) in own.Cast<object?>().Zip(twin.Cast<object?>()))
            Gather(item, twinItem);
    }

    private void GatherFields(object own, object twin)
    {
        var anatomy = Anatomy.Of(own.GetType());

        // What is made at first need is made now, or it would be made anew in every life.
        foreach (var lazy in anatomy.LazyProperties)
            Gather(lazy.GetValue(own), lazy.GetValue(twin));
        foreach (var field in anatomy.References)
            Gather(field.GetValue(own), field.GetValue(twin));
    }
}
