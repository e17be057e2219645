namespace Tideward.Features.Summer;

/// <summary>A pop-up in which the player chooses how many times something is done.</summary>
public abstract class SummerTimesUI : BaseUI, NumberChooserView.IOnButtonClick
{
    [Part] public Button btn_Confirm = null!;
    [Part] private NumberChooserView chooser = null!;
    [Part] private Button btn_Close = null!, bgButton = null!;

    /// <summary>The chosen number, at least 1.</summary>
    protected int Times => chooser.number;

    public void OnAddClick(Button button) => Choose();

    public void OnReduceClick(Button button) => Choose();

    public void OnMinClick(Button button) => Choose();

    public void OnMaxClick(Button button) => Choose();

    protected override void OnCreate()
    {
        base.OnCreate();
        chooser.onButtonClick = this;
        btn_Close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_Confirm.OnClick = _ => Run(Confirm());
    }

    /// <summary>Starts over with 1, even when that is one too many.</summary>
    protected void Offer(int most)
    {
        (chooser.numberMin, chooser.numberMax) = (1, Math.Max(1, most));
        chooser.SetNumber(1);
        Choose();
    }

    protected abstract void ShowTimes();

    protected abstract IEnumerator<Wait> Confirm();

    private void Choose()
    {
        chooser.ShowLimits();
        ShowTimes();
    }
}
