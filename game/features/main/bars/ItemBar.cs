using Tideward.Features.Shop;

namespace Tideward.Features.Main;

/// <summary>The player's count of one item. A press explains it; with the shop open, its plus leads to more of it.</summary>
public sealed class ItemBar : Element
{
    private const int NoShopText = 10010866;

    /// <summary>The margins of the amount: without a plus it moves to the edge.</summary>
    private static readonly Vector4 BesidePlus = new(34, 0, 34, 0), Alone = new(34, 0, 14, 0);

    /// <summary>The item, by its id or by the system value that names it.</summary>
    public int itemIndex;
    public string? systemKey;

    public TopBarItemType topBarItemType;
    public bool canBeBought;

    [Part(".")] private Button button = null!;
    [Part("Amount")] private Label text = null!;
    [Part] private Image icon = null!;
    [Part("Plus")] private Button plus = null!;

    public void Change()
    {
        if (!DatasManager.isInit)
            return;
        var item = systemKey is null ? itemIndex : DataTools.GetSystemId(systemKey);
        var amount = DataTools.GetItemNum(item);
        text.Text = systemKey is null ? $"{amount}" : DataTools.GetMoneyValue(amount);
        plus.Node.Active = canBeBought && DataTools.CheckButtonOpen(ButtonOpenType.Shop);
        text.Box.Inset = plus.Node.Active ? BesidePlus : Alone;
        icon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(item) ?? "") ?? icon.Sprite;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        button.OnClickDown = _ => Explain();
        plus.OnClick = _ => BuyMore();
    }

    /// <summary>A counter that can change to another item explains the one that it shows.</summary>
    private void Explain()
    {
        if (systemKey is null && DatasManager.TryGet1<ItemData>(itemIndex) is { } item)
            TopBarAlertUI.CreateFor(item, Box);
        else
            TopBarAlertUI.CreateAndSetPostion(topBarItemType, Box, note: canBeBought && !plus.Node.Active ? NoShopText : 0);
    }

    private void BuyMore()
    {
        if (topBarItemType == TopBarItemType.Gold)
            ExChangeAlertPage.ShowGoldExchange(null, null);
        else if (topBarItemType == TopBarItemType.Diamond)
            ShopPage.OpenAt(ShopUI.SaltTab);
        else
            Doors.Open(ButtonOpenType.Shop);
    }

    protected override void OnEnable()
    {
        MessageCenter.AddListener(MsgType.ProtoItemChanged, Change);
        Change();
    }

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.ProtoItemChanged, Change);
}
