namespace Tideward.Features.Shop;

/// <summary>Shows one good after the other in large. A tap buys it.</summary>
public sealed class ShopPoster : Component
{
    private const float SecondsEach = 5;

    [Part] private Label poster_name = null!, poster_text = null!;
    [Part(Optional = true)] private Image? picture = null;
    [Part] private Button btn_poster = null!;

    private ShopData[] goods = [];
    private int shown;
    private float since;

    /// <summary>Goods that the tables no longer have are left away.</summary>
    public void Show(IEnumerable<ShopData?> offers)
    {
        goods = [.. offers.OfType<ShopData>()];
        Node.Active = goods.Length > 0;
        shown = 0;
        Turn();
    }

    protected override void OnCreate() => btn_poster.OnClick = _ =>
        OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = goods[shown].ID });

    protected override void OnStep()
    {
        since += Clock.RealDelta;
        if (since < SecondsEach || goods.Length < 2)
            return;
        shown = (shown + 1) % goods.Length;
        Turn();
    }

    private void Turn()
    {
        since = 0;
        if (goods.Length == 0)
            return;
        var item = DatasManager.Get<ItemData>(goods[shown].ItemID);
        poster_name.Text = goods[shown].Name;
        poster_text.Text = item?.Description ?? "";
        picture?.Sprite = Game.Load<Sprite>(item?.Icon ?? "");
    }
}
