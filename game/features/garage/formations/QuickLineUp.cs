namespace Tideward.Features.Garage;

/// <summary>
/// The teams of one challenge while the player puts them together. No other code knows of them until she confirms.
/// </summary>
public sealed class QuickLineUp
{
    private readonly HashSet<ProfessionType> banned;

    /// <summary>Begins with what the server holds. Pilots who are down, away or not allowed are in no team.</summary>
    public QuickLineUp(int teamCount, IEnumerable<ProfessionType> banned)
    {
        this.banned = [.. banned];
        for (var team = 1; team <= teamCount; team++)
        {
            var pilots = QuickFormationTools.GetQFGirlBattleGroupByGroupID(team)?.Girls ?? [];
            Teams[team] = new ProtoRoleBattleGroup
            {
                BattleGroupId = team,
                Girls = [.. pilots.Where(id => IsAllowed(id) && !IsDown(id) && !IsAway(id))],
            };
        }
    }

    public Dictionary<int, ProtoRoleBattleGroup> Teams { get; } = [];

    public static bool IsDown(int pilot) => QuickFormationTools.GetQFGirlBattleStatusByGirlID(pilot).Hp < 1;

    /// <summary>On a voyage. No other team takes her either.</summary>
    public static bool IsAway(int pilot) => DataCenter.Data.Girls.GetValueOrDefault(pilot) is { } girl && PilotDuty.IsOnVoyage(girl);

    public bool IsAllowed(int pilot) => DatasManager.Get<GirlData>(pilot) is { } row && !banned.Contains(row.ProfessionType);

    /// <summary>0 while the pilot is in none.</summary>
    public int TeamOf(int pilot) => Teams.FirstOrDefault(team => team.Value.Girls.Contains(pilot)).Key;

    /// <summary>False when that team is full.</summary>
    public bool Join(int team, int pilot)
    {
        if (Teams[team].Girls.Count == DataCenter.TeamPlaces)
            return false;
        Leave(pilot);
        Teams[team].Girls.Add(pilot);
        return true;
    }

    public void Leave(int pilot)
    {
        foreach (var team in Teams.Values)
            team.Girls.Remove(pilot);
    }
}
