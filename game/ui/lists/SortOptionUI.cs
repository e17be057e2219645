/*
 * Holds a choice in two steps: a tap on a tab changes selectIndex, while lastSelectIndex keeps the
 * order that cancelling brings back. The owner sets the tabs with Offer, marks the present order
 * with SetSelect, then calls Show with its callbacks. Confirming stores the choice as the one to
 * return to and hands it to action; confirming and cancelling both close the panel and call
 * closeAction.
 */
namespace Tideward.UI;

/// <summary>The panel inside a list page on which the player picks an order and confirms or cancels it.</summary>
public sealed class SortOptionUI : Component
{
    private const int FirstPilotTab = 6;
    private static readonly int[] PilotTabTexts = [10010087, 10010088, 10010086, 10010090, 10010089];

    [Part] private ToggleTools toggle = null!;
    [Part] private Button yes = null!, cancel = null!;
    private Action<int>? action;
    private Action? closeAction;
    private int selectIndex;
    private int lastSelectIndex;

    public void Show(Action<int>? action, Action? closeAction = null)
    {
        (this.action, this.closeAction) = (action, closeAction);
        Node.Active = true;
    }

    /// <summary>Leaves the order as it was.</summary>
    public void Cancel()
    {
        SetSelect(lastSelectIndex);
        Close();
    }

    public void Close()
    {
        Node.Active = false;
        closeAction?.Invoke();
    }

    public int GetSelectIndex() => selectIndex;

    public void SetSelect(int index)
    {
        selectIndex = lastSelectIndex = index;
        toggle.Select(index);
    }

    public void SetDefault()
    {
        lastSelectIndex = 0;
        toggle.Click(0, force: true);
    }

    public void Reset() => toggle.Select(0);

    public void SetPilotSortText()
    {
        // Zip ends with the shorter side, so with eight tabs only tabs 6 and 7 get a text, the
        // first two of the array.
        foreach (var (tab, text) in toggle.btn_typelist.Skip(FirstPilotTab).Zip(PilotTabTexts))
            tab.Node.Find("Text")?.Get<Label>()?.TextId = text;
    }

    /// <summary>Offers exactly these orders, with copies of the first tab where there are too few.</summary>
    public void Offer(IReadOnlyList<int> texts)
    {
        var tabs = toggle.btn_typelist;
        // Tabs are added but not removed; spare ones are hidden below. From six tabs, eight texts
        // make two copies, and a later call with three texts leaves five hidden.
        while (tabs.Count < texts.Count)
            tabs.Add(UGUITools.CloneUIGameObject(tabs[0], tabs[0].Node.Parent!));
        foreach (var (index, tab) in tabs.Index())
        {
            tab.Node.Name = $"Order{index}";
            tab.Node.Active = index < texts.Count;
            if (tab.Node.Active)
                tab.Node.Require<Label>("Text").TextId = texts[index];
        }

        Listen();
    }

    protected override void OnCreate()
    {
        Listen();
        yes.OnClick = _ =>
        {
            // Closing comes first, so closeAction runs before action learns the choice.
            Close();
            lastSelectIndex = selectIndex;
            action?.Invoke(selectIndex);
        };
        cancel.OnClick = _ => Cancel();
    }

    private void Listen() => toggle.SetAction(_ => selectIndex = toggle.CurrentIndex);
}
