/*
 * Presents a build and drives it from start to finish. Show stores the Build, fills in needs and
 * conditions, and leaves the buttons and the clock to ShowTime, which derives them from the start
 * time and the time left. A press sends one of the build's own requests through the
 * BaseCarRoomDetailUI above. Build works out Left and Objection on each read, so they follow the
 * clock and the player's records without being stored.
 */
using Tideward.Features.Shop;

namespace Tideward.Features.Harbour;

/// <summary>A build: its cost, when it began, if it has, and the requests that begin, hurry and finish it.</summary>
public sealed record Build(IReadOnlyList<Goods> Costs, int UnlockId, int Minutes, long? Start)
{
    public required string Caption { get; init; }

    /// <summary>Texts: that things are missing, and the question whether to finish it now.</summary>
    public required int TooFewText { get; init; }
    public required int HurryText { get; init; }

    public required Func<HttpManager.Operation> Begin { get; init; }
    public required Func<HttpManager.Operation> Hurry { get; init; }
    public required Func<HttpManager.Operation> Complete { get; init; }

    /// <summary>Runs when the new level or room is there.</summary>
    public required Action Done { get; init; }

    /// <summary>Anything else that prevents it.</summary>
    public string? Obstacle { get; init; }

    /// <summary>Asked before it begins, if something is lost by it.</summary>
    public string? Question { get; init; }

    /// <summary>
    /// Before the start this is the full time. Afterwards DeltaTime is taken off: of 30 minutes
    /// with 12 gone 18 are left, and with 35 gone it is -5, so a build that is due has zero or
    /// less.
    /// </summary>
    public TimeSpan Left => TimeSpan.FromMinutes(Minutes) - (Start is { } start ? DataTools.DeltaTime(start) : TimeSpan.Zero);

    /// <summary>Why it cannot begin. What no material mends comes first.</summary>
    public string? Objection => Obstacle
        ?? BuildCondition.Of(UnlockId).Where(each => !each.IsMet).Select(each => each.Objection).FirstOrDefault()
        ?? (Costs.Any(cost => !cost.IsHeld) ? DataTools.GetLanguageString(TooFewText) : null);
}

/// <summary>Shows a <see cref="Build"/>. The greyed button still says why when it is pressed.</summary>
public sealed class BuildPlan : Component
{
    private const int PriceText = 10013222;
    private const int BeginSound = 100900500;

    [Part] public Button btnUpgrade = null!, btnSpeedup = null!, btnComplete = null!;
    [Part] private Node terms = null!, site = null!;
    [Part] private NeedCell[] needs = [];
    [Part] private BuildConditionLine[] conditions = [];
    [Part] private BaseCarTimeCount timeCountDown = null!;
    [Part] private Meter progress = null!;
    [Part("btnUpgrade/Text")] private Label caption = null!;
    [Part("btnUpgrade/Text")] private Group face = null!;
    [Part] private Label diamondCount = null!;

    private Build build = null!;
    private BaseCarRoomDetailUI ui = null!;

    /// <summary>
    /// The cast drops the started minute: 1.9 minutes left are priced as 1.
    /// </summary>
    private int Price => BaseCarManager.GetDiamondCountByTime((int)build.Left.TotalMinutes);

    public void Show(Build build)
    {
        this.build = build;
        // The plan has to sit below a BaseCarRoomDetailUI, because the button handlers send
        // through it.
        ui = Node.GetAbove<BaseCarRoomDetailUI>()!;
        (btnUpgrade.Price, btnSpeedup.Price) = (Payment.Of(build.Costs), Payment.Salt);
        NeedCell.Fill(needs, build.Costs);
        var all = BuildCondition.Of(build.UnlockId).ToList();
        // Lines without a condition get null and hide themselves, so none keeps the text of an
        // earlier build.
        foreach (var (index, line) in conditions.Index())
            line.Show(index < all.Count ? all[index] : null);
        ShowTime();
    }

    /// <summary>
    /// Presses the button that ShowTime has left visible: finish, else hurry, else begin.
    /// </summary>
    public void StepOn() => (btnComplete.Node.Active ? btnComplete : btnSpeedup.Node.Active ? btnSpeedup : btnUpgrade).Press();

    protected override void OnCreate()
    {
        btnUpgrade.OnClick = _ => Begin(build);
        btnComplete.OnClick = _ => ui.Send(build.Complete(), build.Done);
        btnSpeedup.OnClick = _ => CurrencyExchangeAlert.AskToPay(
            Price, $"{DataTools.GetLanguageString(PriceText)}{Price}{DataTools.GetLanguageString(build.HurryText)}",
            () => ui.Send(build.Hurry(), build.Done));
    }

    /// <param name="chosen">The page may show another one by the time she has answered.</param>
    private void Begin(Build chosen)
    {
        // Worked out anew at the press, so what the player has gained or spent since Show counts.
        // An objection ends the attempt before the question is asked.
        if (chosen.Objection is { } objection)
            UGUITools.Tell(objection);
        else if (chosen.Question is { } question)
            UGUITools.Ask(question, Send);
        else
            Send();

        void Send() => ui.Send(chosen.Begin(), () => Game.Play(BeginSound));
    }

    /// <summary>
    /// Also handed to the countdown as a callback, so it must be able to run again at a later time
    /// and set each button afresh.
    /// </summary>
    private void ShowTime()
    {
        var isRunning = build.Start is not null;
        // Read once, so that the tests below agree. Two reads around the last moment could show
        // both running buttons, or neither.
        var left = build.Left;
        (terms.Active, site.Active) = (!isRunning, isRunning);
        btnUpgrade.Node.Active = !isRunning;
        btnSpeedup.Node.Active = isRunning && left > TimeSpan.Zero;
        btnComplete.Node.Active = isRunning && left <= TimeSpan.Zero;
        progress.Node.Active = isRunning;
        caption.Text = build.Caption;
        // Only the look changes. The button stays pressable because Begin tells the objection.
        face.Alpha = build.Objection is null ? 1 : 0.55f;
        if (!isRunning)
            timeCountDown.SetStaticTime(left);
        else if (left > TimeSpan.Zero)
            timeCountDown.StartCountDown(left, ShowTime, ShowProgress);
        else
            timeCountDown.SetStaticTime(TimeSpan.Zero);
        ShowProgress();
    }

    private void ShowProgress()
    {
        diamondCount.Text = $"{Price}";
        // A build of 0 minutes counts as full, which avoids dividing by zero. Otherwise 10 of 40
        // minutes left give 1 - 0.25 = 0.75, and the clamp keeps an overdue build at 1.
        progress.Value = build.Minutes == 0 ? 1 : 1 - Math.Clamp((float)(build.Left.TotalMinutes / build.Minutes), 0, 1);
    }
}

public sealed class BuildConditionLine : Component
{
    [Part] private Image mark = null!;
    [Part] private Label desc = null!;

    public void Show(BuildCondition? condition)
    {
        // Set on each call, so a line that was hidden for one build comes back for the next.
        Node.Active = condition is not null;
        if (condition is not { } shown)
            return;
        desc.Text = shown.Text;
        mark.Sprite = Game.Load<Sprite>(shown.IsMet ? "ui_check_on" : "ui_check_off");
    }
}
