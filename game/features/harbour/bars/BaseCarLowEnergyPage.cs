/*
 * Lets the player choose for how many hours the base saves power, start that, and stop it early.
 * RefreshData takes the caller's callback and resets the choice, Choose alters it, and both end in
 * ShowPage, which redraws from the shared data and curUseTime. Starting, stopping and the end of
 * the countdown go through Send, which on success runs the callback, resets the choice and
 * redraws.
 */
namespace Tideward.Features.Harbour;

/// <summary>
/// Saving power: for some hours a day nobody works in the base, which yields something. Shown with the action that follows a
/// change.
/// </summary>
public sealed class BaseCarLowEnergyPage : OLUIPage<BaseCarLowEnergyUI>
{
    public BaseCarLowEnergyPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(BaseCarLowEnergyUI);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.StepOn();
}

public sealed class BaseCarLowEnergyUI : BaseUI
{
    /// <summary>
    /// The NoneLeft texts stand alone as a title, while SomeLeft and AfterHours are the words
    /// before and after the number of hours.
    /// </summary>
    private const int NoneLeftOn = 10013167, SomeLeftOn = 10013168, AfterHoursOn = 10013169;
    private const int NoneLeftOff = 10013170, SomeLeftOff = 10013171, AfterHoursOff = 10013172;
    private const int AskText = 10013190, AskNothingText = 10013191;

    [Part] private Button btnClose = null!, btnStop = null!, btnStart = null!, addBtn = null!, reduceBtn = null!;
    [Part] private Label title = null!, itemCount = null!, powerCount = null!;
    [Part] private BaseCarTimeCount clockTime = null!;
    [Part] private ItemFrame item = null!;
    [Part] private Meter progress = null!;

    /// <summary>
    /// The hours to be asked for: at least 1 while any are left, and 0 when none are, which
    /// disables the start button.
    /// </summary>
    private int curUseTime;
    private Action? changed;

    /// <summary>The lights have just gone on or off, and the opposite is no answer to a key that is pressed once more.</summary>
    private bool isSettled;

    private static ProtoMCVLowCostInfo? Saving => DataCenter.Data.MCVData?.LowCostInfo;

    private static int Left => BaseCarManager.SavingHoursLeft(Saving);

    public override void RefreshData(object? data)
    {
        // A refresh that brings no Action keeps the callback from before, so the opener still
        // hears of changes.
        changed = data as Action ?? changed;
        curUseTime = Math.Min(Left, 1);
        isSettled = false;
        ShowPage();
    }

    public void StepOn()
    {
        // ShowPage shows either the stop or the start button, so the visible one tells which
        // action the key stands for.
        if (isSettled)
            OLUIPage.ClosePage(page);
        else
            (btnStop.Node.Active ? btnStop : btnStart).Press();
    }

    protected override void OnCreate()
    {
        btnClose.OnClick = _ => OLUIPage.ClosePage(page);
        addBtn.OnClick = _ => Choose(curUseTime + 1);
        reduceBtn.OnClick = _ => Choose(curUseTime - 1);
        btnStart.OnClick = _ => Send(ServerManager.MCVEnterLowCostStatus(curUseTime));
        btnStop.OnClick = _ => AskToStop();
    }

    protected override void OnStep()
    {
        base.OnStep();
        progress.Value = BaseCarManager.ShareOfSavingLeft;
    }

    private void Choose(int hours)
    {
        // With 5 hours left, 6 becomes 5 and 0 becomes 1. With none left both bounds are 0; a
        // fixed lower bound of 1 would make Math.Clamp throw, as it would exceed the upper one.
        curUseTime = Math.Clamp(hours, Math.Min(1, Left), Left);
        isSettled = false;
        ShowPage();
    }

    /// <summary>The hour that has begun is one of the day's, but brings nothing until it is full.</summary>
    private void AskToStop()
    {
        var passed = DataTools.DeltaTime(Saving!.EnterLowCostTimestamp);
        // Minutes until the hour that has begun is full: after 135 minutes, 135 % 60 = 15, so 45
        // are missing. Exactly on the hour it is 60.
        var missing = 60 - (int)passed.TotalMinutes % 60;
        var yield = DataCenter.Data.MCVData!.YieldOfSaving(passed);
        UGUITools.Ask(DataTools.GetLanguageString(yield > 0 ? AskText : AskNothingText, missing, yield), () =>
        {
            // It may have ended by itself while she thought about it.
            if (BaseCarManager.IsSavingPower)
                Send(ServerManager.MCVLeaveLowCostStatus(), AwardAlertPage.ShowIfAny);
        });
    }

    private void Send(HttpManager.Operation request, Action? then = null)
    {
        request.successAction = _ =>
        {
            // The follow-up of this one request comes first, then the opener's callback. The
            // choice is reset only here, because the answer may have changed how many hours are
            // left.
            then?.Invoke();
            changed?.Invoke();
            curUseTime = Math.Min(Left, 1);
            isSettled = true;
            ShowPage();
        };
    }

    private void ShowPage()
    {
        var isOn = BaseCarManager.IsSavingPower;
        btnStop.Node.Active = progress.Node.Active = isOn;
        btnStart.Node.Active = addBtn.Node.Active = reduceBtn.Node.Active = !isOn;
        btnStart.Interactable = curUseTime > 0;
        title.Text = (isOn, Left) switch
        {
            (true, 0) => DataTools.GetLanguageString(NoneLeftOn),
            (true, _) => $"{DataTools.GetLanguageString(SomeLeftOn)}{Left}{DataTools.GetLanguageString(AfterHoursOn)}",
            (false, 0) => DataTools.GetLanguageString(NoneLeftOff),
            _ => $"{DataTools.GetLanguageString(SomeLeftOff)}{Left}{DataTools.GetLanguageString(AfterHoursOff)}",
        };

        // While saving runs, cost and yield are shown for the hours it was started with; before
        // that, for the hours chosen.
        var hoursShown = isOn ? (int)Saving!.EnterHours : curUseTime;
        item.ShowGoods(ItemIds.OrderSpeedUp);
        var level = DatasManager.TryGet1<MCVCenterData>(DataCenter.Data.MCVData?.CurLevel ?? 0);
        itemCount.Text = $"×{hoursShown * (level?.ItemNum ?? 0)}";
        powerCount.Text = $"−{hoursShown * BaseCarManager.GetPowerSaved()}";
        // At zero the state is fetched from the server rather than assumed. Since that goes
        // through Send, the opener is told as well, and the next key closes the page.
        if (isOn)
            clockTime.StartCountDown(BaseCarManager.SavingLeft(Saving!), () => Send(ServerManager.GetMCVInfo()));
        else
            clockTime.SetStaticTime(TimeSpan.FromHours(hoursShown));
    }
}
