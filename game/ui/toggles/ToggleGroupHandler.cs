namespace Tideward.UI;

/// <summary>Builds a row of tabs from labels, as copies of its first child, and reports which one is chosen.</summary>
public sealed class ToggleGroupHandler : Component
{
    /// <summary>The text that marks members of an enumeration that get no tab.</summary>
    private const int NoTabText = 10013027;

    /// <summary>The sign of a tab is paler than its words until it is chosen.</summary>
    private const float SoftSign = 0.65f;

    private static readonly Color Dimmed = new(0.7f, 0.7f, 0.7f);

    public CheckGroup? toggleGroup;

    /// <summary>Backgrounds by the place in the row. Where one is missing, the tab keeps its own.</summary>
    public Sprite? first, middle, last, one;

    public Color BtnTextEnable = Color.Black;
    public Color BtnTextEnableOutline = Color.White;
    public Color BtnTextDisable = Color.White;
    public Color BtnTextDisableOutline = Color.Black;
    public CheckButton[] toggles = [];

    /// <summary>Told the index of each tab that turns on.</summary>
    public Action<int>? action;

    private bool mute;

    public int CurrentIndex { get; private set; } = -1;

    public int PreviousIndex { get; private set; } = -1;

    public bool Changed => CurrentIndex != PreviousIndex;

    /// <summary>Tabs with one label each, white when chosen and grey when not. A negative choice selects none.</summary>
    public void Register(IReadOnlyList<string> args, int autoSelect = 0) =>
        Build(args, autoSelect, "Toggle", (toggle, text) =>
        {
            var label = toggle.Node.GetBelow<Label>();
            label?.Text = text;
            return on => label?.Color = on ? Color.White : Dimmed;
        });

    /// <summary>Tabs in this component's colours. The parts of a text between "/" go to a tab's labels in order.</summary>
    public void RegisterButton(IReadOnlyList<string> args, int autoSelect = 0) =>
        Build(args, autoSelect, "Button", (toggle, text) =>
        {
            var parts = text.Split('/');
            var labels = toggle.Node.GetAllBelow<Label>();
            for (var i = 0; i < labels.Length; i++)
                labels[i].Text = parts.ElementAtOrDefault(i) ?? "";
            return on => ShowButton(toggle, labels, on);
        });

    public void Register(Type enumType, int autoSelect = 0, params string[] insertEndArgs)
    {
        var noTab = DataTools.GetLanguageString(NoTabText);
        var texts = Enum.GetValues(enumType).Cast<Enum>().Select(TextOf).Where(text => text != noTab);
        Register([.. texts, .. insertEndArgs], autoSelect);
    }

    /// <summary>Shows only the tabs whose number plus the offset is listed, and selects one by its place in that list.</summary>
    public void Active(IReadOnlyList<int> indices, int localClickIndex = 0, int startOffset = 0)
    {
        var shown = 0;
        for (var i = 0; i < toggles.Length; i++)
        {
            toggles[i].Node.Active = indices.Contains(i + startOffset);
            if (toggles[i].Node.Active)
                SetBackground(toggles[i], shown++, indices.Count);
        }

        if (localClickIndex >= 0 && localClickIndex < indices.Count)
            Click(indices[localClickIndex] - startOffset, mute: true);
    }

    public void Click(int index, bool mute = false)
    {
        index = Math.Max(index, 0);
        if (index >= toggles.Length)
            return;
        this.mute = mute;
        TurnAllOff();
        toggles[index].IsOn = true;
        this.mute = false;
    }

    /// <summary>Shows that tab as chosen, without an event.</summary>
    public void SetQuietly(int index)
    {
        var listener = action;
        action = null;
        Click(index, mute: true);
        action = listener;
    }

    public void Play() => InterfaceSound.Play(InterfaceSound.Tab);

    private static string TextOf(Enum member)
    {
        if (DatasManager.DataUtils.GetEnumString(member) is { Length: > 0 } text)
            return text;
        Log.Error($"没读到枚举表值——{member}");
        return member.ToString();
    }

    /// <param name="dress">Writes a tab's texts, and returns what shows it as on or off.</param>
    private void Build(IReadOnlyList<string> texts, int autoSelect, string prefix, Func<CheckButton, string, Action<bool>> dress)
    {
        toggleGroup ??= Node.Get<CheckGroup>();
        if (toggleGroup is null || Node.Children.Count == 0)
        {
            Log.Error(toggleGroup is null ? "没有ToggleGroup" : "没有子元素，找不到模板");
            return;
        }

        while (Node.Children.Count < texts.Count)
            Node.Children[0].Copy(Node);

        var all = Node.Children.Select(child => child.Get<CheckButton>()).OfType<CheckButton>().ToArray();
        toggles = all[..texts.Count];
        foreach (var (index, toggle) in all.Index())
        {
            toggle.RemoveListeners();
            toggle.SetQuietly(false);
            toggle.Node.Active = index < texts.Count;
            toggle.Group = index < texts.Count ? toggleGroup : null;
            if (index >= texts.Count)
                continue;
            toggle.Node.Name = $"{prefix}{index}";
            SetBackground(toggle, index, texts.Count);
            Listen(toggle, index, dress(toggle, texts[index]));
        }

        if (autoSelect >= 0)
            Click(autoSelect, mute: true);
    }

    private void Listen(CheckButton toggle, int index, Action<bool> show)
    {
        show(false);
        toggle.Changed += on =>
        {
            show(on);
            if (!on)
                return;
            (PreviousIndex, CurrentIndex) = (CurrentIndex, index);
            if (mute || !Changed)
            {
                action?.Invoke(index);
                return;
            }

            using var sound = new PressSound(InterfaceSound.Tab);
            action?.Invoke(index);
        };
    }

    private void TurnAllOff()
    {
        foreach (var toggle in toggles)
            toggle.IsOn = false;
    }

    private void SetBackground(CheckButton toggle, int place, int count)
    {
        var sprite = count == 1 ? one
            : place == 0 ? first
            : place == count - 1 ? last
            : middle;
        if (sprite is not null && (toggle.Target ?? toggle.Node.Get<Graphic>()) is Image background)
            background.Sprite = sprite;
    }

    private void ShowButton(CheckButton toggle, Label[] labels, bool on)
    {
        // Faded rather than hidden: the background is what takes the pointer.
        if (toggle.Check is not null)
            toggle.Target?.Alpha = on ? 0 : 1;
        foreach (var label in labels)
        {
            label.Color = on ? BtnTextEnable : BtnTextDisable;
            label.OutlineColor = on ? BtnTextEnableOutline : BtnTextDisableOutline;
        }

        toggle.Node.Find("Icon")?.Get<Image>()?.Color = on ? BtnTextEnable : BtnTextDisable.WithAlpha(SoftSign);
    }
}
