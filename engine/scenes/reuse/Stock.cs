namespace Tideward.Engine.Scenes;

/// <summary>
/// Things of one make that are used over and over. One is taken here and destroyed like any other; when it comes again it is,
/// down to its last field, as <paramref name="build"/> left it. See engine/scenes/reuse/README.md.
/// </summary>
/// <param name="build">Makes the thing the same way each time, and leaves no trace of it outside its own nodes.</param>
public sealed class Stock<T>(Recycler recycler, Func<T> build) where T : Component
{
    private readonly Stack<Spare> shelf = [];
    private T? twin;
    private int made;
    private int wanted;

    private Action Order => field ??= BuildAhead;

    /// <summary>Has so many in all made ahead, over the next frames.</summary>
    public void Reserve(int count)
    {
        for (; wanted < count; wanted++)
            recycler.Order(Order);
    }

    public T Take(Node parent)
    {
        if (shelf.Count == 0)
            Refill();
        var spare = shelf.Pop();
        recycler.Lend(spare);
        spare.Renew(parent);
        return (T)spare.Part;
    }

    // It grows before all are taken, or it would have to search for each one.
    private void Refill()
    {
        if (recycler.MayRefill(shelf))
            recycler.Collect();
        if (4 * shelf.Count <= made)
            Reserve(Math.Max(2 * made, 1));
        if (shelf.Count == 0)
            Build();
    }

    private void BuildAhead()
    {
        if (made < wanted)
            Build();
    }

    private void Build()
    {
        twin ??= build();
        shelf.Push(new Spare(build(), twin, shelf));
        shelf.EnsureCapacity(++made);
        recycler.MakeRoom();
    }
}
