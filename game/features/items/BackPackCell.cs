namespace Tideward.Features.Items;

/// <summary>An item or a piece of equipment wherever goods are listed. A tap can explain it.</summary>
public sealed class BackPackCell : Component
{
    [Part(".")] public Button button = null!;
    [Part(".")] private ItemFrame frame = null!;
    [Part] private Node ClearFlag = null!;

    /// <summary>Lists goods below <paramref name="list"/>. Cells are made as it grows, and reused.</summary>
    public static void Fill(Node list, BackPackCell template, IReadOnlyList<int> ids, bool taken = false)
    {
        for (var index = list.Children.Count; index < ids.Count; index++)
            UGUITools.CloneUIGameObject(template, list);
        foreach (var (index, cell) in list.GetAllBelow<BackPackCell>(includeInactive: true).Index())
        {
            cell.Node.Active = index < ids.Count;
            if (cell.Node.Active)
                cell.ShowDropItem(ids[index], taken: taken);
        }
    }

    /// <summary>A count below 1 is not shown. What is <paramref name="taken"/> is ticked off.</summary>
    public void ShowDropItem(int dropItemId, int count = -1, bool showTips = true, bool taken = false)
    {
        if (dropItemId == 0)
            return;
        frame.ShowGoods(dropItemId, count);
        ClearFlag.Active = taken;
        button.OnClick = showTips ? _ => OLUIPage.ShowPage<ItemTipsPage>(dropItemId) : null;
    }
}
