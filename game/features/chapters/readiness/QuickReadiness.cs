using Tideward.Features.Garage;

namespace Tideward.Features.Chapters;

/// <summary>
/// Before a battle of a challenge whose team is formed apart from the player's own, and whose wounds stay from one battle to the
/// next.
/// </summary>
/// <param name="formation">What the challenge asks of its team, and how the team is sent.</param>
public class QuickReadiness(
    StageData stage, QuickFormationData formation, Func<Squads, Sortie> sortie, Action<bool>? focus = null)
    : Readiness(stage, sortie, focus)
{
    public override IReadOnlyList<ReadyTeam> Teams
    {
        get
        {
            var squads = Squads.InTurn(DataCenter.Data.QFGirlBattleGroup) with { States = DataCenter.Data.QFGirlBattleStatus };
            return [.. QuickFormationTools.GetQFGroupIDList().Select(team =>
                new ReadyTeam(squads, team) { Captain = QuickFormationTools.GetQFLeaderGirlDataByGroupID(team)?.ID ?? 0 })];
        }
    }

    public override bool IsRelay => true;

    public override void Rearrange() => OLUIPage.ShowPage<QuickFormationPage>(formation);
}
