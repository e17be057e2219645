/*
 * Lets the player give a pilot several of one gift at once. RefreshData takes an InitData and sets
 * the chooser's range from it, and the give button runs a coroutine that sends the number and
 * waits for the answer. Only a success, or a number of zero, closes the page from there. The
 * chooser reports its clicks back to this view, which then redraws the limits.
 */
namespace Tideward.Features.Items;

/// <summary>The player chooses how many of one gift a pilot gets.</summary>
public sealed class ItemUseAlertPage : OLUIPage<ItemUseAlertUI>
{
    public ItemUseAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupUI/ItemUseAlertUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_give.Press();

    /// <param name="protoItem">The gift, and how many there are.</param>
    /// <param name="protoGirlIndex">The pilot's id.</param>
    /// <param name="maxLevelNeedCount">How many of it bring her to the top.</param>
    /// <param name="closeAction">After she has taken them.</param>
    public sealed record InitData(ProtoItem protoItem, int protoGirlIndex, int maxLevelNeedCount, Action? closeAction = null)
    {
        /// <summary>
        /// The smaller of what is held and what is needed: with 12 held and 5 needed it is 5.
        /// </summary>
        public int Most => Math.Min(protoItem.Num, maxLevelNeedCount);

        public HttpManager.Operation Give(int count) =>
            ServerManager.GoodwillLevelUp(protoGirlIndex, new() { [protoItem.Id] = count });
    }
}

/// <summary>The gift, the number chosen, and the button that gives.</summary>
public sealed class ItemUseAlertUI : BaseUI, NumberChooserView.IOnButtonClick
{
    [Part] private BackPackCell backPackCell = null!;
    [Part] private NumberChooserView chooser = null!;
    [Part] private Label possess_num = null!, itemName = null!;
    [Part] internal Button btn_give = null!;
    [Part] private Button btn_close = null!, bgButton = null!;

    private ItemUseAlertPage.InitData gift = null!;

    public override void RefreshData(object? data)
    {
        gift = (ItemUseAlertPage.InitData)data!;
        backPackCell.ShowDropItem(gift.protoItem.Id, showTips: false);
        itemName.Text = DataTools.GetItemName(gift.protoItem.Id);
        possess_num.SetNumber(gift.protoItem.Num, "N0");
        chooser.numberMax = gift.Most;
        // One is the least, unless the most is 0. Then both limits are 0, so that the range isn't
        // turned around.
        chooser.numberMin = Math.Min(1, chooser.numberMax);
        chooser.SetNumber(1);
        chooser.ShowLimits();
    }

    public void OnAddClick(Button button) => chooser.ShowLimits();

    public void OnReduceClick(Button button) => chooser.ShowLimits();

    public void OnMinClick(Button button) => chooser.ShowLimits();

    public void OnMaxClick(Button button) => chooser.ShowLimits();

    protected override void OnCreate()
    {
        chooser.onButtonClick = this;
        btn_give.Price = Payment.Goods;
        btn_close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_give.OnClick = _ => Run(Give());
    }

    private IEnumerator<Wait> Give()
    {
        // With 0 chosen nothing is sent and closeAction isn't called; the page just closes.
        if (chooser.number > 0)
        {
            var giving = gift.Give(chooser.number);
            yield return giving;
            // A refusal leaves the page open with the number still chosen, and closeAction doesn't
            // run.
            if (!giving.IsSuccess())
                yield break;
            gift.closeAction?.Invoke();
        }

        OLUIPage.ClosePage(page);
    }
}
