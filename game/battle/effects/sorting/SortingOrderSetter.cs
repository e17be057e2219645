namespace Tideward.Battles.Effects;

/// <summary>Holds the drawer of its node at an order, or else reports the order that others gave it.</summary>
public sealed class SortingOrderSetter : Component
{
    public int sortingOrder;
    public bool enableToSet;

    private Drawer? renderer;

    protected override void OnStart() => renderer = Node.Get<Drawer>();

    protected override void OnStep()
    {
        if (enableToSet)
            renderer?.Order = sortingOrder;
        else
            sortingOrder = renderer?.Order ?? sortingOrder;
    }
}
