namespace Tideward.Debugging;

/// <summary>Shows every widget alone, with sample data, for developers and for the widget's tour.</summary>
public sealed class GalleryPage : OLUIPage<GalleryView>
{
    public GalleryPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = nameof(GalleryView);
}

/// <summary>The scene that opens the gallery once the tables have loaded, which name texts and sounds.</summary>
public sealed class GalleryScene : Component
{
    // Runs on the game, which starts with this call and loads the texts that the rows name.
    protected override void OnStart() => Game.instance.Run(Open());

    private static IEnumerator<Wait> Open()
    {
        yield return Wait.For(DatasManager.LoadBaseData());
        DataCenter.Data.User ??= new ProtoPlayer { Level = 50 };
        OLUIPage.ShowPage<GalleryPage>();
    }
}

/// <summary>The index of the widgets, and beside it the one that is chosen.</summary>
public sealed class GalleryView : BaseUI
{
    /// <summary>The chosen entry is scrolled at least this far into the index.</summary>
    private const float IndexMargin = 60;

    private static readonly (string Title, Exhibit[] Exhibits)[] Sections =
    [
        ("BUTTONS", ButtonExhibits.All),
        ("CHOICES", ChoiceExhibits.All),
        ("LISTS", ListExhibits.All),
        ("TEXTS", TextExhibits.All),
        ("PICTURES", PictureExhibits.All),
        ("GESTURES", GestureExhibits.All),
        ("LAYOUT", LayoutExhibits.All),
        ("EFFECTS", EffectExhibits.All),
        ("TRANSITIONS", TransitionExhibits.All),
        ("ALERTS", AlertExhibits.All),
        ("MEDIA", MediaExhibits.All),
        ("CREW", CrewExhibits.All),
        ("ARENA", ArenaExhibits.All),
    ];

    [Part] private ScrollView index = null!;
    [Part] private Label widgetName = null!, about = null!, readout = null!;
    [Part] private Node stage = null!, actions = null!;

    public static IEnumerable<string> Widgets => Exhibits.Select(exhibit => exhibit.Name);

    private static IEnumerable<Exhibit> Exhibits => Sections.SelectMany(section => section.Exhibits);

    public override void RefreshData(object? data) => Show(Widgets.First());

    public void Show(string widget)
    {
        var exhibit = Exhibits.First(each => each.Name == widget);
        stage.DestroyChildren();
        actions.DestroyChildren();
        widgetName.Text = exhibit.Name;
        about.Text = exhibit.About;
        readout.Text = "";
        Mark(widget);

        var template = $"{widget}Sample";
        var sample = UGUITools.CloneUIGameObject(Assets.Has<Template>(template) ? template : "SampleBackdrop", stage)!;
        var show = sample.Add(new Showcase(actions, readout));
        exhibit.Fill?.Invoke(show);
    }

    protected override void OnCreate()
    {
        foreach (var (title, exhibits) in Sections)
        {
            AddLine("GallerySection", title);
            foreach (var exhibit in exhibits)
                AddLine("GalleryEntry", exhibit.Name).Get<Button>()!.OnClick = _ => Show(exhibit.Name);
        }
    }

    private Node AddLine(string template, string text)
    {
        var line = UGUITools.CloneUIGameObject(template, index.Content.Node)!;
        line.Name = line.GetBelow<Label>()!.Text = text;
        return line;
    }

    private void Mark(string widget)
    {
        foreach (var entry in index.Content.Node.GetAllBelow<Button>())
            entry.Selected = entry.Node.Name == widget;

        index.ScrollTo(index.Content.Node.Require<Box>(widget), IndexMargin);
    }
}
