using Tideward.Features.Items;

namespace Tideward.Features.Garage;

/// <summary>A material that a storey's end takes. A tap tells where more is found.</summary>
public sealed class StoreyMaterial : Component
{
    private const string Enough = "2C9C84", TooFew = "D8402F";

    [Part] private ItemFrame frame = null!;
    [Part("frame")] private Button button = null!;
    [Part] private Label itemName = null!, owned = null!;
    [Part] private Node lack = null!, enough = null!, where = null!;

    public void Show(Goods cost)
    {
        var has = DataTools.GetItemNum(cost.Id);
        frame.ShowGoods(cost.Id);
        itemName.Text = DatasManager.Get<ItemData>(cost.Id)?.Name ?? "";
        owned.Text = $"{Game.ToColor($"{has}", has < cost.Count ? TooFew : Enough)} <size=20>/ {cost.Count}</size>";
        enough.Active = has >= cost.Count;
        lack.Active = where.Active = has < cost.Count;
        button.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(cost.Id);
    }
}
