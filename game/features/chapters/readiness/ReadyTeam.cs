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

    public int Power => Cast.Sum(guest => guest.RecommendAbility) + DataTools.CombatEffectivenessValue(Pilots);
}
