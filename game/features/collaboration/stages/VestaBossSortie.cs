/*
 * Takes a boss battle through its steps: the server hears of the boss, its level and the team at
 * the start and of the result at the end, and a win and a loss lead back to the same page.
 */
namespace Tideward.Features.Collaboration;

/// <summary>The boss whom the guests bring along that day.</summary>
public sealed class VestaBossSortie(StageData stage, Squads squads, int boss, int level) : Sortie(stage, squads)
{
    public override HttpManager.Operation Begin() =>
        ServerManager.VestaBossBattleStart(boss, level, Stage.ID, BattleId, Squads.TeamId);

    public override HttpManager.Operation Report(Outcome outcome)
    {
        var (kills, hardestHit, damage, casts, seconds) = outcome.Tally;
        return ServerManager.VestaBossBattleEnd(outcome.IsWon, outcome.Stars, kills, hardestHit, damage, casts, seconds);
    }

    public override void PreLoad() => OLUIPage.PreLoadPage<VestaStagePage>();

    public override IEnumerator<Wait> Return(bool won) => Show<VestaStagePage>();
}
