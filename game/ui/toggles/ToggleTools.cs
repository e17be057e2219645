namespace Tideward.UI;

/// <summary>
/// Turns a fixed list of buttons into a tab bar: one of them is selected, stands out, and cannot be pressed again.
/// </summary>
public sealed class ToggleTools : Component
{
    public List<Button> btn_typelist = [];

    /// <summary>Whether what lies in a tab's child "Text" takes the two colours.</summary>
    public bool childTextColor = true;

    public Color selectTextColor = Color.White;
    public Color unSelectTextColor = new(0.655f, 0.655f, 0.655f);

    /// <summary>Whether the selected tab's button is switched off.</summary>
    public bool isUpdateBtnEnable = true;

    private int currentIndex = -1;
    private Action<Button>? action;

    /// <summary>-1 for none. Setting it calls the action even for the tab that is already selected.</summary>
    public int CurrentIndex
    {
        get => currentIndex;
        set => Click(value, force: true);
    }

    public void SetAction(Action<Button>? action)
    {
        this.action = action;
        foreach (var tab in btn_typelist)
        {
            tab.buttonSound = InterfaceSound.Tab;
            tab.OnClick = ClickHandler;
        }
    }

    public void ClickHandler(Button btn) => Click(btn_typelist.IndexOf(btn), force: false);

    public void Click(int index, bool force = false)
    {
        UpdateButtonsMode(index);
        if (index == currentIndex && !force)
            return;
        currentIndex = index;
        if (index >= 0 && index < btn_typelist.Count)
            action?.Invoke(btn_typelist[index]);
    }

    /// <summary>Changes the looks without calling the action.</summary>
    public void Select(int index)
    {
        currentIndex = index;
        UpdateButtonsMode(index);
    }

    /// <summary>Changes neither the looks nor calls the action.</summary>
    public void SetIndex(int index) => currentIndex = index;

    public void SetToggleEnable(bool enable) => btn_typelist.ForEach(tab => tab.Enabled = enable);

    public void UpdateButtonsMode(int index)
    {
        for (var i = 0; i < btn_typelist.Count; i++)
        {
            if (btn_typelist[i].IsAlive())
                Show(btn_typelist[i], selected: i == index);
        }
    }

    private void Show(Button tab, bool selected)
    {
        if (isUpdateBtnEnable)
            tab.Enabled = !selected;
        var shown = selected ? Color.White : Color.Clear;
        (tab.Node.Get<Image>() ?? tab.Target as Image)?.Color = shown;
        if (childTextColor)
            Paint(tab.Node.Find("Text"), selected ? selectTextColor : unSelectTextColor);
        Paint(tab.Node.Find("Selected"), shown);
    }

    private static void Paint(Node? part, Color color)
    {
        foreach (var graphic in part?.GetAllBelow<Graphic>() ?? [])
            graphic.Color = color;
    }
}
