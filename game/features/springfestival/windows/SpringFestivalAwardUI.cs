/*
 * Shows the festival's awards in two lists, split by whether their show type is Equipment. Show
 * runs at each opening and refills both lists through Fill, which reuses the cells that are
 * already there.
 */
using Tideward.Features.Items;

namespace Tideward.Features.SpringFestival;

public sealed class SpringFestivalAwardPage : SpringFestivalWindowPage<SpringFestivalAwardUI>;

/// <summary>The great things that the tower has to give.</summary>
public sealed class SpringFestivalAwardUI : SpringFestivalChildWindow
{
    private const int Equipment = 0;

    [Part] private Node EquipAwardLoopList = null!, ItemAwardLoopList = null!, cell = null!;

    public override void Show()
    {
        base.Show();
        var awards = DatasManager.Gets<SpringFestivalAwardData>().ToLookup(award => award.SpringFestivalAwardShowType == Equipment);
        Fill(EquipAwardLoopList, [.. awards[true]]);
        Fill(ItemAwardLoopList, [.. awards[false]]);
    }

    private void Fill(Node list, List<SpringFestivalAwardData> awards)
    {
        // Cells are added but not removed: with 5 cells and 3 awards, the loop below hides the
        // last two, and a longer list shows them again.
        while (list.Children.Count < awards.Count)
            UGUITools.CloneUIGameObject(cell, list);
        foreach (var (index, shown) in list.Children.Index())
        {
            shown.Active = index < awards.Count;
            if (!shown.Active)
                continue;
            shown.Require<BackPackCell>("equip").ShowDropItem(awards[index].Goods);
            shown.Require<Label>("name").Text = DatasManager.Get<ItemData>(awards[index].Goods)?.Name ?? "";
        }
    }
}
