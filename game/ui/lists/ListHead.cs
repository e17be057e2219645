namespace Tideward.UI;

/// <summary>
/// The head of a list of pilots, mecha or pieces: its tabs, its order, and its direction. Order and direction are stored for the
/// next time.
/// </summary>
public sealed class ListHead : Component
{
    private const int LeastFirstText = 10010029, MostFirstText = 10010099;

    [Part(Optional = true)] private ToggleGroupHandler? tabs = null;
    [Part] private Button order = null!, direction = null!;
    [Part] private SortOptionUI options = null!;

    private int kind;

    private string Place => $"{nameof(ListHead)}{kind}";

    /// <summary>The list is to be put together again.</summary>
    public event Action? Changed;

    /// <summary>The last change only turned the list round, so that it may stay where it was scrolled to.</summary>
    public bool IsTurned { get; private set; }

    /// <summary>0 shows everything.</summary>
    public int Tab { get; private set; }

    /// <summary>The tab that shows everything.</summary>
    public Node? AllTab => tabs?.toggles.FirstOrDefault()?.Node;

    public int Order { get; private set; }

    public bool Descending { get; private set; }

    /// <param name="kind">A kind of <see cref="ListOrder"/>.</param>
    /// <param name="tabTexts">Such as <see cref="ListLabels.Distances"/>.</param>
    public void Open(int kind, params int[] tabTexts)
    {
        this.kind = kind;
        (Order, Descending) = (DataTools.GetLocalStorageSort(kind), DataTools.GetLocalStorageＤescend(kind));
        options.Offer(ListLabels.OrdersOf(kind));
        options.SetSelect(Order);
        ShowChoice();
        ShowTabs(tabTexts);
    }

    /// <summary>The same, at the tab that the player last chose in a list of this kind.</summary>
    public void OpenAtLastTab(int kind, params int[] tabTexts)
    {
        Open(kind, tabTexts);
        SelectTab(LastTabs.Of(Place));
    }

    /// <summary>The first tab is selected.</summary>
    public void ShowTabs(params int[] texts)
    {
        Tab = 0;
        if (tabs is null)
            return;
        tabs.action = null;
        tabs.RegisterButton([.. texts.Select(DataTools.GetLanguageString)]);
        foreach (var (index, toggle) in tabs.toggles.Index())
            ShowSign(toggle.Node, index - 1);
        tabs.action = tab =>
        {
            (Tab, IsTurned) = (tab, false);
            LastTabs.Note(Place, tab);
            Changed?.Invoke();
        };
    }

    public void Turn(bool descending)
    {
        if (descending != Descending)
            Choose(Order, descending);
    }

    /// <summary>As if it had been tapped, but without telling the listeners.</summary>
    public void SelectTab(int tab)
    {
        tabs?.SetQuietly(tab);
        Tab = tab;
    }

    protected override void OnCreate()
    {
        order.OnClick = _ => options.Show(chosen => Choose(chosen, Descending));
        direction.OnSwitch = _ => Turn(!Descending);
    }

    /// <summary>Where tabs are too narrow for words, all but the first have a sign in their place.</summary>
    private static void ShowSign(Node tab, int sign)
    {
        if (tab.Find("Icon")?.Get<IconSwitcher>() is not { } icon)
            return;
        icon.Node.Active = sign >= 0;
        tab.Find("Text")!.Active = sign < 0;
        icon.SelectIndex = Math.Max(0, sign);
    }

    private void Choose(int newOrder, bool descending)
    {
        (IsTurned, Order, Descending) = (newOrder == Order, newOrder, descending);
        DataTools.SetLocalStorageSort(kind, Order, Descending);
        ShowChoice();
        Changed?.Invoke();
    }

    private void ShowChoice()
    {
        order.Node.Require<Label>("Text").TextId = ListLabels.OrdersOf(kind)[Order];
        direction.Node.Require<Label>("Text").TextId = Descending ? MostFirstText : LeastFirstText;
    }
}
