/*
 * Each step turns the node's depth into an order and assigns it to sortingOrder, whose setter
 * writes it to the drawers that OnCreate collected. A lock stops this, and the order last assigned
 * stays. The drawers are collected once, so those that join the node later are not ordered here.
 */
namespace Tideward.Battles.Effects;

/// <summary>Gives everything drawn below its node one place in the drawing order: by depth, or a locked one.</summary>
public sealed class SortingOrderGroupUpdate : Component
{
    /// <summary>
    /// Leaves 2767 orders up to short.MaxValue for the extra order and a drawer's offset before the
    /// setter has to clamp.
    /// </summary>
    private const int DepthLimit = 30000;

    public int ExtraSortingOrder;
    public bool LockSortingOrder;

    private Drawer[] renderers = [];
    private int[] defaultSortingOrders = [];

    public int RealSortingOrder { get; private set; }

    public int sortingOrder
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < renderers.Length; i++)
            {
                RealSortingOrder =
                    Math.Clamp(value + ExtraSortingOrder + defaultSortingOrders[i], short.MinValue, short.MaxValue);
                renderers[i].Order = RealSortingOrder;
            }
        }
    }

    public static int OrderByDepth(Node node) =>
        Math.Clamp(GameTools.GetSortingOrderByZPosition(node.Position.Z), -DepthLimit, DepthLimit);

    public void LockSortingRoderTo(int order)
    {
        LockSortingOrder = true;
        sortingOrder = order;
    }

    public void UnLockSortingOrder() => LockSortingOrder = false;

    public void SetExtraSortingOrder(int order)
    {
        ExtraSortingOrder = order;
        OnStep();
    }

    protected override void OnCreate()
    {
        renderers = Node.GetAllBelow<Drawer>(includeInactive: true);
        var keepsOffsets = Array.Exists(renderers, renderer => renderer is Particles);
        // With particles among them, drawers keep their own orders as offsets: 2 and 5 become 102
        // and 105 at a value of 100. Otherwise they share one order.
        defaultSortingOrders = Array.ConvertAll(renderers, renderer => keepsOffsets ? renderer.Order : 0);
        RealSortingOrder = defaultSortingOrders.FirstOrDefault();
        // These would write their own order to the same drawers in each step.
        foreach (var single in Node.GetAllBelow<SortingOrderUpdate>(includeInactive: true))
            single.Destroy();
    }

    protected override void OnEnable()
    {
        if (LockSortingOrder)
            LockSortingRoderTo(sortingOrder);
    }

    protected override void OnStep()
    {
        if (!LockSortingOrder)
            sortingOrder = OrderByDepth(Node);
    }
}
