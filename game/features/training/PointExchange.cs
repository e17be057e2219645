/*
 * Lets the player choose a number of one good and exchanges it. Show works out how many are left
 * for stamps, Choose redraws everything for a number, and Exchange sends that number. While some
 * are left for stamps, they limit the number; after that the price is in tools and has no upper
 * limit here.
 */
namespace Tideward.Features.Training;

/// <summary>
/// How many of one good the player takes for her stamps. When those are used up, it costs tools, as often as she likes.
/// </summary>
public sealed class PointExchange : Component
{
    private const int PointsText = 10012142, ToolsText = 10012141;
    private const int Ten = 10;

    public Action? Exchanged;

    [Part] private Button bgButton = null!, btn_close = null!, btn_Exchange = null!;
    [Part] private Button btn_Add = null!, btn_reduce = null!, btn_AddTen = null!, btn_AddMax = null!;
    [Part] private Label lbl_NameTxt = null!, lbl_BuyCountAndName = null!, lbl_buycountDesc = null!;
    [Part] private Label lbl_Buycount = null!, lbl_HintTxt = null!;
    [Part] private BackPackCell exchangeBigItem = null!;

    private PointConversionData good = null!;
    private int exchangeCount;

    /// <summary>How many there still are for stamps; 0 when only tools are taken.</summary>
    private int canExchangeCount;

    private bool IsForStamps => canExchangeCount > 0;

    public void Show(PointConversionData chosen, ProtoActivity season)
    {
        good = chosen;
        // With a Frequency of 5 and 3 taken, 2 are left. With 5 taken it is 0, which switches the
        // dialog to tools.
        canExchangeCount = Math.Max(0, good.Frequency - season.PointConversionDatas.GetValueOrDefault(good.ID));
        Node.Active = true;
        lbl_NameTxt.Text = good.ExchangeName;
        Choose(1);
    }

    public void Hide() => Node.Active = false;

    protected override void OnCreate()
    {
        bgButton.OnClick = btn_close.OnClick = _ => Hide();
        // The handlers check no range themselves. Choose turns off the buttons that would leave
        // it, so a new way to change the number needs the same care.
        btn_Add.OnClick = _ => Choose(exchangeCount + 1);
        btn_reduce.OnClick = _ => Choose(exchangeCount - 1);
        btn_AddTen.OnClick = _ => Choose(exchangeCount + Ten);
        btn_AddMax.OnClick = _ => Choose(canExchangeCount);
        btn_Exchange.Price = Payment.Goods;
        btn_Exchange.OnClick = _ => Run(Exchange());
    }

    private void Choose(int count)
    {
        exchangeCount = count;
        // Single expects exactly one kind of good in the content and throws otherwise.
        var goods = Goods.In(good.ContentID).Single();
        var name = DatasManager.Get<ItemData>(goods.Id)!.Name;
        // One exchange can bring several pieces: a content of 10, taken 3 times, shows 30.
        exchangeBigItem.ShowDropItem(goods.Id, goods.Count * count);
        lbl_Buycount.SetNumber(count);
        lbl_BuyCountAndName.Text = $"{name} ×{goods.Count * count}";
        lbl_buycountDesc.Text = IsForStamps
            ? DataTools.GetLanguageString(PointsText, good.Consume * count, goods.Count * count, name)
            : "";
        lbl_HintTxt.Text = IsForStamps ? "" : ToolsPrice(count);
        // The number can go down to 0, where both exchanging and reducing are turned off, so it
        // does not become negative.
        btn_Exchange.Interactable = btn_reduce.Interactable = count > 0;
        btn_Add.Interactable = !IsForStamps || count < canExchangeCount;
        // With 12 left for stamps, ten more can be added at 2, which gives 12, but not at 3.
        btn_AddTen.Interactable = !IsForStamps || count + Ten <= canExchangeCount;
        // With tools canExchangeCount is 0, so this button stays off and cannot set the number
        // back to 0.
        btn_AddMax.Interactable = count < canExchangeCount;
    }

    private string ToolsPrice(int count)
    {
        var tools = Goods.In(good.PurchaseConsumption).Single();
        return DataTools.GetLanguageString(ToolsText, tools.Count * count, DatasManager.Get<ItemData>(tools.Id)!.Name);
    }

    private IEnumerator<Wait> Exchange()
    {
        var request = ServerManager.ActivityPointConversion(good.ActivityID, good.ID, exchangeCount);
        yield return request;
        // After a failure the dialog stays open with its number.
        if (!request.IsSuccess())
            yield break;
        Hide();
        OLUIPage.ShowPage<AwardAlertPage>();
        // The owner redraws only after a successful exchange.
        Exchanged?.Invoke();
    }
}
