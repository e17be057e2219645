namespace Tideward.Debugging;

/// <summary>Fights a stage with story pilots, without login or server, and starts it again after each result.</summary>
public sealed class TrialBattle : Component
{
    public int stage;

    /// <summary>Rows of <see cref="StoryGirlData"/>.</summary>
    public int[] pilots = [];

    protected override void OnStart() => Game.instance.Run(Open());

    private IEnumerator<Wait> Open()
    {
        yield return Wait.For(DatasManager.LoadBaseData());
        yield return Wait.For(Battle.StartBattle(new Again(DatasManager.Get<StageData>(stage)!, Squads.OfStory(pilots))));
    }

    private sealed class Again(StageData stage, Squads squads) : TrialSortie(stage, squads)
    {
        public override IEnumerator<Wait> Return(bool won) => Battle.StartBattle(this);
    }
}
