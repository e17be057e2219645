/*
 * Ties a stage of the collaboration event to its server calls: Begin sends the chapter, level and
 * order given at construction with the stage, battle and team, and Report unpacks the outcome's
 * tally to send with the result and stars.
 */
namespace Tideward.Features.Collaboration;

/// <summary>A stage of the collaboration event.</summary>
public sealed class VestaSortie(StageData stage, Squads squads, int chapter, byte level, int order) : Sortie(stage, squads)
{
    public override HttpManager.Operation Begin() =>
        ServerManager.VestaBattleStart(chapter, level, order, Stage.ID, BattleId, Squads.TeamId);

    public override HttpManager.Operation Report(Outcome outcome)
    {
        var (kills, damage, casts, seconds) = outcome.Tally;
        return ServerManager.VestaBattleEnd(outcome.IsWon, outcome.Stars, kills, damage, damage, casts, seconds);
    }

    public override IEnumerator<Wait> Return(bool won) =>
        throw new NotImplementedException("the stage map of the collaboration event");
}
