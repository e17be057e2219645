/*
 * Fills one entry of the suit album from a `SuitData` row. `Refresh` wraps the row in a
 * `MachineSheet`, which counts the collected pieces, and that count drives progress, colour,
 * dimming and whether a tap works. A tap hands the same sheet to the page's info panel.
 */
namespace Tideward.Features.Collection;

/// <summary>
/// A suit beside the pilot for whom it was built, or the emblem of those who made it for anybody. It is in colour from its first
/// piece on.
/// </summary>
public sealed class CollectSuitItem : Component
{
    private const int OwnerText = 10070309;

    private static readonly Color Full = Palette.Enough, Part = Palette.TextSoft;

    [Part] private CollectCharacterItem character_item = null!;
    [Part] private EquipPreviewUI Equips_normal = null!;
    [Part] private Group dim = null!;
    [Part] private Label suitName = null!, suitType = null!, progress = null!;
    [Part] private Node line_white = null!;
    [Part] private Image emblem = null!;
    [Part] private Button ChangeBtn = null!;

    public void Refresh(SuitData suit, CollectPageUI page)
    {
        var sheet = new MachineSheet(suit);
        // An empty pilot list yields 0, which hides the pilot's stamp and shows the camp's emblem
        // instead.
        var pilot = suit.SuitGirlID.FirstOrDefault();
        character_item.Node.Active = pilot != 0;
        emblem.Node.Active = pilot == 0;
        if (pilot != 0)
            character_item.RefreshGirlInfo(pilot);
        else if (DatasManager.Gets<CampCnNameData>().FirstOrDefault(camp => camp.WidgetCamp == suit.WidgetCamp) is { } camp)
            emblem.Sprite = Game.Load<Sprite>(CampTab.EmblemOf(camp));
        suitName.Text = suit.SuitName;
        suitType.Text = DatasManager.TryGet1<GirlData>(pilot) is { } owner
            ? DataTools.GetLanguageString(OwnerText, owner.Name)
            : sheet.Kind;
        progress.Text = $"{sheet.Got}/{sheet.Pieces.Length}";
        progress.Color = sheet.IsComplete ? Full : Part;
        line_white.Active = sheet.IsComplete;
        Equips_normal.Fill(model: 0, suit);
        // One collected piece is enough for full opacity and a working tap.
        dim.Alpha = sheet.Got > 0 ? 1 : 0.28f;
        ChangeBtn.Interactable = sheet.Got > 0;
        // A list of one sheet, so the info panel shows no tabs.
        ChangeBtn.OnClick = _ => page.ShowWidgetInfoPanel([sheet]);
    }
}
