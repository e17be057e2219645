using Tideward.Features.Items;

namespace Tideward.Features.Garage;

/// <summary>A material that a storey's end takes. A tap tells where more is found.</summary>
public sealed class StoreyMaterial : Component
{
    private const string Ink = "1A2138";

    [Part] private ItemFrame frame = null!;
    [Part("frame")] private Button button = null!;
    [Part] private Label itemName = null!, owned = null!;
    [Part] private Node lack = null!, enough = null!, where = null!;

    public void Show(Goods cost)
    {
        frame.ShowGoods(cost.Id);
        itemName.Text = cost.Name;
        owned.Text = $"{cost.Held} <size=20>{Game.ToColor($"/ {cost.Count}", Ink)}</size>";
        enough.Active = cost.IsHeld;
        lack.Active = where.Active = !cost.IsHeld;
        button.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(cost.Id);
    }
}
