namespace Tideward.Features.Main;

/// <summary>
/// The seven ways between the main screens. It stays over them as a rail at the right edge, and on the home page
/// unfolds into tiles.
/// </summary>
public sealed class MenuBar : OLUIPage<MenuBarView>
{
    /// <summary>The index of pages that have no button, and no bar.</summary>
    public const int NoButton = -1;

    private static Color? rightBackColor;

    static MenuBar() => World.Resetting += () =>
    {
        currentIndex = 0;
        enabled = false;
        rightBackColor = null;
    };

    public MenuBar()
        : base(UIType.Fixed, UIMode.DoNothing, UICollider.None) => uiPath = "Prefabs/UI/PopupUI/MenuBar";

    public static MenuBar? instance => GetUIPage<MenuBar>();
    public static int currentIndex { get; private set; }

    /// <summary>Whether the bar is meant to be seen.</summary>
    public static bool enabled { get; private set; }

    public static void SetEnabled(bool v)
    {
        enabled = v;
        if (instance is not null)
            instance.Refresh();
        else if (v)
            ShowPage<MenuBar>();
    }

    public static void SetClickEnable(bool v) => instance?.ui.Clickable = v;

    /// <summary>The colour of the rail. If there is no bar yet, it takes the colour when it appears.</summary>
    public static void SetBackgroundColor(Color right, float dur)
    {
        rightBackColor = right;
        instance?.ui.Paint(right, dur);
    }

    /// <summary>As a tap on that way, if the bar is in sight.</summary>
    public static void Press(ButtonOpenType feature)
    {
        if (enabled)
            instance?.GetButton(feature)?.Get<Button>()?.Press();
    }

    /// <summary>Lends the bar to a page that draws over it, just in front of a sibling. No parent takes it back.</summary>
    public static void MoveTo(Node? trans, Node? sibling = null)
    {
        if (instance?.ui.Node is not { } bar)
            return;
        bar.SetParent(trans ?? OLUIRoot.Create().fixedRoot, keepWorld: false);
        if (sibling is not null)
            bar.SiblingIndex = sibling.SiblingIndex + 1;
    }

    /// <summary>Called for every page as its show begins (false) and when it is shown (true).</summary>
    public static void MenuBarChange(OLUIPage page, bool isShow)
    {
        if (!isShow && page.type != UIType.PopUp)
            MoveTo(null);
        if (page is not { type: UIType.Normal, mode: UIMode.HideOther or UIMode.DisableOther })
            return;
        var index = Doors.Before(page)?.MenuBarIndex ?? NoButton;
        if (index != NoButton && isShow)
            currentIndex = index;
        var hasBar = index != NoButton && page is not IMenuBarPage { HasMenuBar: false };
        if (isShow || !hasBar)
            SetEnabled(hasBar);
    }

    /// <summary>The button on the tile or on the rail, whichever is visible.</summary>
    public Node? GetButton(ButtonOpenType feature) => ui.GetButton(feature);

    public override void Active()
    {
        base.Active();
        if (rightBackColor is { } colour)
            ui.Paint(colour, 0);
    }

    public override void Refresh() => ui.Show(currentIndex, enabled);
}

/// <summary>The tiles and the rail of buttons that lead to the main features.</summary>
public sealed class MenuBarView : BaseUI
{
    private const float FadeSeconds = 0.15f;
    private const float MarkSeconds = 1;

    /// <summary>A new player who is idle for this long is shown the way to the battle, until the gifts of her first days open.</summary>
    private const float HintAfterSeconds = 5;

    [Part(".")] private Group group = null!;
    [Part] private Node tiles = null!, rail = null!, battleGuide = null!;
    [Part("rail")] private Image rightBack = null!;
    [Part("rail/layout")] private Button[] buttonList = [];
    [Part("rail/miniMap")] private EnableSwitch miniMap = null!;

    private DoorButton[] doors = [];
    private float waitTime, markTime;
    private Routine? change;

    public bool Clickable
    {
        set => group.Interactable = value;
    }

    public void Show(int index, bool visible)
    {
        group.Hittable = visible;
        change?.Stop();
        change = Run(Change(index, visible));
    }

    public void Paint(Color colour, float seconds)
    {
        Tweens.StopAll(rightBack);
        Tween.To(rightBack.Color, colour, seconds, now => rightBack.Color = now).On(rightBack).InRealTime();
    }

    public Node? GetButton(ButtonOpenType feature) => Array.Find(doors, door => door.feature == feature && door.IsRunning)?.Node;

    protected override void OnCreate() => doors = Node.GetAllBelow<DoorButton>(includeInactive: true);

    protected override void OnStep()
    {
        markTime += Clock.RealDelta;
        if (markTime > MarkSeconds)
            RefreshMarks();
        waitTime = Input.AnyWentDown || GuideManager.instance is { isGuiding: true } ? 0 : waitTime + Clock.RealDelta;
        battleGuide.Active = waitTime > HintAfterSeconds && !DataTools.CheckButtonOpen(ButtonOpenType.SevenDayAward);
    }

    /// <summary>
    /// The bar lies over the picture that hides a change of pages. Tiles and rail make way for each other while that fades.
    /// </summary>
    private IEnumerator<Wait> Change(int index, bool visible)
    {
        if (tiles.Active != (index == 0))
        {
            Tweens.StopAll(group);
            group.FadeTo(0, FadeSeconds).InRealTime();
            yield return Wait.RealSeconds(FadeSeconds);
        }

        yield return Wait.Until(() => Rendering.Covers == 0);
        tiles.Active = index == 0;
        rail.Active = index != 0;
        foreach (var (place, button) in buttonList.Index())
            button.Selected = place == index;
        miniMap.SetActive(index);
        Tweens.StopAll(group);
        group.FadeTo(visible ? 1 : 0, FadeSeconds).InRealTime();
        RefreshMarks();
    }

    private void RefreshMarks()
    {
        markTime = 0;
        foreach (var door in doors)
            door.RefreshMark();
    }
}
