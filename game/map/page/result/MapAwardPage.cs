/*
 * Lists the spoils of a map's battles in a popup, one card for each battle that dropped something.
 * RefreshData empties the list, clones and fills the cards, and finally hands their number discs
 * to the rope. Stepping back, stepping on and both buttons all just close the page.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Map;

/// <summary>What each battle of a map has dropped. Its data is the list of the map's battles.</summary>
public sealed class MapAwardPage : OLUIPage<MapAwardUI>
{
    public MapAwardPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "MapAwardUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

public sealed class MapAwardUI : BaseUI
{
    private const int BattleText = 10019724;

    private static readonly Color oddColor = Palette.Salt, evenColor = Color.FromHex(0xDCEFE9);

    [Part] private Button closeButton = null!, confirmButton = null!;
    [Part] private ScrollView scrollRect = null!;
    [Part("Rope")] private SpoilsRope rope = null!;
    [Part] private Node templateGameObject = null!;

    public override void RefreshData(object? data)
    {
        closeButton.OnClick = confirmButton.OnClick = _ => OLUIPage.ClosePage(page!);
        scrollRect.Position = Vector2.Zero;
        var list = scrollRect.Content.Node;
        list.DestroyChildren();
        var numbers = new List<Box>();
        // Data of another type, or null, counts as no battles. The index is taken before battles
        // without spoils are skipped, so numbers stay true: if the second of three dropped
        // nothing, the cards read 1 and 3, and share a colour.
        foreach (var (number, battle) in (data as List<NavStatisticsProtoBufData> ?? []).Index())
        {
            if (battle.protoViewItems is not { Count: > 0 } spoils)
                continue;
            var card = UGUITools.CloneUIGameObject(templateGameObject, list);
            card.Require<Image>("Card").Color = number % 2 == 0 ? oddColor : evenColor;
            card.Require<Label>("Disc/number").SetNumber(number + 1);
            numbers.Add(card.Require<Box>("Disc"));
            card.Require<Label>("title").Text = GetLanguageString(BattleText, number + 1);
            var cells = card.Find("cells")!;
            // The cell to copy lies within the cloned card itself, and its copies are put beside
            // it.
            var template = cells.Require<BackPackCell>("cell");
            foreach (var item in spoils)
                UGUITools.CloneUIGameObject(template, cells).ShowDropItem(item, showTips: false);
        }

        rope.Hang(numbers);
    }
}
