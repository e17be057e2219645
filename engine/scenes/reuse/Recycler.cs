namespace Tideward.Engine.Scenes;

/// <summary>
/// Serves some <see cref="Stock{T}"/>s for as long as it lives: builds what they reserve, and gives them back what has been
/// destroyed and forgotten.
/// </summary>
[SelfContained]
public sealed class Recycler : Component
{
    /// <summary>Time for the engine's own lists (contacts, tweens, routines) to let go of a destroyed thing.</summary>
    private const float RestSeconds = 1;

    private const int BuildsAFrame = 2;

    private readonly Queue<Action> orders = [];
    private readonly List<Spare> lent = [];
    private readonly ReferenceSearch search = new();
    private int searchFrame = -1;
    private int stocked;

    /// <summary>Shelves all that has rested and that nothing in the world refers to any more.</summary>
    public void Collect()
    {
        searchFrame = Clock.Frame;
        foreach (var spare in lent)
            spare.IsHeld = false;
        search.MarkHeldSpares();
        lent.RemoveAll(static spare =>
        {
            var isFree = HasRested(spare) && !spare.IsHeld;
            if (isFree)
                spare.Shelf.Push(spare);
            return isFree;
        });
    }

    internal void Order(Action build) => orders.Enqueue(build);

    internal void MakeRoom() => lent.EnsureCapacity(++stocked);

    internal void Lend(Spare spare) => lent.Add(spare);

    /// <summary>Whether it is worth a search to fill that shelf.</summary>
    internal bool MayRefill(Stack<Spare> shelf)
    {
        foreach (var spare in lent)
        {
            if (spare.Shelf == shelf && HasRested(spare))
                return searchFrame != Clock.Frame;
        }
        return false;
    }

    protected override void OnStep()
    {
        for (var built = 0; built < BuildsAFrame && orders.TryDequeue(out var build); built++)
            build();
    }

    private static bool HasRested(Spare spare) => spare.Part.IsGone && spare.EndedAt.SecondsAgo >= RestSeconds;
}
