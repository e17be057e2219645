namespace Tideward.Features.Chapters;

/// <summary>
/// What the player fetches from a stage because another page asked for it. The win that brings it leads her back there, unless she
/// has been home meanwhile.
/// </summary>
/// <param name="Stage">The stage that has it.</param>
/// <param name="WayBack">What the button says that leads back.</param>
/// <param name="IsDone">Whether she has all that she was sent for.</param>
/// <param name="Return">Shows the page that sent her, and runs its argument when it is there.</param>
public sealed record Errand(int Stage, string WayBack, Func<bool> IsDone, Action<Action> Return)
{
    private static Errand? underWay;

    static Errand()
    {
        UICommonData.Cleared += () => underWay = null;
        OLUIPage.Showed += (page, _) => underWay = page is MainPage ? null : underWay;
    }

    /// <summary>The errand that a win on this stage has ended, if any.</summary>
    public static Errand? DoneOn(StageData stage) =>
        underWay is { } errand && errand.Stage == stage.ID && errand.IsDone() ? errand : null;

    /// <summary>Leads the player to the stage.</summary>
    public void Begin()
    {
        underWay = this;
        OLUIPage.ShowPage<ChapterPage>(Stage);
    }

    public IEnumerator<Wait> GoBack()
    {
        underWay = null;
        var isShown = false;
        Return(() => isShown = true);
        yield return Wait.Until(() => isShown);
    }
}
