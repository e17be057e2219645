/*
 * Shows the common widgets with sample data, and alerts at the press of a button. WidgetScene is
 * the way in without the game: it waits for the tables and then opens a page by name, while
 * WidgetPage only names its view. WidgetView fills its widgets in OnStart from the item table, so
 * the tables must be loaded before the page is shown, and it hands the same items on to
 * Demonstrate.
 */
namespace Tideward.Debugging;

/// <summary>Shows the widgets and standard alerts that pages are built with, for developers and for their tour.</summary>
public sealed class WidgetPage : OLUIPage<WidgetView>
{
    public WidgetPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = nameof(WidgetView);
}

/// <summary>The scene that opens a page of widgets once the tables are there.</summary>
public sealed class WidgetScene : Component
{
    /// <summary>
    /// Handed to ShowPage as a string, so the scene can open another page by its class name.
    /// </summary>
    public string page = nameof(WidgetPage);

    protected override void OnStart() => Run(Open());

    private IEnumerator<Wait> Open()
    {
        yield return Wait.For(DatasManager.LoadBaseData());
        OLUIPage.ShowPage(page);
    }
}

/// <summary>The widgets, filled with sample data.</summary>
public sealed class WidgetView : BaseUI
{
    private const int LongList = 2000;
    private const string Story = "海每天退一點。追著海走的人，把家裝上了腳。";

    [Part] private LoopList list = null!;
    [Part] private HrefText links = null!;
    [Part] private AdvancedText rich = null!;
    [Part] private UITextEffect title = null!;
    [Part] private TextNumAnimation counter = null!;
    [Part] private ColumnText columns = null!;
    [Part] private Box target = null!;
    [Part] private Button[] actions = [];

    protected override void OnStart()
    {
        var goods = DatasManager.Gets<ItemData>();
        // The list's data are plain ints, which this cast relies on. They also choose the goods,
        // starting over at the end of the table: with 50 rows, item 120 shows row 20 with an
        // amount of 121.
        list.DataChangeCallback = (cell, item) =>
            cell.Get<ItemFrame>()!.ShowGoods(goods[(int)item % goods.Length].ID, (int)item + 1);
        // Assigned after the callback, so that cells filled on assignment already have it.
        list.data = Enumerable.Range(0, LongList).ToArray();
        list.PlayCellShowAnim(speed: 60);
        links.text = "詳情請見<a href=log>航海日誌</a>，或詢問<a href=crew>船員</a>。";
        links.onHrefClick += link => UGUITools.ShowFloatWords(link);
        rich.text = "獲得 <image src=ui_star_on/> 三顆星";
        rich.SetCharOffest(0, new Vector2(0, 5), rotation: 0.25f);
        title.text = "鹽灘邊上的燈火";
        counter.SetNum(0, 12800, counter.Node.Get<Label>()!, "+");
        columns.SetText("潮退三里\n船行一日");
        foreach (var button in actions)
            button.OnClick = pressed => Demonstrate(pressed, goods);
    }

    private void Demonstrate(Button button, ItemData[] goods)
    {
        var longText = string.Join('\n', Enumerable.Repeat(Story, 14));
        // The button's node name picks the demonstration, so renaming a node in the template sends
        // it to the last case, which breaks the target to pieces. The switch only chooses; nothing
        // opens until show is called. Help packs title, text and button into one string parted by
        // bars, so none of them may contain a bar. Award takes the first four goods and throws if
        // the table has fewer.
        Action show = button.Node.Name switch
        {
            "Ask" => () => UGUITools.ShowGeneralAlter(Story, cancel: "", remindAction: _ => { }),
            "Long" => () => UGUITools.ShowGeneralAlter(longText, scroll: true),
            "Hole" => () => UGUITools.ShowGeneralAlter(Story, hole: button.Box),
            "Help" => () => OLUIPage.ShowPage<HelpAlertPage>($"說明|{longText}|知道了"),
            "Sort" => () => OLUIPage.ShowPage<SortAlertPage>(new SortData { index = 2 }.Init(1)),
            "Award" => () => OLUIPage.ShowPage<AwardAlertPage>(
                goods[..4].Select(item => new ProtoViewItem { Id = item.ID, Num = 30 }).ToList()),
            "Fly" => () => AwardBulletEffect.Create(button.Box, target),
            _ => () => UIBreakRect.CreateInstance(target, null, 0.5f, 4, 4, speed: 6, startSpeed: 10, bombSpeed: 5, gravity: 15)
                .Color = Color.Red,
        };
        show();
    }
}
