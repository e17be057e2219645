/*
 * Runs the monthly sign-in: a tab that reports whether today's gift waits, and the view that shows
 * the sheet and claims from it. RefreshGrid redraws the whole view from the shared sign-in model,
 * and CheckButton then picks which of three button areas is seen. The buttons start routines that
 * send a request, stop quietly if it fails, and otherwise redraw before the award alert opens. The
 * sheet must have been loaded before the view is refreshed.
 */
using System.Globalization;

namespace Tideward.Features.Tasks;

public sealed class MonthlyLoginAwardTab() : WelfareTab(RechargeActivePageName.SignInAward, nameof(MonthlyLoginAwardUI))
{
    public override int Order => 1;
    public override bool IsLit => DataTools.CheckSignInMonth();
    /// <summary>
    /// Offers only the free sign-in of today; making up missed days costs something and goes
    /// through AskToMakeUp.
    /// </summary>
    public override Func<HttpManager.Operation>? NextClaim => IsLit ? ServerManager.FreeSign : null;
}

/// <summary>
/// The day's leaf is torn off a block, and its gift flies to the month's sheet. Missed days can be made up after that.
/// </summary>
public sealed class MonthlyLoginAwardUI : RAUI
{
    private const int AskText = 10013549, AskEndText = 10013550;
    private const int MonthText = 10070401, TodayText = 10070402, TakenText = 10070403;
    private const int MissedText = 10070404, MissedTodayText = 10070405;
    private const int TearSound = 100330000;
    private const float TearSeconds = 0.55f, FallLength = 560, FallAngle = -24;

    /// <summary>The sheet shows the drawings of the crew as far as the month has come.</summary>
    private const float LineHeight = 95;

    /// <summary>Where the words of a note begin.</summary>
    private const float Margin = 12, BesideFace = 66;

    [Part] private Label monthText = null!, monthOrnament = null!, dayText = null!, itemDesc = null!, itemName = null!;
    [Part] private Label tipText = null!;
    [Part] private Label signDescText = null!, extraSignDescText = null!, note = null!;
    [Part] private BackPackCell item = null!;
    [Part] private Button btn_award = null!, btn_ExtraSign = null!, btn_allExtraSign = null!;
    [Part] private Node rest = null!, noteBox = null!, extra = null!, extras = null!;
    [Part] private Image leaf = null!, writer = null!;
    [Part] private Box doodles = null!;
    [Part] private MonthSquare[] itemList = [];

    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>
    /// Asserts that the sheet is there. Each read goes to the model again, so after a request the
    /// members below see its present state.
    /// </summary>
    private static ProtoSignInMonth Sheet => Model.protoSignInMonth!;

    /// <summary>
    /// The date comes from the server's clock, so the month, the day's leaf and the signed check
    /// agree with one another.
    /// </summary>
    private static DateTime Today => Model.ServerLocalTime;

    private static bool IsSigned => Sheet.IsSigned(Today);

    public override void RefreshWindow() => RefreshGrid();

    /// <summary>
    /// Presses only the free button, so stepping on never opens a question about paying.
    /// </summary>
    public override void StepOn()
    {
        if (btn_award.Node.Active)
            btn_award.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_award.OnClick = _ => Run(FreeSign());
        btn_ExtraSign.OnClick = _ => AskToMakeUp(all: false);
        btn_allExtraSign.OnClick = _ => AskToMakeUp(all: true);
    }

    private void RefreshGrid()
    {
        var rewards = SignInSheet.RewardsOf(Today.Year, Today.Month);
        // Picks the reward on the leaf: today's gift if still waiting, or the one just taken. With
        // 5 signed days that is index 5 before signing; after it the count is 6 and the index
        // stays 5. The upper bound holds it on the last reward once the sheet is full.
        var next = Math.Min(IsSigned ? Sheet.Count - 1 : Sheet.Count, rewards.Count - 1);
        monthText.Text = DataTools.GetLanguageString(MonthText, DataTools.GetChinaeseNummber(Today.Month));
        monthOrnament.Text = CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(Today.Month).ToUpperInvariant();
        dayText.SetNumber(Today.Day);
        signDescText.Text = $"{Sheet.Count} / {rewards.Count}";
        // Squares stand for sign-ins, not dates: index 4 is the fifth sign-in, on whatever day it
        // happens. Squares beyond the month's rewards are hidden and skipped, so the reward index
        // stays in range.
        foreach (var (index, square) in itemList.Index())
        {
            square.Node.Active = index < rewards.Count;
            if (square.Node.Active)
                square.Show(
                    index + 1, rewards[index], isTaken: index < Sheet.Count, isNext: !IsSigned && index == next,
                    isPast: index < Today.Day);
        }

        ShowReward(rewards[Math.Max(next, 0)]);
        // One line of drawings for each week begun: on day 15, 15 / 7 rounds up to 3, which gives
        // a height of 285.
        doodles.Size = doodles.Size with { Y = MathF.Ceiling(Today.Day / 7f) * LineHeight };
        // The note follows the date, unlike the reward above, which follows the number of
        // sign-ins. A day beyond the list gives null and hides the note.
        ShowNote(rewards.ElementAtOrDefault(Today.Day - 1));
        CheckButton();
    }

    private void ShowReward(MonthlyCheckInData reward)
    {
        var (id, count) = (reward.Reward[0], reward.Reward[1]);
        var row = DatasManager.Get<ItemData>(id);
        item.ShowDropItem(id, count);
        // The first good already lies in the main cell, so only the rest go to the extras.
        BackPackCell.Fill(extras, item, [.. Goods.In(reward.Reward).Skip(1)]);
        tipText.TextId = IsSigned ? TakenText : TodayText;
        (itemName.Text, itemDesc.Text) = ($"{row?.Name} ×{count}", row?.Description ?? "");
    }

    private void ShowNote(MonthlyCheckInData? day)
    {
        noteBox.Active = day is { Note.Length: > 0 };
        if (!noteBox.Active)
            return;
        note.Text = day!.Note;
        var pilot = DatasManager.TryGet1<GirlData>(day.Writer);
        writer.Node.Active = pilot is not null;
        // Only the left edge moves, to leave room for the writer's face; the vertical offset and
        // the upper corner are kept.
        note.Box.SetOffsets(note.Box.LowerOffset with { X = pilot is null ? Margin : BesideFace }, note.Box.UpperOffset);
        if (pilot is not null)
            writer.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(pilot.ID)!.HeadIcon);
    }

    private void CheckButton()
    {
        // Until today is signed only the free button shows, even if days are missing. After that
        // either the offer to make up days or the resting state appears, never both. Making up all
        // needs at least two missed days, since for one the single button does the same.
        var missed = Sheet.MissedAfterToday(Today);
        btn_award.Node.Active = !IsSigned;
        extra.Active = IsSigned && missed > 0;
        rest.Active = IsSigned && missed == 0;
        btn_allExtraSign.Interactable = missed > 1;
        extraSignDescText.Text = missed == 0 ? "" : DataTools.GetLanguageString(IsSigned ? MissedText : MissedTodayText, missed);
    }

    private IEnumerator<Wait> FreeSign()
    {
        var request = ServerManager.FreeSign();
        yield return request;
        if (!request.IsSuccess())
            yield break;

        Game.Play(TearSound);
        // Input stays locked through the fall and the flight, so no second press can start another
        // claim while the leaf is moving.
        using (OLUIRoot.LockInput())
        {
            var at = leaf.Box.At;
            Tween.To(0, 1, TearSeconds, done =>
            {
                // The squared progress makes the leaf speed up: halfway through it has moved 30 to
                // the left but only 140 of 560 down, and its alpha is still 0.75.
                leaf.Box.At = at + new Vector2(-60 * done, -FallLength * done * done);
                leaf.Node.LocalAngles = new Vector3(0, 0, FallAngle * done);
                leaf.Alpha = 1 - done * done;
            }).On(leaf).InRealTime();
            yield return Wait.RealSeconds(TearSeconds);
            (leaf.Box.At, leaf.Node.LocalAngles, leaf.Alpha) = (at, default, 1);
            // The leaf is back in place and opaque by now, so the redraw shows it as the new top
            // leaf. The square to fly to is found afterwards from the grown count: with 6 signed
            // days it is index 5.
            RefreshGrid();
            AwardBulletEffect.Create(item.Node.Get<Box>()!, itemList[Sheet.Count - 1].Node.Get<Box>()!);
            yield return Wait.RealSeconds(TearSeconds);
        }

        // The dots and the alert wait until the lock is released, so that the alert can be
        // answered.
        rechargeActiveUI.RefreshNewPoints();
        OLUIPage.ShowPage<AwardAlertPage>();
    }

    private void AskToMakeUp(bool all)
    {
        // The price depends on how many days are bought at once, so it is asked for the whole
        // number and not multiplied from one day's price.
        var price = SignInSheet.PriceOf(all ? Sheet.Missed() : 1);
        var name = DatasManager.Get<ItemData>(price.Id)?.Name;
        CurrencyExchangeAlert.AskToPay(
            price.Count, $"{DataTools.GetLanguageString(AskText)}{name}</color>×{price.Count}{DataTools.GetLanguageString(AskEndText)}",
            () => Run(MakeUp(all)));
    }

    private IEnumerator<Wait> MakeUp(bool all)
    {
        var request = ServerManager.ExtraSign(all);
        yield return request;
        if (!request.IsSuccess())
            yield break;
        // Refreshes the whole welfare page, where FreeSign redraws this view itself because it has
        // an animation to fit in.
        rechargeActiveUI.RefreshWindow();
        OLUIPage.ShowPage<AwardAlertPage>();
    }
}
