namespace Tideward.Tests.Equipment;

public sealed class PieceTipsTests : OnlineTest
{
    private const int Harpoon = 30011;

    /// <summary>A promised piece has no lock yet, and in the middle of a choice no piece may be locked.</summary>
    [Fact]
    public void Only_a_piece_of_hers_can_be_locked()
    {
        LogIn();
        Give(Harpoon, 1);
        var piece = Model.Widgets.Values.First(piece => piece.WidgetConfigId == Harpoon && piece.WidgetGroupId == "");
        Assert.Null(LockAt(Harpoon));
        Assert.Contains("未知", ScreenQuery.Texts());
        Assert.Null(LockAt(new EquipTipsPage.InitData(piece, CanBeLocked: false)));

        Hand.Tap(LockAt(piece.Id)!);
        Until(() => Model.Widgets[piece.Id].Locked);
        Frames(3);
        Assert.Contains("解鎖", ScreenQuery.Texts());
    }

    [Fact]
    public void A_tap_on_a_piece_that_was_won_explains_that_very_piece()
    {
        LogIn();
        Give(Harpoon, 1);
        var piece = Model.Widgets.Values.First(piece => piece.WidgetConfigId == Harpoon && piece.WidgetGroupId == "");
        var cell = UGUITools.CloneUIGameObject("BackPackCell", new Node("shelf").Add<Canvas>().Node)!.Get<BackPackCell>()!;
        cell.ShowDropItem(new ProtoViewItem { Id = Harpoon, Num = 1, StuffType = StuffType.Widget, WidgetId = piece.Id });
        cell.button.OnClick?.Invoke(cell.button);
        Until(IsShown<EquipTipsPage>);
        Assert.DoesNotContain("未知", ScreenQuery.Texts());
    }

    [Fact]
    public void A_piece_made_for_one_pilot_glows()
    {
        const int conductorsWeapon = 30111;
        LogIn();
        var cell = UGUITools.CloneUIGameObject("BackPackCell", new Node("shelf").Add<Canvas>().Node)!.Get<BackPackCell>()!;
        var glow = cell.Node.GetAllBelow<TextFlow>()[0];
        foreach (var (goods, glows) in new[] { (conductorsWeapon, true), (Harpoon, false), (conductorsWeapon, true), (1001, false) })
        {
            cell.ShowDropItem(goods);
            Assert.Equal(glows, glow.Enabled);
        }
    }

    private Node? LockAt(object shown)
    {
        if (IsShown<EquipTipsPage>())
            OLUIPage.ClosePage<EquipTipsPage>();
        Until(() => !OLUIPage.IsUIPageActive(typeof(EquipTipsPage)));
        OLUIPage.ShowPage<EquipTipsPage>(shown);
        Until(IsShown<EquipTipsPage>);
        Seconds(0.5f);
        var button = World.Find("btn_lock");
        return button is { ActiveInTree: true } ? button : null;
    }
}
