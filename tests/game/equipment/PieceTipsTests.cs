/*
 * Checks what the player sees of a piece of equipment: the tips page with its lock, the cell in a
 * list and the card that compares two pieces. The tests log in, take pieces from Model or make
 * them up, and clone the prefabs onto a canvas of their own. The lock goes through the whole round
 * trip, from a tap to the changed model and back to the screen, so these steps wait with Until
 * rather than for a fixed number of frames.
 */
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
        // The page takes three kinds of argument: the number of a kind of piece, an InitData, or
        // the id of one piece the player has. Only the last leads to a lock here.
        Assert.Null(LockAt(Harpoon));
        Assert.Contains("未知", ScreenQuery.Texts());
        Assert.Null(LockAt(new EquipTipsPage.InitData(piece, CanBeLocked: false)));

        Hand.Tap(LockAt(piece.Id)!);
        // The piece is looked up in Model at each check, so the wait also works if the record is
        // replaced by a new one.
        Until(() => Model.Widgets[piece.Id].Locked);
        Frames(3);
        Assert.Contains("解鎖", ScreenQuery.Texts());
    }

    [Fact]
    public void A_tap_on_a_piece_that_was_won_explains_that_very_piece_and_shows_if_she_locks_it()
    {
        LogIn();
        Give(Harpoon, 1);
        var piece = Model.Widgets.Values.First(piece => piece.WidgetConfigId == Harpoon && piece.WidgetGroupId == "");
        var cell = UGUITools.CloneUIGameObject("BackPackCell", new Node("shelf").Add<Canvas>().Node)!.Get<BackPackCell>()!;
        // WidgetId ties the cell to one piece. With the kind alone the page would show 未知, as it
        // does for a promised piece, so its absence proves that the id was passed on.
        cell.ShowDropItem(new ProtoViewItem { Id = Harpoon, Num = 1, StuffType = StuffType.Widget, WidgetId = piece.Id });
        cell.button.OnClick?.Invoke(cell.button);
        Until(IsShown<EquipTipsPage>);
        Assert.DoesNotContain("未知", ScreenQuery.Texts());
        Seconds(0.5f);
        Hand.Tap(World.Find("btn_lock")!);
        // The cell is not filled again after the lock; it has to follow the change by itself.
        Until(() => cell.Node.Find("locked")!.Active);
    }

    [Fact]
    public void A_piece_made_for_one_pilot_glows()
    {
        const int conductorsWeapon = 30111;
        LogIn();
        var cell = UGUITools.CloneUIGameObject("BackPackCell", new Node("shelf").Add<Canvas>().Node)!.Get<BackPackCell>()!;
        var glow = cell.Node.GetAllBelow<TextFlow>()[0];
        // One cell shows all four in turn, as a reused cell in a list does, so the glow must go
        // off again as well as on. The last, 1001, is no piece of equipment.
        foreach (var (goods, glows) in new[] { (conductorsWeapon, true), (Harpoon, false), (conductorsWeapon, true), (1001, false) })
        {
            cell.ShowDropItem(goods);
            Assert.Equal(glows, glow.Enabled);
        }
    }

    /// <summary>Accessories of one place raise different things, which can't be taken from each other.</summary>
    [Fact]
    public void Only_what_both_pieces_raise_is_compared()
    {
        LogIn();
        var card = UGUITools.CloneUIGameObject("PieceCard", new Node("shelf").Add<Canvas>().Node)!.Get<GarageEquipWinBigCell>()!;
        var difference = card.Node.Require<Label>("difference");
        // One piece of each sub type at levels 3 and 9, so that there are pairs that raise the
        // same property by different amounts.
        ProtoWidget[] pieces =
        [
            .. DatasManager.Gets<WidgetData>().DistinctBy(row => row.EquipSubType).SelectMany(row => new[] { 3, 9 },
                (row, level) => new ProtoWidget { WidgetConfigId = row.ID, Level = level, QualityType = WidgetQualityType.R }),
        ];
        var compared = 0;
        foreach (var (piece, other) in pieces.SelectMany(piece => pieces, (piece, other) => (piece, other)))
        {
            card.Refresh(piece, other);
            var (hers, theirs) = (DataTools.GetWidgetMainProperty(piece)!, DataTools.GetWidgetMainProperty(other)!);
            // Values are compared as whole numbers: 12.2 and 12.8 would count as equal and show no
            // difference.
            var isCompared = hers.Property!.Name == theirs.Property!.Name && (int)hers.Value != (int)theirs.Value;
            Assert.Equal(isCompared, difference.Text.Length > 0);
            compared += isCompared ? 1 : 0;
        }

        // Guards against a loop that proves nothing. At least as many pairs as there are pieces
        // must be compared. A piece is never compared with itself, which rules out one pair per
        // piece, and the further 1 demands at least one pair of different pieces without a
        // comparison.
        Assert.InRange(compared, pieces.Length, (pieces.Length * pieces.Length) - pieces.Length - 1);
    }

    private Node? LockAt(object shown)
    {
        // An open page is closed first, and the wait makes sure it is gone, so that the button
        // found below belongs to the page for this argument.
        if (IsShown<EquipTipsPage>())
            OLUIPage.ClosePage<EquipTipsPage>();
        Until(() => !OLUIPage.IsUIPageActive(typeof(EquipTipsPage)));
        OLUIPage.ShowPage<EquipTipsPage>(shown);
        Until(IsShown<EquipTipsPage>);
        Seconds(0.5f);
        var button = World.Find("btn_lock");
        // A hidden button counts as none, so null means that the player can't lock the piece.
        return button is { ActiveInTree: true } ? button : null;
    }
}
