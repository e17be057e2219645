/*
 * Shows the next gift for steps beside the bowl and the whole list in a panel, both read from the
 * Christmas record. Refresh draws the part beside the bowl and, while the panel is open, passes
 * the gifts to Fill, which gives each ChristmasAward its steps and the Claim callback. A claim
 * goes to the server, the award page shows what came, and closing that page raises Changed.
 * ChristmasUI answers Changed with its own Refresh, which comes back to the one here.
 */
using Tideward.Features.Items;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Christmas;

/// <summary>The gifts for steps: the next one beside the bowl, and all of them in a panel.</summary>
public sealed class ChristmasSteps : Component
{
    private const int WalkedText = 10013508, UnitText = 10012241, NextText = 10060127;

    /// <summary>A gift was fetched.</summary>
    public Action? Changed;

    [Part] private Label totalStepText = null!, nextText = null!;
    [Part] private BackPackCell stepAwardBackPackCell = null!;
    [Part] private Node reached = null!, allTaken = null!, panel = null!, stepAwardTransform = null!, awardTemplate = null!;
    [Part] private Button allStepAwardButton = null!, closeSteps = null!;
    [Part] private Label stepCountIllustratioinText = null!, stepCountSliderIllustrationText = null!;
    [Part] private Meter stepCountIllustrationSlider = null!;

    public bool IsOpen => panel.Active;

    private static ProtoChristmas Record => DataCenter.Data.protoChristmas!;

    public void Refresh()
    {
        totalStepText.Text = $"{GetLanguageString(WalkedText)}{Record.TotalCellNum}{GetLanguageString(UnitText)}";
        var next = SoupBoard.NextGift(Record);
        allTaken.Active = next is null;
        stepAwardBackPackCell.Node.Active = nextText.Node.Active = next is not null;
        reached.Active = next is { IsReached: true };
        // The pattern with parentheses does not match null, so when no gift is left the text and
        // cell, hidden above, are not filled. ItemIndex holds the item's ID first and its count
        // second.
        if (next is var (steps, gift, _))
        {
            nextText.Text = GetLanguageString(NextText, steps);
            stepAwardBackPackCell.ShowDropItem(gift.ItemIndex[0], gift.ItemIndex[1], showTips: false);
        }

        if (IsOpen)
            Fill(SoupBoard.StepAwards(Record));
    }

    public void Open()
    {
        // Must come before Refresh, which fills the list only if the panel is already active.
        panel.Active = true;
        Refresh();
    }

    public void Close() => panel.Active = false;

    /// <summary>Takes the first gift that is ready.</summary>
    public void StepOn() => stepAwardTransform.GetAllBelow<ChristmasAward>().FirstOrDefault(award => award.IsReady)?.Press();

    protected override void OnCreate()
    {
        panel.Active = false;
        closeSteps.OnClick = _ => Close();
        allStepAwardButton.OnClick = _ => Open();
    }

    private void Fill(List<(int Steps, ChristmasAwardByDiceCountData Gift)> gifts)
    {
        while (stepAwardTransform.Children.Count < gifts.Count)
            UGUITools.CloneUIGameObject(awardTemplate, stepAwardTransform);
        foreach (var (index, entry) in stepAwardTransform.Children.Index())
        {
            entry.Active = index < gifts.Count;
            if (entry.Active)
                entry.Get<ChristmasAward>()!.Show(gifts[index].Steps, gifts[index].Gift, Claim);
        }

        var (walked, goal) = (Record.TotalCellNum, SoupBoard.GoalOf(Record));
        stepCountIllustratioinText.SetNumber(walked);
        stepCountSliderIllustrationText.Text = $"{walked}/{goal}";
        // The cast keeps the fraction: 30 steps of 120 give 0.25, where whole numbers would give
        // 0. A goal of 0 shows a full bar and avoids the division.
        stepCountIllustrationSlider.Value = goal > 0 ? (float)walked / goal : 1;
    }

    private void Claim(int steps) => ServerManager.GetCellPrize(steps).successAction = _ =>
    {
        // Set before the page is shown, so the board is redrawn when the player closes the awards,
        // not while she looks at them.
        AwardAlertPage.closeBack = () => Changed?.Invoke();
        OLUIPage.ShowPage<AwardAlertPage>();
    };
}

/// <summary>The gift for a number of steps.</summary>
public sealed class ChristmasAward : Component
{
    private const int UnitText = 10012241;

    [Part] private Label stepText = null!, itemText = null!;
    [Part] private BackPackCell backPackCell = null!;
    [Part] private Button recieveButton = null!;
    [Part] private Node clearImage = null!;

    /// <summary>
    /// Show decides this through the button's visibility, so it is as fresh as the last Show.
    /// </summary>
    public bool IsReady => recieveButton.Node.Active;

    public void Press() => recieveButton.Press();

    public void Show(int steps, ChristmasAwardByDiceCountData gift, Action<int> claim)
    {
        var record = DataCenter.Data.protoChristmas!;
        var (id, count) = (gift.ItemIndex[0], gift.ItemIndex[1]);
        stepText.Text = $"{steps}{GetLanguageString(UnitText)}";
        backPackCell.ShowDropItem(id, count);
        // The ID is looked up among the items first and then among the widgets. If neither has it,
        // the count stands alone.
        itemText.Text = $"{DatasManager.TryGet1<ItemData>(id)?.Name ?? DatasManager.TryGet1<WidgetData>(id)?.Name}×{count}";
        clearImage.Active = record.TotalCellPrizes.Contains(steps);
        // The goal itself counts: a gift for 50 steps is not ready at 49 and is ready at 50, until
        // its number is among the fetched prizes.
        recieveButton.Node.Active = !clearImage.Active && record.TotalCellNum >= steps;
        // Assigned, not added, because Fill reuses the cells: a tap claims the steps shown last.
        recieveButton.OnClick = _ => claim(steps);
    }
}
