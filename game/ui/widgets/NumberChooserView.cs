namespace Tideward.UI;

/// <summary>Picks a quantity within a range, with buttons for one more, one less, the least and the most.</summary>
public sealed class NumberChooserView : Component
{
    [Part] public Button addBtn = null!;
    [Part] public Button reduceBtn = null!;
    [Part] public Button minBtn = null!;
    [Part] public Button maxBtn = null!;
    [Part] public Label numberTx = null!;

    /// <summary>The label changes only through <see cref="SetNumber"/>.</summary>
    public int number = 1;

    public int numberMax = 999;
    public int numberMin = 1;
    public IOnButtonClick? onButtonClick;

    /// <summary>Called after each press, even if it changed nothing.</summary>
    public interface IOnButtonClick
    {
        void OnAddClick(Button button);

        void OnReduceClick(Button button);

        void OnMinClick(Button button);

        void OnMaxClick(Button button);
    }

    public void SetNumber(int number)
    {
        this.number = Math.Min(Math.Max(number, numberMin), numberMax);
        numberTx.SetNumber(this.number);
    }

    /// <summary>Greys the buttons that would change nothing.</summary>
    public void ShowLimits()
    {
        addBtn.Interactable = maxBtn.Interactable = number < numberMax;
        reduceBtn.Interactable = minBtn.Interactable = number > numberMin;
    }

    protected override void OnStart()
    {
        addBtn.OnClick = button => Choose(number + 1)?.OnAddClick(button);
        reduceBtn.OnClick = button => Choose(number - 1)?.OnReduceClick(button);
        minBtn.OnClick = button => Choose(numberMin)?.OnMinClick(button);
        maxBtn.OnClick = button => Choose(numberMax)?.OnMaxClick(button);
    }

    private IOnButtonClick? Choose(int wanted)
    {
        SetNumber(wanted);
        return onButtonClick;
    }
}
