using Tideward.Features.PersonalStory;

namespace Tideward.Map;

// A map in a personal story. Its teams are formed for it alone: the page keeps them, and the server hears of them at the start.
public sealed partial class MapInfoPage
{
    private int StoryPlaces => stage.NeedNumTeam - Client.dummyIndices.Length;

    /// <summary>
    /// The player's own teams, unless she has formed others for this in the hangar, or is in the middle of it. The hangar and a
    /// battle leave them as they are.
    /// </summary>
    private void FormStoryTeams()
    {
        Client.personalStoryMode = false;
        if (!Scenario.InScenario(stage))
        {
            // She may have come here from a story's map, which waits for her.
            Scenario.Running?.Leave();
            return;
        }

        if (Client.personalStoryStage != stage.ID)
            FormStoryTeamsAnew();
        Client.personalStoryMode = true;
    }

    private void FormStoryTeamsAnew()
    {
        Client.personalStoryStage = stage.ID;
        var sent = DataTools.IsStageFighting(stage.ID)
            ? DataCenter.Data.Stages.GetValueOrDefault(stage.ID)?.PersonalStoryBattleGroup ?? []
            : [];
        Client.deployDictionary = sent.ToDictionary(team => team.Key, team => team.Value.BattleGroupId);
        Client.personalStoryDeployDictionary = sent.Count > 0
            ? sent.Values.ToDictionary(team => team.BattleGroupId, team => team.Girls)
            : Enumerable.Range(1, DataCenter.FightingTeams)
                .Select(team => DataCenter.GetBattleGroupByIndex(team).Where(pilot => pilot > 0).ToList())
                .Where(pilots => pilots.Count > 0).Take(StoryPlaces).Index().ToDictionary(team => team.Index + 1, team => team.Item);
    }

    /// <summary>Teams that were dissolved in the hangar stand nowhere.</summary>
    private void MusterStoryTeams() => Client.deployDictionary = Client.deployDictionary
        .Where(place => Client.personalStoryDeployDictionary.ContainsKey(place.Value)).ToDictionary();

    private void DeployStoryTeam(NavPlayer squad, int team)
    {
        Client.deployDictionary.Remove(squad.uniqueIndex);
        if (team > 0)
            Client.deployDictionary[squad.uniqueIndex] = team;
        Redeploy();
    }

    private void DeployStoryTeams()
    {
        var free = map!.navPlayers.Where(squad => !squad.IsManned).Select(squad => squad.uniqueIndex);
        var idle = Client.personalStoryDeployDictionary.Keys.Except(Client.deployDictionary.Values).Order();
        foreach (var (place, team) in free.Zip(idle).ToList())
            Client.deployDictionary[place] = team;
        Redeploy();
    }

    private Dictionary<int, ProtoRoleBattleGroup>? StoryTeamsAshore() => !Client.personalStoryMode ? null
        : Client.deployDictionary.ToDictionary(
            place => place.Key,
            place => new ProtoRoleBattleGroup
            {
                BattleGroupId = place.Value,
                Girls = [.. Client.personalStoryDeployDictionary[place.Value]],
            });
}
