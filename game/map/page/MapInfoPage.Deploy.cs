using Tideward.Features.Garage;
using Tideward.Features.Voyages;
using static Tideward.Data.DataTools;

namespace Tideward.Map;

// Who goes ashore where. The server stores it. The crews of the story take the last landing places, until one of the player's own
// teams stands there.
public sealed partial class MapInfoPage
{
    private const int EmptyPlacesText = 10011941, TooFewText = 10019774;

    /// <summary>The story's crews and the teams that the server knows at their places.</summary>
    private void Man()
    {
        var squads = map!.navPlayers;
        var free = stage.NeedNumTeam - Client.dummyIndices.Length;
        if (Client.personalStoryMode)
            MusterStoryTeams();
        else
            MusterOwnTeams();
        Client.fixedDeployDictionary = Enumerable.Range(0, Client.dummyIndices.Length)
            .Where(row => !Client.deployDictionary.ContainsKey(free + row)).ToDictionary(row => free + row);

        foreach (var squad in squads)
        {
            if (Client.fixedDeployDictionary.TryGetValue(squad.uniqueIndex, out var row))
                squad.Man(Client.dummyIndices[row], isFixed: true);
            else if (Client.deployDictionary.TryGetValue(squad.uniqueIndex, out var team))
                squad.Man([.. DataCenter.GetBattleGroupByIndex(team).Where(pilot => pilot > 0)], isFixed: false);
            else
                squad.Man([], isFixed: false);
        }

        ui.RefreshSquads();
    }

    private void MusterOwnTeams()
    {
        // The server keeps where a team stands, but not on which map. Only on that one may it have relieved a crew.
        var mayRelieve = isBattle || LocalUserStorage.landingStageID == stage.ID;
        var places = mayRelieve ? stage.NeedNumTeam : stage.NeedNumTeam - Client.dummyIndices.Length;
        var ashore = DataCenter.Data.BattleGroup
            .Where(team => team.Value.FightingStatus != BattleGroupFightingStatus.None)
            .ToLookup(team => (int)team.Value.FightingStatus <= places);
        Client.deployDictionary = ashore[true].ToDictionary(team => (int)team.Value.FightingStatus - 1, team => team.Key);

        // The other teams could not come along here.
        if (DataTools.GetFightingStageIndex() != 0)
            return;
        foreach (var (_, team) in ashore[false])
            ServerManager.DeployBattleGroup(team.Id, 0).successAction = _ => ui.RefreshSquads();
    }

    /// <summary>Puts a team at a landing place; no team leaves it free.</summary>
    private void Deploy(NavPlayer squad, int team)
    {
        if (Client.personalStoryMode)
        {
            DeployStoryTeam(squad, team);
            return;
        }

        var (moved, place) = team > 0
            ? (team, squad.uniqueIndex + 1)
            : (Client.deployDictionary.GetValueOrDefault(squad.uniqueIndex), 0);
        if (DataCenter.Data.BattleGroup.GetValueOrDefault(moved) is { } group)
            ServerManager.DeployBattleGroup(group.Id, place).successAction = _ => NoteLanding();
    }

    private void AutoDeploy()
    {
        // It may offer a team that has a place now.
        ui.CloseFlow();
        if (Client.personalStoryMode)
            DeployStoryTeams();
        else
            ServerManager.QuickDeployBattleGroup(map!.navPlayers.Count(squad => !squad.IsManned)).successAction =
                _ => NoteLanding();
    }

    private void NoteLanding()
    {
        LocalUserStorage.landingStageID = stage.ID;
        LocalUserStorage.Flush();
        Redeploy();
    }

    private void Redeploy()
    {
        if (!map.IsAlive())
            return;
        Man();
        if (Client.GetLeaderGirlSkin() is { } leader)
            Game.instance.criManager.PlayVoice(leader, (int)VoiceInner._deploy);
    }

    /// <summary>Goes on once there are enough squads for this map; before that it offers a landing place.</summary>
    private void WithSquads(Action then)
    {
        var squads = map!.navPlayers;
        var manned = squads.Count(squad => squad.IsManned);
        var least = map.Doors.LeastSquads(squads[0].Node.Position, squads.Count);
        if (manned >= least)
        {
            AskIfEmpty(then);
            return;
        }

        if (least > 1)
            UGUITools.ShowFloatWords(GetLanguageString(TooFewText, least, manned), refusal: InterfaceSound.Locked);
        ui.Explain(squads.Find(squad => !squad.IsManned));
    }

    /// <summary>The player may set out with fewer squads than possible. Who would rather not is shown the first free place.</summary>
    private void AskIfEmpty(Action then)
    {
        var squads = map!.navPlayers;
        if (UICommonData.emptyPlacesTip && HasSomebodyLeft)
            UGUITools.ShowGeneralAlter(
                GetLanguageString(EmptyPlacesText, squads.Count, squads.Count(squad => squad.IsManned)), cancel: "",
                remindAction: isOff => UICommonData.emptyPlacesTip = !isOff,
                okEvent: _ => then(), cancelEvent: _ => ui.Explain(squads.Find(squad => !squad.IsManned)));
        else
            then();
    }

    /// <summary>Whether a landing place is free, and a team for it, or pilots who could form one.</summary>
    private bool HasSomebodyLeft => map!.navPlayers.Exists(squad => !squad.IsManned)
        && Enumerable.Range(1, DataCenter.FightingTeams).Any(team => !Client.deployDictionary.ContainsValue(team)
            && (DataCenter.GetBattleGroupByIndex(team).Any(pilot => pilot > 0) || (!Client.personalStoryMode && Crews.Free().Count > 0)));

    /// <summary>The hangar shows the chosen team, which is still chosen as she comes back.</summary>
    private void ToHangar()
    {
        GaragePage.NextTeam = ui.Crew.Chosen;
        run = run with { Team = ui.Crew.Chosen };
        if (Client.personalStoryMode)
        {
            ShowPage<GaragePage>(new GaragePage.InitData
            {
                state = GaragePage.Purpose.StoryMap,
                teamCount = StoryPlaces,
                girlIndices = Client.personalStoryDeployDictionary,
            });
            return;
        }

        Client.Clear();
        ShowPage<GaragePage>(new GaragePage.InitData { state = GaragePage.Purpose.StageMap });
    }
}
