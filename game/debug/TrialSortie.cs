using Tideward.Features.AbilityTest;

namespace Tideward.Debugging;

/// <summary>A battle of which no server knows. Without a player its stars are kept for the result page to show.</summary>
public class TrialSortie(StageData stage, Squads squads, int battleId = 0) : StageSortie(stage, squads, battleId)
{
    private readonly WeeklyBossLevelData? bossLevel = WeeklyExt.LevelOfBoss(stage.ID);

    /// <summary>For a battle or a script that no stage names.</summary>
    public static StageData AnyStage => DatasManager.Get<StageData>(1001)!;

    /// <summary>Marks a stage as won on this side alone, so that its story is not told.</summary>
    public static void SkipStory(StageData stage)
    {
        DataCenter.Data.Stages[stage.ID] = new() { Id = stage.ID, CompleteCount = 1 };
        LocalUserStorage.skipStoryBossStageID = stage.ID;
    }

    /// <param name="script">A row of <see cref="StagePartData"/> to follow instead of the battle's own; 0 for none.</param>
    public void Take(int script)
    {
        if (script > 0)
            Script = DatasManager.TryGet1<StagePartData>(script) ?? throw new InvalidOperationException($"There is no script {script}.");
    }

    public override HttpManager.Operation? Begin() => null;

    public override float GrowthOf(MonsterData monster, string property) => bossLevel?.GrowthOf(monster, property) ?? 1;

    public override void Meet(MonsterUnit boss) => AbilityTestSortie.GiveLife(Stage, boss);

    public override HttpManager.Operation? Report(Outcome outcome)
    {
        if (DataCenter.Data.User is null)
            DataCenter.Data.Stages[Stage.ID] = new() { StarMark = (byte)(outcome.StarsBefore | outcome.Stars) };
        return null;
    }
}
