/*
 * Keeps price, gold and preview in step with a hold on upgrade: ShowStep draws each level while it
 * is only foreseen, and ShowStrengthened draws the real data once the hold has ended.
 */
namespace Tideward.Features.Garage;

// The piece that is worn grows stronger while the player holds the button beneath it.
public sealed partial class GarageEquipWin
{
    [Part] public HoldStrengthening upgrade = null!;

    [Part] private Label costLevelGold = null!, totalGold = null!, nextLevel = null!;
    [Part("costLevelGold")] private Box price = null!;
    [Part("newWiget/Picture")] private Box card = null!;

    private void ShowPrice(ProtoWidget? piece, int? gold = null)
    {
        // Takes Worn, not the argument, which during a hold is a preview with levels not yet paid
        // for.
        upgrade.Piece = Worn;
        if (piece is null)
            return;
        var canGrow = HoldStrengthening.CanGrow(piece);
        nextLevel.Text = canGrow
            ? $"+{piece.StrengthLevel} → +{piece.StrengthLevel + 1}"
            : DataTools.GetLanguageString(LimitText, piece.StrengthLevel);
        costLevelGold.Text = canGrow ? $"{HoldStrengthening.GoldFor(piece, 1):N0}" : "N/A";
        // With 1,000 in the purse and 400 passed as gold, this shows −600 and 400. Without gold,
        // spent is 0 and only the purse is shown.
        var left = gold ?? DataTools.GetGold();
        var spent = DataTools.GetGold() - left;
        totalGold.Text = spent > 0 ? $"<color=signal>−{spent:N0}</color>　{left:N0}" : $"{left:N0}";
    }

    private void ShowStep(ProtoWidget piece, int gold)
    {
        AwardBulletEffect.Create(price, card);
        newWiget.Refresh(piece, numAnim: true, recommended: Recommended);
        preview.Show(StrengthenedText, Pilot, tempWidgetType, piece);
        ShowPrice(piece, gold);
    }

    /// <summary>
    /// Runs after a refusal too, so it reads the data anew and drops the previewed levels.
    /// </summary>
    private void ShowStrengthened()
    {
        RefreshSlots();
        SelectWidget(null);
    }
}
