using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>
/// The last look before a battle: its enemies and rewards, and the team that will fight. It is opened with a
/// <see cref="Readiness"/>.
/// </summary>
public class ReadinessPage : OLUIPage<ReadinessUI>
{
    /// <summary>The panel's width, in a layout <see cref="LayoutHeight"/> high.</summary>
    private const float PanelWidth = 670;
    private const float LayoutHeight = 720;

    /// <summary>Below this recommended power the player is never warned of being too weak.</summary>
    private const int WarningFrom = 5000;

    private Readiness shown = null!;
    private bool hasStarted;

    static ReadinessPage() => UICommonData.Cleared += () => NextTeam = default;

    public ReadinessPage()
        : base(UIType.Normal, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/MapUI/Readiness";

    /// <summary>The middle of what the panel leaves free at the left, where the page below frames the stage.</summary>
    public static float leftPixel => (LayoutWidth - PanelWidth) / 2;
    public static float leftRatio => leftPixel / LayoutWidth;

    /// <summary>
    /// The team that the page shows first if that stage is the next for which it opens; any other makes it forget.
    /// </summary>
    public static (int Stage, int Team) NextTeam { get; set; }

    public StageData Stage => shown.Stage;

    public override object? Situation => shown.IsStillOn;

    /// <summary>The player may leave to change her teams, and finds what she had chosen.</summary>
    protected override bool StaysWithOwner => true;

    private static float LayoutWidth => LayoutHeight * Screen.Width / Screen.Height;

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui.startButton.OnClick = _ => CheckAndStart();
        ui.returnButton.OnClick = _ => StepBack();
        ui.giveupButton.OnClick = _ => shown.GiveUp?.Invoke();
        ui.placeTapped = place => shown.Rearrange(ui.Chosen, place);

        // She puts the page away by starting from it, and wants it back at once.
        ui.showMessageToggle.Changed += isOn =>
        {
            if (!isOn)
                shown.DoNotShowThis = false;
        };
    }

    public override void Refresh()
    {
        shown = data as Readiness ?? shown;
        if (IsComingBack && !shown.IsStillOn)
        {
            ClosePage(this);
            return;
        }

        if (IsComingBack)
            shown.TakeNewTeams();
        shown.Focus(true);
        Init(shown);
    }

    public void Init(Readiness readiness)
    {
        shown = readiness;

        // A row of clicks that has begun at the end of a fight, and slips from button to button, must not lead into the next.
        ui.startButton.IsAnswer = readiness.IsMeeting || Pointer.IsRowFromElsewhere;
        Arm();
        ui.Show(readiness);
    }

    /// <summary>Another enemy has come in the place of the first. The team that the player has chosen stays.</summary>
    protected void TurnTo(Readiness readiness)
    {
        data = shown = readiness;
        Arm();
        ui.ShowEnemy(readiness);
    }

    /// <summary>The start button works once, and again after the server has refused.</summary>
    public void Arm() => hasStarted = false;

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.startButton.Press();

    public override void Hide()
    {
        shown.Focus(false);
        base.Hide();
    }

    private void CheckAndStart()
    {
        if (hasStarted || !shown.Check(ui.Chosen))
            return;
        if (shown.WarnsOfWeakness && ui.RecommendedPower > WarningFrom
            && StagePower.IsTooWeak(ui.TeamPower, ui.RecommendedPower))
            WarnOfWeakness();
        else
            Start();
    }

    private void WarnOfWeakness()
    {
        var isHers = shown is { CanRearrange: true, IsRelay: false };
        ShowPage<WeakTeamPage>(new WeakTeamPage.Question(
            Stage, ui.Chosen.Pilots, Start, isHers ? LeaveFor : null, isHers ? ui.TurnTo : null));
    }

    /// <summary>From the hangar the player comes back to this page.</summary>
    private void LeaveFor(ButtonOpenType door)
    {
        if (door == ButtonOpenType.Mecha)
        {
            shown.Rearrange(ui.Chosen, place: 0);
            return;
        }

        ClosePage(this);
        Doors.Open(door);
    }

    private void Start()
    {
        if (hasStarted)
            return;
        hasStarted = true;
        if (ui.showMessageToggle.IsOn)
            shown.PutAway(ui.Chosen);
        shown.Start(ui.Chosen, Stay);
    }

    /// <summary>The server has refused, or the player would rather keep another run: she can press again, if it is still there.</summary>
    private void Stay()
    {
        if (shown.IsStillOn)
            Arm();
        else
            ClosePage(this);
    }
}
