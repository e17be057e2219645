namespace Tideward.Features.Chapters;

/// <summary>A team on the readiness page.</summary>
/// <param name="Squads">With whom the battle begins when the team is sent.</param>
/// <param name="Number">
/// As its tab says; 0 for a crew of the story's. It is the key of the team where several groups go.
/// </param>
public sealed record ReadyTeam(Squads Squads, int Number)
{
    /// <summary>Whom the story sends in place of the player's own.</summary>
    public IReadOnlyList<StoryGirlData> Cast { get; } =
        [.. Squads.Cast.Where(id => id != 0).Select(id => DatasManager.Get<StoryGirlData>(id)).OfType<StoryGirlData>()];

    public IReadOnlyList<int> Pilots { get; } =
    [
        .. (Squads.Groups is { } groups ? groups.GetValueOrDefault(Number)?.Girls ?? []
            : Squads.Team > 0 ? DataCenter.GetBattleGroupByIndex(Squads.Team)
            : (IEnumerable<int>)[]).Where(id => id != 0),
    ];

    /// <summary>Story pilots who come along to this battle, and may take somebody's place.</summary>
    public int[] Guests { get; init; } = [];

    /// <summary>The pilot whose portrait stands for the team, if it isn't the first.</summary>
    public int Captain { get; init; }

    public GirlSkinData? Leader => Cast is [var guest, ..] ? DatasManager.TryGet1<GirlSkinData>(guest.GirlSkin)
        : Pilots is [var first, ..] ? DataTools.GetGirlSkinDataByGrilId(Captain > 0 ? Captain : first)
        : null;

    /// <summary>
    /// The life and power with which the pilot comes, in percent. Null in a team that is always fresh, and for a free place.
    /// </summary>
    public ProtoGirlBattleStatus? StateAt(int place) => Squads.States.Count == 0 ? null
        : place < Cast.Count ? Squads.StateOf(-Cast[place].ID)
        : place < Pilots.Count ? Squads.StateOf(Pilots[place])
        : null;

    public int Power => Places.Sum(place => place.Guest?.RecommendAbility ?? 0)
        + DataTools.CombatEffectivenessValue([.. Places.Select(place => place.Pilot?.Id ?? 0).Where(id => id != 0)]);

    /// <summary>Who really stands there as the battle begins.</summary>
    public IReadOnlyList<ReadyPlace> Places => field ??= Guests.Any(id => id != 0)
        ? [.. Squads.LineUp(Guests).Select(pilot => pilot.storyGirlIndex > 0
            ? new ReadyPlace(null, DatasManager.Get<StoryGirlData>(pilot.storyGirlIndex), ComesAlong: true)
            : new ReadyPlace(pilot.protoGirl, null))]
        : Cast.Count > 0 ? [.. Cast.Select(guest => new ReadyPlace(null, guest))]
        : [.. Pilots.Select(DataCenter.Data.Girls.GetValueOrDefault).OfType<ProtoGirl>().Select(pilot => new ReadyPlace(pilot, null))];
}

/// <summary>One of the team: the player's own pilot, or one whom the story brings.</summary>
/// <param name="ComesAlong">The story has sent her to this battle, beside the player's own.</param>
public sealed record ReadyPlace(ProtoGirl? Pilot, StoryGirlData? Guest, bool ComesAlong = false);
