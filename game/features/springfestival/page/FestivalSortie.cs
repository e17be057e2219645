/*
 * Takes a tower stage through its battle: PreLoad readies the tower's page, Begin and Report tell
 * the server of its start and end, and Return shows that page with the result.
 */
namespace Tideward.Features.SpringFestival;

/// <summary>A stage of the New Year tower.</summary>
public sealed class FestivalSortie(StageData stage, Squads squads, int tier) : Sortie(stage, squads)
{
    public override HttpManager.Operation Begin() => ServerManager.TowerBattleStart(tier, Stage.ID, BattleId, Squads.TeamId);

    public override HttpManager.Operation Report(Outcome outcome)
    {
        // Without a win the tally is the default one, but stars and pilots are still sent.
        var (kills, hardestHit, damage, casts, seconds) = outcome.IsWon ? outcome.Tally : default;
        return ServerManager.TowerBattleEnd(
            outcome.IsWon, outcome.Stars, outcome.Pilots, kills, hardestHit, damage, casts, seconds);
    }

    public override void PreLoad() => OLUIPage.PreLoadPage<SpringFestivalPage>();

    public override IEnumerator<Wait> Return(bool won) => Show<SpringFestivalPage>(won);
}
