/*
 * Turns the node's depth into its drawer's order in each step, until a lock holds a given order
 * instead.
 */
namespace Tideward.Battles.Effects;

/// <summary>Orders the one drawer of its node by depth.</summary>
public sealed class SortingOrderUpdate : Component
{
    public int ExtraSortingOrder;
    public bool LockSortingOrder;

    private Drawer? renderer;

    /// <summary>
    /// The setter adds the extra and the getter does not take it off: with an extra of 5, 100 is
    /// read back as 105.
    /// </summary>
    public int sortingOrder
    {
        get => renderer?.Order ?? 0;
        set => renderer?.Order = value + ExtraSortingOrder;
    }

    public void LockSortingRoderTo(int order)
    {
        LockSortingOrder = true;
        sortingOrder = order;
    }

    protected override void OnCreate() => renderer = Node.Get<Drawer>();

    protected override void OnEnable()
    {
        if (LockSortingOrder)
            sortingOrder = 0;
    }

    protected override void OnStep()
    {
        if (!LockSortingOrder)
            sortingOrder = SortingOrderGroupUpdate.OrderByDepth(Node);
    }
}
