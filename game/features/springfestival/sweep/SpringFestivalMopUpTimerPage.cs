/*
 * Counts down a running sweep and, once its stop time has passed, turns the confirm button from
 * closing the page to collecting the result. RefreshData sets the full length, OnStep calls
 * ShowTimeLeft until over is set, and the button reads over when pressed. Collect asks the server
 * to clear the sweep, and on success closes the page and shows the awards.
 */
using Tideward.Features.Result;
using static Tideward.Data.DataTools;

namespace Tideward.Features.SpringFestival;

/// <summary>How long the sweep still takes, and then what it has brought.</summary>
public sealed class SpringFestivalMopUpTimerPage : OLUIPage<SpringFestivalMopUpTimerUI>
{
    public SpringFestivalMopUpTimerPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/SpringFestival/SpringFestivalMopUpTimerUI";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.confirmButton.Press();
}

public sealed class SpringFestivalMopUpTimerUI : BaseUI
{
    private const int LeftText = 10034005, OverText = 10013566, CollectText = 10010597, OkText = 10010047;
    private const string ClockPattern = @"hh\:mm\:ss";

    [Part] public Button confirmButton = null!;
    [Part] private Button closeButton = null!, bgButton = null!;
    [Part] private Label text = null!;
    [Part] private Meter image = null!;

    private TimeSpan total;
    private bool over;

    private static ProtoTowerStage Sweep => DataCenter.Data.protoTowerStage!;

    public override void RefreshData(object? data)
    {
        over = false;
        var floor = DatasManager.Get<SpringFestivalTowerData>(Sweep.AutoBattleLayerId);
        total = TimeSpan.FromSeconds(Sweep.AutoBattleNum * (floor?.SweepCycle ?? 0));
        // Must come before ShowTimeLeft, which puts CollectText in its place at once if the sweep
        // has already ended.
        confirmButton.Node.Require<Label>("Text").Text = GetLanguageString(OkText);
        ShowTimeLeft();
    }

    protected override void OnCreate()
    {
        closeButton.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        confirmButton.OnClick = _ =>
        {
            if (over)
                Collect();
            else
                OLUIPage.ClosePage(page);
        };
    }

    protected override void OnStep()
    {
        base.OnStep();
        if (!over)
            ShowTimeLeft();
    }

    private void ShowTimeLeft()
    {
        // DeltaTime is negated so that a stop time still ahead gives a positive rest, and zero or
        // less means over.
        var left = -DataTools.DeltaTime(Sweep.AutoBattleStopTS);
        over = left <= TimeSpan.Zero;
        text.Text = over ? GetLanguageString(OverText) : GetLanguageString(LeftText) + left.ToString(ClockPattern);
        // With 5 runs of 60 seconds the total is 300, so 75 seconds left give 0.25.
        image.Value = over ? 1 : (float)(left / total);
        if (over)
            confirmButton.Node.Require<Label>("Text").Text = GetLanguageString(CollectText);
    }

    private void Collect()
    {
        // Made before the request goes out, so anything it reads on creation predates the reply.
        var lessons = new SweepLessons();
        ServerManager.CheckSweepOutClear().successAction = _ =>
        {
            OLUIPage.ClosePage(page);
            lessons.ShowAwards();
        };
    }
}
