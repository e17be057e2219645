namespace Tideward.Battles.Flow;

/// <summary>Who fights: one of the player's teams, several groups that relieve each other, or pilots sent by the story.</summary>
public sealed record Squads
{
    private static readonly ProtoGirlBattleStatus Unharmed = new() { Hp = 100 };

    private Squads() { }

    /// <summary>Counted from 1; 0 when it is not one of the player's teams.</summary>
    public int Team { get; private init; }

    /// <summary>Rows of <see cref="StoryGirlData"/>.</summary>
    public int[] Cast { get; private init; } = [];

    public Dictionary<int, ProtoRoleBattleGroup>? Groups { get; private init; }

    /// <summary>The life and power that pilots come with, in percent, by their <see cref="GirlCreation.UniqueIndex"/>.</summary>
    public IReadOnlyDictionary<int, ProtoGirlBattleStatus> States { get; init; } =
        new Dictionary<int, ProtoGirlBattleStatus>();

    /// <summary>The server's number of the team.</summary>
    public int TeamId => DataCenter.Data.BattleGroup.GetValueOrDefault(Team)?.Id ?? 0;

    public static Squads Of(int team) => new() { Team = team };

    public static Squads OfStory(params int[] pilots) => new() { Cast = pilots };

    /// <param name="groups">A group enters when the one before it has fallen, in the order of their keys.</param>
    public static Squads InTurn(Dictionary<int, ProtoRoleBattleGroup> groups, int team = 1) =>
        new() { Team = team, Groups = groups };

    public ProtoGirlBattleStatus StateOf(int uniqueIndex) => States.GetValueOrDefault(uniqueIndex) ?? Unharmed;

    /// <summary>The records from which the pilots' units are made.</summary>
    /// <param name="guests">Story pilots who join a team of the player's; exactly four replace it.</param>
    public GirlCreation[] LineUp(int[] guests)
    {
        if (Groups is not null)
            return [.. Groups.SelectMany(group => LineUpGroup(group.Key, group.Value))];

        var squad = new List<GirlCreation>();
        if (Cast.Length == 0 && guests.Length != DataCenter.TeamPlaces)
            squad = CreationsOf(DataCenter.GetBattleGroupByIndex(Team));
        Join(squad, Cast.Length > 0 ? Cast : guests);
        return [.. squad];
    }

    private static List<GirlCreation> LineUpGroup(int key, ProtoRoleBattleGroup group)
    {
        var creations = CreationsOf(group.Girls);
        creations.ForEach(creation => creation.group = key);
        return creations;
    }

    private static List<GirlCreation> CreationsOf(IEnumerable<int> pilots) =>
    [
        .. pilots.Select(id => DataCenter.Data.Girls.GetValueOrDefault(id)).OfType<ProtoGirl>()
            .Select(pilot => UnitManager.CreateGirlCreation(pilot)).OfType<GirlCreation>(),
    ];

    // A story pilot takes the place of the same pilot, else a free place, else the last one.
    private void Join(List<GirlCreation> squad, int[] storyIds)
    {
        var lastPlace = DataCenter.TeamPlaces - 1;
        foreach (var guest in storyIds.Where(id => id != 0).Select(UnitManager.CreateStoryCreation).OfType<GirlCreation>())
        {
            var ownPlace = Cast.Length > 0 ? -1 : squad.FindIndex(creation => creation.girlData.Name == guest.girlData.Name);
            if (ownPlace >= 0)
                squad[ownPlace] = guest;
            else if (squad.Count < DataCenter.TeamPlaces)
                squad.Add(guest);
            else if (lastPlace >= 0)
                squad[lastPlace--] = guest;
        }
    }
}
