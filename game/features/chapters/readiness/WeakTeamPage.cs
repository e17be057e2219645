namespace Tideward.Features.Chapters;

/// <summary>
/// Asks whether to set out with a team that is much weaker than the stage asks, and offers what would help, as the page of a defeat
/// does. Shown with a <see cref="Question"/>.
/// </summary>
public sealed class WeakTeamPage : OLUIPage<WeakTeamUI>
{
    public WeakTeamPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "WeakTeamUI";

    public override void StepBack() => ui.stay.Press();

    public override void StepOn() => (ui.advice.Way ?? ui.setOut).Press();

    /// <param name="Stage">Where she wants to go.</param>
    /// <param name="Pilots">Whom she sends.</param>
    /// <param name="SetOut">Does it all the same.</param>
    /// <param name="LeaveFor">Leaves the readiness page for a door; null if her team is formed for this fight alone.</param>
    /// <param name="SendTeam">Turns the readiness page to another of her teams; null if she has no choice.</param>
    public sealed record Question(
        StageData Stage, IReadOnlyList<int> Pilots, Action SetOut, Action<ButtonOpenType>? LeaveFor, Action<int>? SendTeam = null);
}

/// <summary>The question, one thing that would help, and two ways to go without it.</summary>
public sealed class WeakTeamUI : BaseUI
{
    /// <summary>Named like the answers of every other question.</summary>
    [Part("Btn02")] public Button stay = null!;

    [Part("Btn01")] public Button setOut = null!;
    [Part] public LossAdvice advice = null!;
    [Part] private Button bgButton = null!, cross = null!;

    public override void RefreshData(object? data)
    {
        var question = (WeakTeamPage.Question)data!;
        advice.Show(new(question.Stage, question.Pilots)
        {
            LeaveFor = question.LeaveFor is { } leaveFor ? door => Answer(() => leaveFor(door)) : null,
            SendTeam = question.SendTeam is { } sendTeam ? team => Answer(() => sendTeam(team)) : null,
        });
        setOut.IsAnswer = true;
        setOut.OnClick = _ => Answer(question.SetOut);
        stay.OnClick = bgButton.OnClick = cross.OnClick = _ => Answer(() => { });
    }

    private void Answer(Action way)
    {
        if (page is not { isActived: true })
            return;
        OLUIPage.ClosePage(page);
        way();
    }
}
