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

    /// <summary>As the team really comes: whoever is wounded counts less, and the fallen nothing.</summary>
    public int Power => Places.Sum(place => place.Power);

    /// <summary>Who really stands there as the battle begins.</summary>
    public IReadOnlyList<ReadyPlace> Places => field ??= Guests.Any(id => id != 0)
        ? [.. Squads.LineUp(Guests).Select(pilot => pilot.storyGirlIndex > 0 ? Joining(pilot) : Own(pilot.protoGirl))]
        : Cast.Count > 0
            ? [.. Cast.Select(pilot => new ReadyPlace(null, pilot, pilot.GirlLevel, pilot.RecommendAbility, StateOf(-pilot.ID)))]
        : [.. Pilots.Select(DataCenter.Data.Girls.GetValueOrDefault).OfType<ProtoGirl>().Select(Own)];

    /// <summary>
    /// Hers if she is well. A guest who has no numbers of her own is as far as the player, and so is what she wears.
    /// </summary>
    public static int PowerOf(GirlCreation pilot) =>
        pilot.storyGirlIndex == 0 ? DataTools.CombatEffectivenessValue([pilot.girlID])
            : DatasManager.Get<StoryGirlData>(pilot.storyGirlIndex)!.RecommendAbility is > 0 and var power ? power
            : (int)new MechArmorPropertyService(pilot.protoGirl, [.. pilot.protoWidgets.Values]).GetPropValue("机甲战斗力");

    private ReadyPlace Own(ProtoGirl pilot) =>
        new(pilot, null, pilot.Level, DataTools.CombatEffectivenessValue([pilot.Id]), StateOf(pilot.Id));

    private ReadyPlace Joining(GirlCreation pilot) => new(
        null, DatasManager.Get<StoryGirlData>(pilot.storyGirlIndex), pilot.protoGirl.Level, PowerOf(pilot), StateOf(pilot.UniqueIndex))
    {
        ComesAlong = true,
    };

    private ProtoGirlBattleStatus? StateOf(int pilot) => Squads.States.Count == 0 ? null : Squads.StateOf(pilot);
}

/// <summary>One of the team: the player's own pilot, or one whom the story brings.</summary>
/// <param name="Level">Hers as she fights.</param>
/// <param name="FullPower">Hers if she is well.</param>
/// <param name="State">The life and power with which she comes, in percent. Null in a team that is always fresh.</param>
public sealed record ReadyPlace(
    ProtoGirl? Pilot, StoryGirlData? Guest, int Level, int FullPower, ProtoGirlBattleStatus? State)
{
    private const float FullLife = 100;

    /// <summary>The story has sent her to this battle, beside the player's own.</summary>
    public bool ComesAlong { get; init; }

    public bool HasFallen => State?.Hp <= 0;

    /// <summary>It stands for attack and life together, of which only the life is less.</summary>
    public int Power => (int)MathF.Round(FullPower * MathF.Sqrt((State?.Hp ?? FullLife) / FullLife));
}
