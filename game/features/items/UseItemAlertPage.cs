namespace Tideward.Features.Items;

/// <summary>What an action costs, and what it does.</summary>
/// <param name="itemId">The item that is paid with.</param>
/// <param name="useCount">The cost.</param>
/// <param name="useAlert">The question.</param>
/// <param name="backAction">What confirming does. Of what is for sale it offers more, if there is too little.</param>
/// <param name="useItemTitle">The standard title when empty.</param>
/// <param name="isShowcanel">Whether there is a button to cancel with.</param>
public readonly record struct UseItemData(
    int itemId, int useCount, string useAlert, Action backAction, string useItemTitle = "", bool isShowcanel = true);

/// <summary>Asks before an item is spent, and shows how much of it the player has.</summary>
public sealed class UseItemAlertPage : OLUIPage<UseItemAlert>
{
    public UseItemAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "UseItemAlert";

    public override void StepBack() => ClosePage(this);
}

/// <summary>The item, its price, what is held of it, and the question.</summary>
public sealed class UseItemAlert : BaseUI
{
    private const int TitleText = 10010367;
    private const string Enough = nameof(Palette.Text), TooFew = nameof(Palette.Short);

    [Part] private BackPackCell packCell = null!;
    [Part] private Label itemNameTxt = null!, UseCountTxt = null!, haveCountTxt = null!, AlertTxt = null!, title = null!;
    [Part] private Button btn_queding = null!, btn_quxiao = null!, bgButton = null!;

    public override void RefreshData(object? data)
    {
        if (data is not UseItemData use)
            return;
        var held = DataTools.GetItemNum(use.itemId);
        packCell.ShowDropItem(use.itemId, showTips: false);
        itemNameTxt.Text = DataTools.GetItemName(use.itemId);
        UseCountTxt.Text = Game.ToColor($"{use.useCount:N0}", held < use.useCount ? TooFew : Enough);
        haveCountTxt.Text = Game.ToColor($"{held:N0}", held > 0 ? Enough : TooFew);
        AlertTxt.Text = use.useAlert;
        title.Text = use.useItemTitle.Length > 0 ? use.useItemTitle : DataTools.GetLanguageString(TitleText);
        btn_quxiao.Node.Active = use.isShowcanel;
        var price = new Goods(use.itemId, use.useCount);
        btn_queding.Price = Payment.Of(price);
        btn_queding.Interactable = Shortfall.Of(price).NotForSale is null;
        btn_queding.OnClick = _ =>
        {
            use.backAction();
            OLUIPage.ClosePage(page);
        };
    }

    protected override void OnCreate() => btn_quxiao.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
}
