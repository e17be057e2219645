/*
 * Spends items to shorten the time left on one running order. Init takes the chair's number,
 * stores its order and fills the labels, then calls ShowTimes. From then on OnStep and the
 * chooser's buttons lead back to ShowTimes, which works out limits and times afresh from the
 * server clock. The ok button runs a coroutine that sends the request and, on success, closes the
 * page and redraws the room.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>An order is hurried. Show it with the number of its chair.</summary>
public sealed class ScientificTaskSpeedUpPopPage : GuestPopUpPage<ScientificTaskSpeedUpPop>
{
    public override void Refresh() => ui.Init((int)data!);

    public override void StepOn() => ui.okBtn.Press();
}

/// <summary>It follows the clock, offers no more plasters than still help, and closes when the order is done.</summary>
public sealed class ScientificTaskSpeedUpPop : BaseUI, NumberChooserView.IOnButtonClick
{
    private const int DoneText = 10014110, HaveText = 10050735, SavesText = 10050739;

    [Part] public Button okBtn = null!;
    [Part] private Button closeBtn = null!, closeBtn2 = null!;
    [Part] private Label orderTx = null!, curTimeTx = null!, speedTimeTx = null!, haveItemTx = null!, savesTx = null!;
    [Part] private BackPackCell backPackCell = null!;
    [Part] private NumberChooserView numberChooserView = null!;

    private ProtoVestaOrder? protoVestaOrder;
    private int pos;
    /// <summary>
    /// The whole second last drawn. OnStep compares against it, so the labels are rewritten once a
    /// second and not at each step.
    /// </summary>
    private long shownSecond;

    private static int Item => DataTools.GetSystemId("VestaSpeedUpItem");

    public void Init(int place)
    {
        pos = place;
        // The indexer needs an entry for this chair. TechItemView opens the page just for chairs
        // whose order is in progress.
        protoVestaOrder = VestaTechTaskUI.Room.ResearchInfo[place];
        orderTx.Text = DatasManager.Get<VestaTechData>(protoVestaOrder.OrderID)!.TaskName;
        backPackCell.ShowDropItem(Item, 1);
        haveItemTx.Text = GetLanguageString(HaveText, DataTools.GetItemNum(Item));
        savesTx.Text = GetLanguageString(SavesText, (int)TechRoom.Hurry.TotalMinutes);
        ShowTimes();
    }

    public void OnAddClick(Button button) => ShowTimes();

    public void OnReduceClick(Button button) => ShowTimes();

    public void OnMinClick(Button button) => ShowTimes();

    public void OnMaxClick(Button button) => ShowTimes();

    protected override void OnCreate()
    {
        base.OnCreate();
        numberChooserView.onButtonClick = this;
        closeBtn.OnClick = closeBtn2.OnClick = _ => OLUIPage.ClosePage(page);
        okBtn.Price = Payment.Goods;
        okBtn.OnClick = _ => Run(QuestReduceCompleteCycle());
    }

    protected override void OnStep()
    {
        base.OnStep();
        // A step can come before Init has set an order, and ShowTimes relies on one.
        if (page is not { isActived: true } || protoVestaOrder is null)
            return;
        var left = TechRoom.GetOrderRemainingTime(protoVestaOrder, DataCenter.Data.UTCServerTime);
        if (left <= TimeSpan.Zero)
            OLUIPage.ClosePage(page);
        else if ((long)left.TotalSeconds != shownSecond)
            ShowTimes();
    }

    private void ShowTimes()
    {
        var left = TechRoom.GetOrderRemainingTime(protoVestaOrder!, DataCenter.Data.UTCServerTime);
        shownSecond = (long)left.TotalSeconds;
        // With 5 items and room for 3 hurries the range is 1 to 3. With no item both bounds become
        // 0, and the ok button is disabled below.
        var most = Math.Min(DataTools.GetItemNum(Item), TechRoom.MostHurries(left));
        (numberChooserView.numberMin, numberChooserView.numberMax) = (Math.Min(1, most), most);
        // Set again after the bounds, which may have shrunk as time ran; the line for the
        // shortened time reads the number afterwards.
        numberChooserView.SetNumber(numberChooserView.number);
        curTimeTx.Text = GuestTexts.Clock(left);
        speedTimeTx.Text = GuestTexts.Clock(left - (numberChooserView.number * TechRoom.Hurry));
        okBtn.Interactable = most > 0;
    }

    private IEnumerator<Wait> QuestReduceCompleteCycle()
    {
        var hurried = ServerManager.ReduceCompleteCycle(pos, numberChooserView.number);
        yield return hurried;
        if (!hurried.IsSuccess())
            yield break;
        OLUIPage.ClosePage(page);
        // The room may be inactive under this page, so inactive ones are searched too. Without a
        // room nothing is redrawn.
        OLUIPage.GetUIPage<VestaTechTaskPage>(includeInactive: true)?.ui.Init();
        GuestTexts.Tell(DoneText);
    }
}
