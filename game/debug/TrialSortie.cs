namespace Tideward.Debugging;

/// <summary>A battle of which no server knows. Without a player its stars are kept for the result page to show.</summary>
public class TrialSortie(StageData stage, Squads squads, int battleId = 0) : StageSortie(stage, squads, battleId)
{
    public override HttpManager.Operation? Begin() => null;

    public override HttpManager.Operation? Report(Outcome outcome)
    {
        if (DataCenter.Data.User is null)
            DataCenter.Data.Stages[Stage.ID] = new() { StarMark = (byte)(outcome.StarsBefore | outcome.Stars) };
        return null;
    }
}
