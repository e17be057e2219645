/*
 * Opens a popup that lists the exclusive suits of one limited order with their chances. The page
 * passes both step keys to the close button; RefreshData parses the texts of the order row and
 * clones one cell for each suit that has a rate.
 */
using System.Globalization;

namespace Tideward.Features.Building;

/// <summary>The suits that a limited order may bring, and how likely each is. Shown with the order's row.</summary>
public sealed class LimitDevelopEquipPreviewPage : OLUIPage<LimitDevelopEquipPreviewUI>
{
    public LimitDevelopEquipPreviewPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/LimitDevelopEquipPreviewPage";
        destoryOnDisable = true;
    }

    public override void StepBack() => ui.btn_close.Press();

    public override void StepOn() => ui.btn_close.Press();
}

/// <summary>Each suit on its pilot, the featured ones first.</summary>
public sealed class LimitDevelopEquipPreviewUI : BaseUI
{
    private const int RateText = 10011946;

    [Part] public Button btn_close = null!;
    [Part] private Button bgButton = null!;
    [Part] private Label desc = null!;
    [Part] private Node suits = null!, clone = null!;

    public override void RefreshData(object? data)
    {
        if (data is not RecruitData order)
            return;
        desc.Text = order.PrintedRates;
        // A text such as "12,15" becomes the set {12, 15}; an empty text features none.
        var featured = order.UpGirl.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse).ToHashSet();
        // Entries are split by semicolons, then into id and share: "12,0.035;15,0.01" gives two
        // rates. An id may occur only once, or building the dictionary throws.
        var rates = order.GirlList.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.Split(','))
            .ToDictionary(entry => int.Parse(entry[0]), entry => double.Parse(entry[1], CultureInfo.InvariantCulture));
        // Without this, showing another order would append its suits to the earlier ones.
        UGUITools.ClearChild(suits);
        // The first pilot id must not be 0, because the preview below dresses that pilot.
        var shown = DatasManager.Gets<SuitData>().Where(suit => suit.SuitType == SuitType.Exclusive && rates.ContainsKey(suit.ID)
            && suit.SuitGirlID.FirstOrDefault() != 0);
        // True sorts above false, and the sort is stable, so suits keep their table order within
        // both groups.
        foreach (var suit in shown.OrderByDescending(suit => featured.Contains(suit.ID)))
        {
            var cell = UGUITools.CloneUIGameObject(clone, suits);
            cell.Require<Label>("name").Text = suit.SuitName;
            cell.Find("UP")!.Active = featured.Contains(suit.ID);
            // The share is turned into a percentage with one decimal: 0.035 is written as 3.5%.
            cell.Require<Label>("rate").Text = string.Create(
                CultureInfo.InvariantCulture, $"{DataTools.GetLanguageString(RateText)}{100 * rates[suit.ID]:0.0}%");
            cell.Require<EquipPreviewUI>("Equips")
                .Fill(DataTools.GetGirlSkinDataByGrilId(suit.SuitGirlID[0])?.ModelID ?? 0, suit);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
    }
}
