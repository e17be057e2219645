namespace Tideward.Features.PersonalStory;

/// <summary>A fight in a personal story, which a win leads on in.</summary>
public sealed class ScenarioSortie(Scenario scenario, StageData stage) : Sortie(stage, Squads.Of(1))
{
    public override Vector2 Origin => OLUIPage.GetUIPage<PersonalStoryPage>()?.GetScreenPosition() ?? base.Origin;

    /// <summary>The story goes on by itself, also after a loss.</summary>
    public override bool MayPrepare => false;

    public override HttpManager.Operation? Begin()
    {
        scenario.NoteFight();
        return base.Begin();
    }

    /// <summary>Noted at once, since the game may end on the result.</summary>
    public override bool Settle(Outcome outcome)
    {
        if (outcome.IsWon)
            scenario.NoteWin();
        else
            Scenario.DeleteData();
        return outcome.IsWon;
    }

    public override void PreLoad() => OLUIPage.PreLoadPage<PersonalStoryPage>();

    /// <summary>Ends when the next page has taken over the screen.</summary>
    public override IEnumerator<Wait> Return(bool won)
    {
        scenario.GoOn(won);
        yield return Wait.Until(() =>
            Battle.IsStarting || OLUIPage.IsUIPageActive(typeof(DialogPage), typeof(PersonalStoryPage)));
    }
}
