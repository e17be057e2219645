/*
 * Sets how many tickets a battle uses. A tap only marks a number through Select; the server hears
 * of it when confirmButton is pressed, and after its success the page closes and the caller's
 * action, if one was passed, runs. Closing in another way drops the choice.
 */
namespace Tideward.Features.SpringFestival;

/// <summary>How many refill tickets each battle uses. Shown with what to do afterwards, or without.</summary>
public sealed class SpringFestivalMutipleCouponSettingPage : OLUIPage<SpringFestivalMutipleCouponSettingUI>
{
    public SpringFestivalMutipleCouponSettingPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/SpringFestival/SpringFestivalMutipleCouponSettingUI";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.confirmButton.Press();
}

public sealed class SpringFestivalMutipleCouponSettingUI : BaseUI
{
    [Part] public Button confirmButton = null!;
    [Part] private Button closeButton = null!, bgButton = null!;

    /// <summary>One for each number, from 0.</summary>
    [Part] private Button[] mutipleButtons = [];

    private Action? done;
    private int count;

    public override void RefreshData(object? data)
    {
        // Null when the page is opened without an action, and done?.Invoke then does nothing.
        done = data as Action;
        var held = DataTools.GetItemNum(FestivalTower.MutipleCouponItemIndex);
        foreach (var (index, button) in mutipleButtons.Index())
            button.Interactable = index <= held;
        // Limits the last setting to the tickets held: with 3 in use and 1 held, number 1 is
        // selected, and only buttons 0 and 1 can be pressed.
        Select(Math.Min(DataCenter.Data.protoTower?.UsedAwardTicketNum ?? 0, held));
    }

    protected override void OnCreate()
    {
        closeButton.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        foreach (var (index, button) in mutipleButtons.Index())
            button.OnClick = _ => Select(index);
        confirmButton.OnClick = _ => ServerManager.SetupUsedAwardTicketNum(count).successAction = _ =>
        {
            OLUIPage.ClosePage(page);
            done?.Invoke();
        };
    }

    private void Select(int chosen)
    {
        count = chosen;
        foreach (var (index, button) in mutipleButtons.Index())
            button.Selected = index == count;
    }
}
