namespace Tideward.Harness.Tours;

/// <summary>What a player remembers of the full page in front: what it reads, without numbers, and which tabs are chosen.</summary>
internal sealed record Sight(Type Page, HashSet<string> Texts, Dictionary<string, Sight.Row> Tabs)
{
    /// <summary>What she owned then. Once that has changed, pages may read otherwise.</summary>
    private readonly Purse purse = new();

    /// <summary>The events that ran then. One takes its tabs with it when it ends.</summary>
    private readonly ActivityListData[] events = [.. DatasManager.Gets<ActivityListData>().Where(row => row.IsRunning)];

    /// <summary>
    /// What goes on by itself: banners, posters, who waits in a port, the chat, the words of a pilot, who or what is on the beach,
    /// and the people in the base.
    /// </summary>
    private static readonly string[] Restless =
    [
        "banners", "seasonPoster", "centerPoster", "shelfPoster", "jishiPanel", "btn_chat", "chatUI", "bubble", "speech", "Billboard",
        "pilotNameTxt", "crew", "textBox1", "textBox2",
    ];

    /// <summary>Nobody goes back there.</summary>
    public bool IsPassing { get; } = OLUIPage.Way is [.., { IsPassing: true }];

    public static OLUIPage? Front => OLUIPage.GetTopPage() is { } page && page.isActive() ? page : null;

    public static Sight? Now() => Front is { } page ? Of(page) : null;

    public static Sight Of(OLUIPage page) =>
        new(page.GetType(), [.. TextsOf(page.gameObject!)], TabsOf(page.gameObject!));

    /// <summary>What of it is missing in the other, if that is any tab, or more than a share of the texts.</summary>
    /// <param name="part">One in so many.</param>
    public string? Missing(Sight? other, int part = 10)
    {
        if (other?.Page != Page)
            return $"{Page.Name} has become {other?.Page.Name ?? "nothing"}";
        if (Tabs.FirstOrDefault(row => IsLeft(row.Value, other.Tabs.GetValueOrDefault(row.Key))) is { Key: { } tabs } left)
            return $"the tab of {tabs} was {left.Value.Chosen}, and is {other.Tabs[tabs].Chosen}";
        string[] missing = [.. Texts.Except(other.Texts)];
        return missing.Length * part > Texts.Count && missing.Length > 1 && !purse.HasChanged
            ? $"{Page.Name} has lost [{string.Join(" | ", missing)}], and reads [{string.Join(" | ", other.Texts)}]"
            : null;
    }

    private bool IsLeft(Row tabs, Row? now) => now is not null && now.Chosen != tabs.Chosen
        && !(tabs.Shown.Except(now.Shown).Contains(tabs.Chosen) && events.Any(row => !row.IsRunning));

    public static IEnumerable<string> TextsOf(Node view) =>
        from label in ScreenQuery.Graphics().OfType<Label>()
        where label.Node.IsWithin(view) && !IsRestless(label.Node, view)
        let text = string.Concat(label.PlainText.Where(letter => !char.IsDigit(letter) && !char.IsWhiteSpace(letter)))
        where text.Any(char.IsLetter)
        select text;

    public static bool IsRestless(Node node, Node view)
    {
        for (var above = node; above is not null && above != view; above = above.Parent)
        {
            if (Restless.Contains(above.Name))
                return true;
        }

        return false;
    }

    private static Dictionary<string, Row> TabsOf(Node view)
    {
        Dictionary<string, Row> tabs = [];
        foreach (var row in view.GetAllBelow<ToggleTools>())
            tabs[row.Node.Path] = Row.Of(row.CurrentIndex, row.btn_typelist);
        foreach (var row in view.GetAllBelow<ToggleGroupHandler>())
            tabs[row.Node.Path] = Row.Of(row.CurrentIndex, row.toggles);
        return tabs;
    }

    /// <summary>A row of tabs: which is chosen, and which there are.</summary>
    internal sealed record Row(int Chosen, HashSet<int> Shown)
    {
        public static Row Of(int chosen, IEnumerable<Control> tabs) =>
            new(chosen, [.. tabs.Index().Where(tab => tab.Item.Node.Active).Select(tab => tab.Index)]);
    }
}
