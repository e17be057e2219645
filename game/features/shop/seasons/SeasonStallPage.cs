namespace Tideward.Features.Shop;

/// <summary>A season's stall over the page that leads to it. Its data is the <see cref="SeasonShelf.Stall"/>.</summary>
public sealed class SeasonStallPage : OLUIPage<SeasonStallUI>
{
    public SeasonStallPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(SeasonStallUI);

    protected override OperationCode[] Needs => [OperationCode.GetShopList];

    public override void StepBack() => ClosePage(this);
}

public sealed class SeasonStallUI : BaseUI
{
    /// <summary>The stall is as high as its goods, and two rows at most: the others scroll.</summary>
    private const float BareHeight = 92, RowHeight = 174;

    private const int GoodsInRow = 5, MostRows = 2;

    [Part] private Button closeButton = null!, bgButton = null!;
    [Part("Words/Title")] private Label title = null!;
    [Part] private SeasonShelf shelf = null!;
    [Part("Panel")] private Box panel = null!;

    public override void RefreshData(object? data)
    {
        var stall = (SeasonShelf.Stall)data!;
        title.Text = DatasManager.Get<ShopListData>(stall.Shop)!.ShopName;
        shelf.Show(stall);
        var rows = (ShopUI.GetShopDataList(stall.Shop).Count + GoodsInRow - 1) / GoodsInRow;
        panel.Height = BareHeight + Math.Clamp(rows, 1, MostRows) * RowHeight;
    }

    protected override void OnCreate() => closeButton.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
}
