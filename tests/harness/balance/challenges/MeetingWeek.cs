using Tideward.Features.Weekly;

namespace Tideward.Harness.Balance.Challenges;

/// <summary>
/// A week at the meeting table, whose bosses come back stronger. The clumsy way is to go to them at once, the clever one to win all
/// that is held before, for what it brings.
/// </summary>
internal sealed class MeetingWeek() : Challenge("meeting", 16011, "lv35", "boss levels")
{
    public override float Play(StageTrial trial, bool isClever, int seed)
    {
        var map = DatasManager.Gets<WeeklyMapData>()[0];
        var records = DataCenter.Data.protoWeeklyStages;
        records.Clear();
        foreach (var warmUp in isClever ? map.GetStages(diff: 0) : [])
            records[warmUp.ID] = new() { Id = warmUp.ID, CompleteCount = warmUp.ChallengeNum };

        var meetings = map.GetRankStages();
        var stage = DatasManager.Get<StageData>(meetings[seed % meetings.Count].ID)!;
        var beaten = records[stage.ID] = new() { Id = stage.ID };
        while (beaten.MaxStartCount < DatasManager.Gets<WeeklyBossLevelData>().Length && trial.Fight(
            Fighter.Beginner, seed, new Boss(stage, Team), battle => battle.levelController.levelStatus == LevelStatus.Won))
            beaten.MaxStartCount++;
        return beaten.MaxStartCount;
    }

    /// <summary>A weekly battle of which no server knows.</summary>
    private sealed class Boss : TrialSortie
    {
        public Boss(StageData stage, Squads squads)
            : base(stage, squads) => PilotBuffs = new WeeklySortie(stage, squads).PilotBuffs;
    }
}
