namespace Tideward.Map;

/// <summary>How a map ended. It outlives the map.</summary>
/// <param name="Seconds">Walking and fighting together.</param>
/// <param name="Stars">A mask, in which bit 0 is the first condition.</param>
public sealed record MapResult(StageData Stage, bool IsWon, float Seconds, int Stars)
{
    /// <summary>Whether the player has ended it herself.</summary>
    public bool IsGivenUp { get; init; }

    /// <summary>
    /// The player's teams that have fallen, by their numbers, the weakest first. Without any, better fighting would not have helped.
    /// </summary>
    public IReadOnlyList<int> FallenTeams { get; init; } = [];

    /// <summary>The weakest of them, or 0.</summary>
    public int FallenTeam => FallenTeams.FirstOrDefault();

    /// <summary>Whether too few squads were left for the doors of the map.</summary>
    public bool LacksSquads { get; init; }

    /// <summary>Who has lost the last battle. A squad can also sink on its way.</summary>
    public Loser Loser { get; init; }

    public OldData? Before { get; init; }
    public required MissionStand MissionsBefore { get; init; }
    public GirlSkinData? Leader { get; init; }

    /// <summary>Whom the player had sent, of her own pilots.</summary>
    public IReadOnlyList<int> Pilots { get; init; } = [];

    /// <summary>Leaves the map for the chart, or else for the home page.</summary>
    public Action<bool> Leave { get; set; } = _ => { };

    /// <summary>
    /// Leads back onto the map at once, perhaps with that team in the place of the fallen one (0 for the same again); null where that
    /// cannot be.
    /// </summary>
    public Action<int>? Again { get; set; }
}
