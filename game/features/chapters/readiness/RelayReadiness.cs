using Tideward.Features.Garage;

namespace Tideward.Features.Chapters;

/// <summary>
/// Before a stage to which several teams are sent, which relieve each other. They are formed for this stage alone. A stage that
/// takes one team has the plain readiness.
/// </summary>
/// <param name="teams">The player's choice so far. It is filled and changed in place.</param>
public class RelayReadiness(
    StageData stage, Dictionary<int, ProtoRoleBattleGroup> teams, Func<Squads, Sortie> sortie, Action<bool>? focus = null)
    : Readiness(stage, sortie, focus)
{
    private readonly Dictionary<int, ProtoRoleBattleGroup> teams = Fill(teams, stage.NeedNumTeam);

    public override bool IsRelay => Stage.NeedNumTeam > 1;

    public override IReadOnlyList<ReadyTeam> Teams =>
        IsRelay ? [.. teams.Keys.Order().Select(team => new ReadyTeam(Squads.InTurn(teams), team))] : base.Teams;

    public override void Rearrange()
    {
        if (!IsRelay)
        {
            base.Rearrange();
            return;
        }

        DataCenter.Data.ClientData.personalStoryDeployDictionary = [];
        OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData
        {
            state = GaragePage.Purpose.Readiness,
            isForReadiness = true,
            teamCount = Stage.NeedNumTeam,
            girlIndices = teams.ToDictionary(team => team.Key, team => team.Value.Girls),
        });
    }

    public override void TakeNewTeams()
    {
        var client = DataCenter.Data.ClientData;
        if (!IsRelay || client.personalStoryDeployDictionary is not { Count: > 0 } changed)
            return;
        foreach (var (number, team) in teams)
            team.Girls = [.. changed.GetValueOrDefault(number, [])];
        client.personalStoryDeployDictionary = [];
    }

    /// <summary>A team that has nobody yet gets the strongest who are free.</summary>
    private static Dictionary<int, ProtoRoleBattleGroup> Fill(Dictionary<int, ProtoRoleBattleGroup> teams, int count)
    {
        if (Enumerable.Range(1, count).Any(team => teams.GetValueOrDefault(team)?.Girls is not { Count: > 0 }))
            Formations.FillTeam(teams, count);
        return teams;
    }
}
