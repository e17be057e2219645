namespace Tideward.UI;

/// <summary>The standard message box, shown with a <see cref="GeneralAlertData"/>.</summary>
public class GeneralAlertPage : OLUIPage<GeneralAlertView>
{
    public GeneralAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "GeneralAlert";

    public GeneralAlertData? alertData => ui?.alertData;

    protected override bool IsMessage => true;

    /// <summary>
    /// Over a fight that goes on, the strokes of a gamepad are still meant for that, and her thumb may only have slipped onto the arm of
    /// the cross that asks.
    /// </summary>
    protected override bool IsCalled => base.IsCalled && !(Input.IsOnGamepad && alertData is { isBlur: false, IsHarmless: false });

    /// <summary>Cancels an alert with two buttons, confirms one with one.</summary>
    public override void StepBack() => ui.PressWayOut();

    /// <summary>Confirms an alert with one button, and what is harmless; no other question is answered by a stray key.</summary>
    public override void StepOn() => ui.PressWayOn();
}

/// <summary>The same with a caption of the caller's beside the reminder mark; it wants an answer, not the back key.</summary>
public sealed class GeneralAlertPageWithToggle : GeneralAlertPage
{
    public GeneralAlertPageWithToggle() => uiPath = "GeneralAlertWithToggle";

    public override void StepBack() { }
}
