/*
 * Puts strengthening ahead of building for the chosen piece. ShowStrengthening decides which of
 * the two buttons is seen and hands the piece to btn_upgrade; ShowStep shows a strengthened piece
 * and the gold left, without asking the server. PayAndStrengthen settles the price and runs
 * Strengthen, which sends the levels and reads the piece again.
 */
namespace Tideward.Features.Garage;

// A piece is strengthened to its limit before it is built on to.
public sealed partial class GarageHeresyWin
{
    [Part] public HoldStrengthening btn_upgrade = null!;

    [Part] private Label costLevelGold = null!;
    [Part("btn_upgrade/Text")] private Label nextLevel = null!;
    [Part("costLevelGold")] private Box price = null!;

    /// <summary>
    /// A piece without a main property has limit 0, so it never counts as needing strength first.
    /// </summary>
    private static int LimitOf(ProtoWidget piece) => DataTools.GetWidgetMainProperty(piece)?.IntensifyMax ?? 0;

    /// <summary>Until a piece is strengthened to its limit, strengthening comes first.</summary>
    private void ShowStrengthening(ProtoWidget? grown)
    {
        var comesFirst = loopState == LoopState.Normal && grown is not null && grown.StrengthLevel < LimitOf(grown);
        btn_upgrade.Node.Active = comesFirst;
        // Outside the Normal state both buttons are hidden; within it exactly one shows, and this
        // one also when no piece is chosen.
        btn_gaizao.Node.Active = loopState == LoopState.Normal && !comesFirst;
        btn_upgrade.Piece = grown;
        if (comesFirst)
            ShowNextLevel(grown!);
    }

    private void ShowNextLevel(ProtoWidget grown)
    {
        var canGrow = HoldStrengthening.CanGrow(grown);
        nextLevel.Text = canGrow ? $"按住強化 +{grown.StrengthLevel + 1}" : $"+{grown.StrengthLevel}";
        costLevelGold.Text = canGrow ? $"{HoldStrengthening.GoldFor(grown, 1):N0}" : "N/A";
    }

    private void ShowStep(ProtoWidget stronger, int gold)
    {
        AwardBulletEffect.Create(price, picture.Node.Get<Box>()!, mode: NoBurst);
        face.Show(stronger, RowOf(stronger)!);
        ShowNextLevel(stronger);
        // shownGold is kept in step with the label, because ReadAgain starts its count from there.
        goldText.SetNumber(shownGold = gold, "N0");
    }

    private void PayAndStrengthen(ProtoWidget piece, int limit)
    {
        // The limit is a level to reach, not a number of steps: from 7 to a limit of 10, 3 levels
        // are paid for and sent.
        var levels = limit - piece.StrengthLevel;
        var cost = Prices.Strengthening(piece, levels, DataCenter.Data.protoTechTree);
        CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            nameof(Strengthen), new Dictionary<int, int> { [cost.Id] = cost.Count }, () => Run(Strengthen(piece, levels)));
    }

    private IEnumerator<Wait> Strengthen(ProtoWidget piece, int levels)
    {
        var strengthening = ServerManager.WidgetIntensify(piece.Id, levels);
        yield return strengthening;
        if (strengthening.IsSuccess())
            ReadAgain();
    }
}
