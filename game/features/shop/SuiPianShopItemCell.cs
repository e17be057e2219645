namespace Tideward.Features.Shop;

/// <summary>A good on its shelf. The tag below it is the button; when it is sold out, the tag says when there is more.</summary>
public sealed class SuiPianShopItemCell : Component
{
    private const string Hot = "热销", First = "首冲";
    private const int HotText = 10010853, FirstText = 10010860, FreeText = 10014054;
    private const int RestockText = 10011775, BoughtText = 10050322, UnlimitedText = 10050323;

    /// <summary>Seconds in a unit, and its name.</summary>
    private static readonly (int Seconds, int Text)[] Units = [(86400, 10010671), (3600, 10011031), (60, 10011032), (1, 10050321)];

    [Part] private BackPackCell backPackcell = null!;
    [Part] private Label NameTxt = null!, piceTxt = null!, limitTxt = null!, restockTxt = null!, markTxt = null!;
    [Part] private Image moneyIcon = null!, mark = null!;
    [Part] private Node mask = null!;
    [Part] private Button btn_Buy = null!;

    private ShopData good = null!;
    private Action bought = null!;
    private bool isSoldOut;

    private int Bought => DataTools.GetShopItemBuyCount(good.ID);

    public void Refresh(ShopData row, Action whenBought)
    {
        (good, bought) = (row, whenBought);
        Node.Name = $"Good{row.ID}";
        isSoldOut = Purchases.Left(good, Bought) < 1;
        var price = Purchases.PriceOf(good, Bought, 1);
        backPackcell.ShowDropItem(good.ItemID, good.Count);
        NameTxt.Text = good.Name;
        piceTxt.Text = price.Count > 0 ? $"{price.Count:N0}" : DataTools.GetLanguageString(FreeText);
        moneyIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(price.Id) ?? "");
        moneyIcon.Node.Active = price.Count > 0;
        limitTxt.Text = good.BuyLimitType == BuyLimitType.None
            ? DataTools.GetLanguageString(UnlimitedText)
            : string.Format(DataTools.GetLanguageString(BoughtText), Bought, good.BuyLimitNum);
        mark.Node.Active = good.MarkType == Hot || (good.MarkType == First && Bought < 1);
        markTxt.TextId = good.MarkType == Hot ? HotText : FirstText;
        mask.Active = restockTxt.Node.Active = isSoldOut;
        btn_Buy.Node.Active = !isSoldOut;
        btn_Buy.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = good.ID, exchangeCallBack = bought });
    }

    /// <summary>What was sold out comes back by itself when the server says so.</summary>
    protected override void OnStep()
    {
        if (!isSoldOut)
            return;
        if (Purchases.Left(good, Bought) > 0)
        {
            Refresh(good, bought);
            return;
        }

        var left = (DataTools.FromUnixTimestamp(DataTools.GetProtoShopItem(good.ID).RefreshTime) - DataCenter.Data.ServerTime).TotalSeconds;
        if (Array.Find(Units, unit => left >= unit.Seconds) is { Seconds: > 0 } largest)
        {
            var time = $"{(int)left / largest.Seconds}{DataTools.GetLanguageString(largest.Text)}";
            restockTxt.Text = string.Format(DataTools.GetLanguageString(RestockText), time);
        }
    }
}
