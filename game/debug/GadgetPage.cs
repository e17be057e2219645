/*
 * Opens a page of small widgets and ties each one to something that can be seen. The page class
 * only sets its kind and names the view through uiPath. The view makes its shared texture in
 * OnCreate, binds gestures and fills the lists in OnStart, and unloads the texture in OnDestroy.
 * The callbacks that report share one status label, so a new report replaces the last.
 */
namespace Tideward.Debugging;

/// <summary>Shows the smaller widgets, a card for each kind, for developers and for their tour.</summary>
public sealed class GadgetPage : OLUIPage<GadgetView>
{
    public GadgetPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = nameof(GadgetView);
}

/// <summary>Gives each widget something to show, and writes what it reports in the corner.</summary>
public sealed class GadgetView : BaseUI
{
    private const int Ranks = 100;
    private const int Slots = 60;
    private const float LiftSeconds = 0.3f;

    [Part] private Label status = null!;
    [Part] private Button type = null!, tear = null!, slow = null!, sort = null!;
    [Part] private TextTypingEffect typist = null!;
    [Part] private UIGlitchTransition glitch = null!;
    [Part] private TextFlow rim = null!;
    [Part] private TipsButton tips = null!;
    [Part] private DragButton lifted = null!;
    [Part] private DragScroll swipe = null!;
    [Part] private ScrollView ranks = null!;
    [Part] private Node rank = null!, slots = null!;
    [Part] private RawImage tiles = null!, sheet = null!;
    [Part] private SortOptionUI sortPanel = null!;

    private int slowClicks;

    protected override void OnCreate() => tiles.Texture = sheet.Texture = FourColours();

    protected override void OnStart()
    {
        BindGestures();
        FillLists();
        type.OnClick = _ => typist.StartEff();
        tear.OnClick = _ => glitch.Play();
        rim.SetGlowColor(Color.Red);
        sort.OnClick = _ =>
        {
            sortPanel.Show(order => status.Text = $"第 {order + 1} 種排序");
            sortPanel.SetDefault();
        };
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // The one texture was given to both tiles and sheet, so a single unload covers the two.
        tiles.Texture?.Unload();
    }

    /// <summary>
    /// Each call makes a new texture that the caller has to unload, as TrimView does too.
    /// </summary>
    internal static Texture FourColours()
    {
        var texture = new Texture(2, 2) { Smooth = false, Repeats = true };
        texture.SetPixels(0, 0, 2, 2, Convert.FromHexString("2E7189FF" + "FF5B45FF" + "FFC24BFF" + "7FD1C0FF"));
        return texture;
    }

    private void BindGestures()
    {
        // The count goes up before the text is built, so the first press reads 1.
        slow.OnClick = _ => status.Text = $"慢鍵按了 {++slowClicks} 次";
        tips.showAction = _ => status.Text = "按住了";
        tips.displayAction = _ => status.Text = "放開了";
        lifted.InitDrag(LiftSeconds);
        swipe.action = toRight => status.Text = toRight ? "向右掃" : "向左掃";
        swipe.clickAction = () => status.Text = "輕點";
    }

    private void FillLists()
    {
        new HorizontalOrVerticalLayoutGroupLooper<Label>(ranks, rank)
            .Init(Ranks, (index, row) => row.Text = $"第 {index + 1} 名");
        var goods = DatasManager.Gets<ItemData>();
        for (var slot = 0; slot < Slots; slot++)
        {
            var frame = UGUITools.CloneUIGameObject("GadgetSlot", slots)!.GetBelow<ItemFrame>()!;
            // The goods start over when the slots outnumber them: with 25 rows, slot 27 shows row
            // 2 with an amount of 28. The table needs at least one row, since the remainder by
            // zero throws.
            frame.ShowGoods(goods[slot % goods.Length].ID, slot + 1);
        }
    }
}
