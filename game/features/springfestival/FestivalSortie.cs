/*
 * Tells the server about a battle on a tower stage: Begin announces it with its tier, stage,
 * battle and team, and Report sends how it ended.
 */
namespace Tideward.Features.SpringFestival;

/// <summary>A tier of the Spring Festival's tower.</summary>
public sealed class FestivalSortie(StageData stage, Squads squads, int tier) : Sortie(stage, squads)
{
    public override HttpManager.Operation Begin() => ServerManager.TowerBattleStart(tier, Stage.ID, BattleId, Squads.TeamId);

    public override HttpManager.Operation Report(Outcome outcome)
    {
        // A battle that was not won sends the default tally instead of its own.
        var (kills, damage, casts, seconds) = outcome.IsWon ? outcome.Tally : default;
        return ServerManager.TowerBattleEnd(
            outcome.IsWon, outcome.Stars, outcome.Pilots, kills, damage, damage, casts, seconds);
    }

    public override IEnumerator<Wait> Return(bool won) => throw new NotImplementedException("the page of the Spring Festival");
}
