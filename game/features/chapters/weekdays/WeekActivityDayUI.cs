/*
 * Runs the panel for one weekday's line of supply stages. Show has to come first, as everything
 * else reads the line that it sets. Setting Level redraws the panel through Refresh, while the
 * routine ShowTimeLeft renews the clock and the start button once a second. Objection alone
 * decides whether the player can start: it tests the day, then the lock, then the attempts, and
 * both the button and TryStartBattle ask it.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>
/// One weekday's line of stages: the choice of a difficulty, the attempts and the buying of more, and the start.
/// </summary>
public sealed class WeekActivityDayUI : Component
{
    private const int SoldOutStart = 10013467;
    private const int SoldOutEnd = 10013468;
    private const int OfferStart = 10013469;
    private const int OfferUnit = 10013470;
    private const int OfferEnd = 10013471;
    private const int ClosedText = 10013466;
    private const int NoAttemptsText = 10013474;
    private const int NoneToBuyText = 10019184;
    private const int LockedText = 10013475;
    private const int ClosedTodayText = 10013472;
    private const int ComeBackText = 10019174;
    private const int TimeLeftText = 10013473;
    private const int LevelText = 10011684;

    [Part] public GreyButton btn_ok = null!;
    [Part("difficulties")] private Button[] tabs = [];
    [Part] private Label timeText = null!, stageName = null!, stageDesc = null!, currentCount = null!, levelText = null!;
    [Part] private Node drops = null!;
    [Part] private BackPackCell dropCell = null!;
    [Part] private StagePicture stageIcon = null!;
    [Part] private Button btn_add = null!;

    private DailyStageData line = null!;
    private Routine? clock;

    /// <summary>The difficulty, from 0.</summary>
    public int Level
    {
        get;
        set
        {
            // There is no test for an unchanged value: Show relies on the redraw, since another
            // line may open at the same difficulty.
            field = value;
            Refresh();
        }
    }

    /// <summary>
    /// Level must lie within StageID. Refresh hides the tabs beyond its end, so that they can't be
    /// chosen.
    /// </summary>
    private StageData Stage => DatasManager.Get<StageData>(line.StageID[Level])!;

    private bool IsOpen => line.IsOpen(DataTools.GetToday());

    /// <summary>The text that says why the player can't set out; 0 when she can.</summary>
    private int Objection => !IsOpen ? ClosedText
        : !WeekdayStages.IsStageActive(Stage.ID) ? LockedText
        : line.GetStageCount().LeftCount > 0 ? 0
        : IsSoldOut ? NoneToBuyText
        : NoAttemptsText;

    /// <summary>She has bought as many attempts as she can for today.</summary>
    private bool IsSoldOut => line.GetStageCount() is var count && count.LeftCount + count.UsedCount >= line.DailyChallengeMax;

    /// <summary>
    /// GetNextDay ranks the days by (day - today + 6) % 7, which puts tomorrow first and today
    /// last. On a Wednesday, 3, a line for days 2 and 5 gives 5 and 1, so Friday is named.
    /// </summary>
    private string NextDay => WeekActivityUI.GetDayNameChinese(line.GetNextDay(DataTools.GetToday()));

    /// <summary>Shows the line at the hardest difficulty that is unlocked.</summary>
    public void Show(DailyStageData shown)
    {
        // The line must be set before Level, whose setter already draws from it.
        line = shown;
        Level = line.GetHardest();
        // The routine never ends by itself, so without the stop each change of tab would leave one
        // more running.
        clock?.Stop();
        clock = Run(ShowTimeLeft());
    }

    protected override void OnCreate()
    {
        btn_add.OnClick = _ => BuyAttackTimes();
        foreach (var (index, tab) in tabs.Index())
        {
            tab.Node.Require<Label>("Text").Text = DungeonLevelRow.GetDifficulty(index);
            // Each turn of the loop has its own index, so each tab keeps the number of its own
            // difficulty.
            tab.OnClick = _ => Level = index;
        }
    }

    private void Refresh()
    {
        var count = line.GetStageCount();
        stageName.Text = line.StageName;
        stageDesc.Text = line.StageDesc;
        levelText.Text = $"{GetLanguageString(LevelText)} Lv.{Stage.GetLevel()}";
        BackPackCell.Fill(drops, dropCell, [.. Goods.In(DatasManager.Get<DropData>(Stage.Drop)!.Always)]);
        stageIcon.AssetName = Stage.Image;
        stageIcon.ShowMonsters(Stage);
        // The handler goes along even when something stands in the way, because TryStartBattle is
        // also what tells the reason.
        btn_ok.Offer(TryStartBattle, isOpen: Objection == 0);
        // The second number is used plus left, not the daily allowance, so it grows with bought
        // attempts: 2 used and 1 left reads 2/3.
        currentCount.Text = $"{count.UsedCount}/{count.UsedCount + count.LeftCount}";
        foreach (var (index, tab) in tabs.Index())
        {
            tab.Node.Active = index < line.StageID.Length;
            tab.Selected = index == Level;
            // Active was set just above and is tested first, which keeps the index from running
            // past the end of StageID on a line with fewer difficulties.
            tab.Node.Find("padlock")!.Active = tab.Node.Active && !WeekdayStages.IsStageActive(line.StageID[index]);
        }
    }

    private IEnumerator<Wait> ShowTimeLeft()
    {
        while (true)
        {
            var left = line.GetLeftTime(DataTools.GetToday());
            // Offered again each second because midnight can open or close the line while the page
            // stays up, with no call to Refresh.
            btn_ok.Offer(TryStartBattle, isOpen: Objection == 0);
            // The time left runs to midnight, and is zero on a day when the line is closed. At
            // 21:30 the text gets 02 and 30; seconds are dropped.
            timeText.Text = left > TimeSpan.Zero
                ? GetLanguageString(TimeLeftText, $"{left.Hours:00}", $"{left.Minutes:00}")
                : GetLanguageString(ComeBackText, GetLanguageString(ClosedTodayText), NextDay);
            yield return Wait.RealSeconds(1);
        }
    }

    private void BuyAttackTimes()
    {
        if (!IsOpen)
        {
            UGUITools.Tell(ClosedText);
        }
        else if (IsSoldOut)
        {
            // DailyChallengeMax also counts the free attempts, so what can be bought is the
            // difference: a maximum of 5 with 3 free leaves 2.
            var most = line.DailyChallengeMax - line.DailyChallenge;
            UGUITools.Tell($"{GetLanguageString(SoldOutStart)}{most}{GetLanguageString(SoldOutEnd)}");
        }
        else
        {
            var price = ExtraAttempts.WeekdayPrice(1).Count;
            var money = DatasManager.Get<ItemData>(ItemIds.Diamonds)?.Name;
            // The redraw waits for the server's success, since the counts are read from the
            // player's data and not added up here.
            CurrencyExchangeAlert.AskToPay(
                price, $"{GetLanguageString(OfferStart)}{price}{GetLanguageString(OfferUnit)}{money}{GetLanguageString(OfferEnd)}",
                () => ServerManager.BuyDailyStageCount((DayOfWeek)line.OpenTime, Stage.ID, 1).successAction = _ => Refresh());
        }
    }

    private void TryStartBattle()
    {
        // While she chooses her team, the day may turn, and the page then shows another line.
        var (stage, supplies) = (Stage, line);
        // The pattern reads Objection once, for the test and for the message. The story number of
        // the stage that must come first goes along for the text, and is null if there is no such
        // stage.
        if (Objection is not 0 and var objection)
            UGUITools.Tell(objection, DatasManager.TryGet1<StageData>(stage.PreScene)?.StoryTitleNum);
        else
            StageStart.Prepare(
                stage, squads => new WeekdaySortie(stage, squads, supplies), Node.GetAbove<WeekActivityUI>()!.ShowReadyPanel);
    }
}
