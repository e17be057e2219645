/*
 * Runs the scene for a list of rewards as a single routine, ShowSeveral, which Show starts after
 * stopping the one before. It deals a card for each item, waits for a tap, turns the cards in
 * order and hands each newcomer to Introduce, then sums up what the known pilots brought. Taps
 * reach it through isTapped, which WaitForTap resets, and after an introduction it resumes once
 * characterPanel.IsLeft holds.
 */
namespace Tideward.Features.Recruiting;

// Several pilots at once: all their letters lie on the table, and are turned one after another.
public sealed partial class RecruitShowUI
{
    private const float DealDelay = 0.1f, NewcomerDelay = 0.5f, DealFlashSeconds = 2, TremblePause = 0.7f;

    /// <summary>Seconds between two letters.</summary>
    public float delayWaitTime = 0.2f;

    [Part] private Node marryRecruit = null!, parentCardList = null!, awardItems = null!;
    [Part] private RecruitCard cards = null!;
    [Part("marryRecruit/Hint")] private Node hint = null!;
    [Part] private BackPackCell awardItemTrans = null!;

    public void Show(List<ProtoViewItem> viewItems)
    {
        // ShowSeveral ends with Leave and doesn't call closeAction, so one kept from a single
        // pilot is dropped here.
        closeAction = null;
        showing?.Stop();
        showing = Run(ShowSeveral(viewItems));
    }

    private IEnumerator<Wait> ShowSeveral(List<ProtoViewItem> items)
    {
        SetCardPanelShow(true);
        SetCardShowPanel(isOnceCard: false);
        PostProcessTweens.FlashOut(DealFlashSeconds, Node, "FlashEffect");
        awardItems.Active = false;
        hint.Active = true;
        UGUITools.ClearChild(parentCardList);
        // ConvertAll creates all cards before the first wait; the loop below only lets them
        // arrive.
        var dealt = items.ConvertAll(item =>
        {
            var card = UGUITools.CloneUIGameObject(cards, parentCardList);
            card.Deal(DataTools.PilotOf(item.Id)!, isKnown: item.Num == 0);
            return card;
        });
        yield return Wait.Seconds(DealDelay);
        foreach (var card in dealt)
        {
            card.Arrive();
            yield return Wait.Seconds(delayWaitTime);
        }

        // Tremble has no end of its own unless the list is empty, so it must be stopped after the
        // tap or cards would tremble while they are turned.
        var restless = Run(Tremble(dealt.FindAll(card => card.Pilot.GirlQualityType >= GirlQualityType.SR)));
        yield return WaitForTap();
        restless.Stop();
        hint.Active = false;

        // While a new pilot is shown, the table stays as it is.
        OLUIPage.KeepAnimatorState(parentCardList, keep: true);
        foreach (var card in dealt)
        {
            Game.Play(TurnSound);
            card.Turn();
            yield return Wait.Seconds(card.IsKnown ? delayWaitTime : NewcomerDelay);
            if (card.IsKnown)
                continue;
            Introduce(card.Pilot, isKnown: false, isAmongOthers: true);
            yield return Wait.Until(() => characterPanel.IsLeft);
            // Introduce has hidden the table, so it must come back before the next card is turned.
            SetCardPanelShow(true);
        }

        ShowTotals(dealt.Where(card => card.IsKnown).SelectMany(card => Stubs.BroughtBy(card.Pilot)));
        yield return WaitForTap();
        if (RecruitCharapterUI.extraTenRecruitAward is { } extra && DataTools.PilotOf(extra.Id) is { } last)
        {
            // Cleared before the introduction, so that a later list doesn't show the same extra
            // pilot again.
            RecruitCharapterUI.extraTenRecruitAward = null;
            Introduce(last, isKnown: extra.Num == 0, isAmongOthers: true);
            yield return Wait.Until(() => characterPanel.IsLeft);
        }

        Leave();
    }

    /// <summary>While the letters wait, those of a high grade give themselves away in turn.</summary>
    private static IEnumerator<Wait> Tremble(List<RecruitCard> promising)
    {
        while (promising.Count > 0)
        {
            foreach (var card in promising)
            {
                yield return Wait.Seconds(TremblePause);
                card.Tremble();
            }
        }
    }

    /// <summary>What all the pilots who were already aboard have brought.</summary>
    private void ShowTotals(IEnumerable<Goods> exchanged)
    {
        UGUITools.ClearChild(awardItems);
        // Goods with the same Id share one cell: 10 from one pilot and 20 from another appear as
        // 30.
        foreach (var goods in exchanged.GroupBy(goods => goods.Id, goods => goods.Count))
            UGUITools.CloneUIGameObject(awardItemTrans, awardItems).ShowDropItem(goods.Key, goods.Sum());
        awardItems.Active = true;
    }
}
