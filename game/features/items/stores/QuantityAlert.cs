namespace Tideward.Features.Items;

/// <summary>What a pop-up of the stores is about.</summary>
/// <param name="Item">The item, and how many are held.</param>
/// <param name="Done">Told how many were used or sold, once the pop-up has closed.</param>
/// <param name="Most">How many may go, if not all.</param>
/// <param name="Reason">Why no more of them may go, if the player should know.</param>
public sealed record ChosenItem(ProtoItem Item, Action<int>? Done = null, int Most = int.MaxValue, string Reason = "")
{
    public int Limit => Math.Min(Item.Num, Most);
}

/// <summary>The player chooses how many of one item are used or sold.</summary>
public abstract class QuantityAlertUI : BaseUI, NumberChooserView.IOnButtonClick
{
    private const int HeldText = 10011586, MostText = 10055051;

    [Part] protected NumberChooserView chooser = null!;
    [Part] private BackPackCell chushou_ItemCell = null!;
    [Part] private Label itemTitleName = null!, HaveshuliangTxt = null!, reason = null!;
    [Part] private Button btn_QuechushouItem = null!, closeBtn = null!, bgButton = null!;

    private ChosenItem choice = null!;

    /// <summary>What the player taps next to use as many as she can.</summary>
    public Node WayToUseAll => (chooser.number < chooser.numberMax ? chooser.maxBtn : btn_QuechushouItem).Node;

    /// <summary>How many she has chosen.</summary>
    public override object? Place
    {
        get => chooser.number;
        set
        {
            chooser.SetNumber((int)value!);
            ShowCount();
        }
    }

    protected ItemData Row { get; private set; } = null!;

    protected virtual int MostAtOnce => Stores.MostAtOnce;

    public override void RefreshData(object? data)
    {
        choice = data as ChosenItem ?? new((ProtoItem)data!);
        Row = DatasManager.Get<ItemData>(choice.Item.Id)!;
        chushou_ItemCell.ShowDropItem(choice.Item.Id, showTips: false);
        itemTitleName.Text = Row.Name;
        HaveshuliangTxt.Text = DataTools.GetLanguageString(HeldText, $"{choice.Item.Num:N0}");
        reason.Text = choice.Limit > MostAtOnce ? DataTools.GetLanguageString(MostText, MostAtOnce) : choice.Reason;
        (chooser.numberMin, chooser.numberMax) = (1, Math.Min(choice.Limit, MostAtOnce));
        chooser.SetNumber(1);
        ShowCount();
    }

    public void StepOn() => btn_QuechushouItem.Press();

    public void OnAddClick(Button button) => ShowCount();

    public void OnReduceClick(Button button) => ShowCount();

    public void OnMinClick(Button button) => ShowCount();

    public virtual void OnMaxClick(Button button) => ShowCount();

    protected override void OnCreate()
    {
        chooser.onButtonClick = this;
        btn_QuechushouItem.Price = Payment.Goods;
        closeBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_QuechushouItem.OnClick = _ => Confirm();
    }

    /// <summary>A reason not to send it, which the player is told.</summary>
    protected virtual string? Refusal() => null;

    protected abstract HttpManager.Operation Send(int item, int count);

    protected virtual void ShowCount() => chooser.ShowLimits();

    /// <param name="refusal">A reason not to send it.</param>
    /// <param name="send">Asks the server.</param>
    /// <param name="done">Runs if it agrees.</param>
    protected static IEnumerator<Wait> Confirm(string? refusal, Func<HttpManager.Operation> send, Action done)
    {
        if (refusal is not null)
        {
            UGUITools.Tell(refusal);
            yield break;
        }

        var request = send();
        yield return request;
        if (request.IsSuccess())
            done();
        else
            UICommonData.awardDesc = "";
    }

    private void Confirm()
    {
        var (done, count) = (choice.Done, chooser.number);
        Run(Confirm(Refusal(), () => Send(choice.Item.Id, count), () =>
        {
            page!.closeHandler = () => done?.Invoke(count);
            OLUIPage.ClosePage(page);
        }));
    }
}
