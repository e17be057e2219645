namespace Tideward.Debugging;

/// <summary>Fights a stage with story pilots, without login or server, and starts it again after each result.</summary>
public sealed class TrialBattle : Component
{
    public int stage;

    /// <summary>Rows of <see cref="StoryGirlData"/>.</summary>
    public int[] pilots = [];

    /// <summary>Makes it the next battle.</summary>
    public static void Choose(int stage, int[] pilots)
    {
        var client = DataCenter.Data.ClientData;
        client.InitBattleData(DatasManager.Get<StageData>(stage)!);
        client.dummy = true;
        client.storyGirlIndices = pilots;
    }

    protected override void OnStart() => Game.instance.Run(Open());

    private IEnumerator<Wait> Open()
    {
        yield return Wait.For(DatasManager.LoadBaseData());
        WayBack.Current = new Again(this);
        yield return Wait.For(Fight());
    }

    private IEnumerator<Wait> Fight()
    {
        Choose(stage, pilots);
        return Battle.StartBattle();
    }

    private sealed class Again(TrialBattle trial) : WayBack
    {
        public override IEnumerator<Wait> Show(bool win) => trial.Fight();
    }
}
