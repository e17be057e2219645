namespace Tideward.Data;

// Who stands where. Teams are four pilot ids with 0 for a free place; team 0 is the story roster of the present battle.
public sealed partial class DataCenter
{
    public const int TeamPlaces = 4;
    public const int FightingTeams = 4;

    /// <summary>The number of the team that friends may borrow.</summary>
    public const int FriendTeam = 5;

    public static int CurrentFightingGroupID => Data.ClientData.dummy ? 0 : Data.ClientData.FightingGroupID;

    public static int[] CurrentBattleGroupGirls => GetBattleGroupByIndex(CurrentFightingGroupID);

    public static int CurrentBattleGroupGirlCount => GetBattleGroupCountByIndex(CurrentFightingGroupID);

    public static int[] GetBattleGroupByIndex(int index)
    {
        var client = Data.ClientData;
        if (index == 0)
            return client.storyGirlIndices;

        var pilots = client.personalStoryMode
            ? client.personalStoryDeployDictionary.GetValueOrDefault(index)
            : Data.BattleGroup.GetValueOrDefault(index)?.WidgetGroups.ConvertAll(PilotOfMecha);
        return [.. (pilots ?? []).Concat(new int[TeamPlaces]).Take(TeamPlaces)];

        static int PilotOfMecha(string id) => Data.WidgetGroup.GetValueOrDefault(id)?.GirlId ?? 0;
    }

    public static int GetBattleGroupCountByIndex(int index) => index == 0
        ? Data.ClientData.storyGirlIndices.Length
        : Data.BattleGroup.GetValueOrDefault(index)?.WidgetGroups.Count(id => id != "") ?? 0;

    public static ProtoGirl?[] GetFightingProtoGirs() =>
        [.. CurrentBattleGroupGirls.Concat(new int[TeamPlaces]).Take(TeamPlaces).Select(Data.Girls.GetValueOrDefault)];

    /// <summary>The pilot's place in the first fighting team that has her, or -1.</summary>
    public static int GetGirlPlaceType(int girlID) => Enumerable.Range(1, FightingTeams)
        .Select(team => GetGirlPlaceTypeInGroup(girlID, GetBattleGroupByIndex(team)))
        .FirstOrDefault(place => place >= 0, -1);

    public static int GetGirlPlaceTypeInGroup(int girlID, int[] girls) => GetGirlPlaceTypeByIndex(Array.IndexOf(girls, girlID));

    public static int GetGirlPlaceTypeByIndex(int index) => index is >= 0 and < TeamPlaces ? index : -1;
}
