/*
 * Runs a battle for one wheel of the harbour: the start call names the place and the team, and the
 * end call sends only the result.
 */
namespace Tideward.Features.Collaboration;

/// <summary>A stage of the guest harbour.</summary>
public sealed class VestaSortie(VestaStageData place, StageData stage, Squads squads) : Sortie(stage, squads)
{
    public override HttpManager.Operation Begin() => ServerManager.VestaBattleStart(
        place.Chapter, (byte)place.Level, place.Order, Stage.ID, BattleId, Squads.TeamId);

    public override HttpManager.Operation Report(Outcome outcome)
    {
        var (kills, hardestHit, damage, casts, seconds) = outcome.Tally;
        return ServerManager.VestaBattleEnd(outcome.IsWon, outcome.Stars, kills, hardestHit, damage, casts, seconds);
    }

    public override void PreLoad() => OLUIPage.PreLoadPage<VestaStagePage>();

    /// <summary>
    /// A win hands on the order of the stage, so that the page rolls that wheel; 0 after a loss
    /// rolls none.
    /// </summary>
    public override IEnumerator<Wait> Return(bool won) =>
        Show<VestaStagePage>(new VestaStagePage.Place(place.Chapter, place.Level, Won: won ? place.Order : 0));
}
