using Tideward.Features.Building;

namespace Tideward.Features.Garage;

/// <summary>A material that a storey's end takes. While it is short, a button leads to more.</summary>
public sealed class StoreyMaterial : Component
{
    [Part] private ItemFrame frame = null!;
    [Part("frame")] private Button button = null!;
    [Part] private Label itemName = null!, owned = null!;
    [Part] private Button btn_get = null!;
    [Part] private Node lack = null!, enough = null!;

    public void Show(Goods cost)
    {
        frame.ShowGoods(cost.Id);
        itemName.Text = cost.Name;
        owned.Text = $"{cost.Held} <size=20>{Game.ToColor($"/ {cost.Count}", nameof(Palette.Text))}</size>";
        enough.Active = cost.IsHeld;
        lack.Active = btn_get.Node.Active = !cost.IsHeld;
        button.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(cost.Id);
        btn_get.OnClick = _ => GoAndGet(cost.Id);
    }

    /// <summary>A supply day hands them out, or the counter of the works sells them.</summary>
    private static void GoAndGet(int material)
    {
        if (WeekdayStages.LineWith(material) is { } line)
            Doors.Open(ButtonOpenType.SupplyPreparation, () => OLUIPage.ShowPage<WeekActivityPage>(line));
        else
            DevelopDoor.OpenAt(RecruitWidgetUI.ExchangeTab);
    }
}
