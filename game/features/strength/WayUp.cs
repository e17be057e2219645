using Tideward.Features.Strength.Remedies;

namespace Tideward.Features.Strength;

/// <summary>
/// What to do next for a team that is too weak. The lesson before a stage, the question whether to set out and the page of a defeat
/// all ask it, so that each goes on where another has stopped.
/// </summary>
public static class WayUp
{
    /// <summary>It fights for the story.</summary>
    public const int FirstTeam = 1;

    private static int walker;

    static WayUp() => World.Resetting += () => IsWalked = IsBeaten = false;

    /// <summary>In the order in which nothing has to be done twice.</summary>
    public static IReadOnlyList<Remedy> Remedies { get; } =
    [
        new ClosedCrates(), new FinishedPieces(), new StrongerPilots(), new BetterPieces(), new SpareShells(), new FullStores(),
        new IdleWorks(),
    ];

    /// <summary>Whether the player is on it. She is led on until nothing is left.</summary>
    public static bool IsWalked { get; private set; }

    /// <summary>Who is to become stronger.</summary>
    public static int Team => IsWalked ? walker : FirstTeam;

    /// <summary>Whether she has lost her last fight.</summary>
    public static bool IsBeaten { get; set; }

    /// <summary>She begins. A team other than the first has lost, or is about to.</summary>
    public static void Walk(int team) => (IsWalked, walker) = (true, team);

    /// <summary>She has turned to something else.</summary>
    public static void Leave() => IsWalked = false;

    /// <summary>The first thing that is worth a walk.</summary>
    public static Remedy? NextFor(UnusedStrength team) => Remedies.FirstOrDefault(remedy => remedy.IsUrgent(team))
        ?? Remedies.FirstOrDefault(remedy => remedy is HangarRemedy ? remedy == InTheHangar(team) : remedy.Waits(team));

    /// <summary>What promises the most there, if that is worth a walk.</summary>
    public static Remedy? InTheHangar(UnusedStrength team) => HangarRemedy.IsOpen && team.IsWorthAWalk
        ? Remedies.OfType<HangarRemedy>().MaxBy(remedy => remedy.GainOf(team))
        : null;

    /// <summary>A recruit who is stronger than somebody of the team should not stay at home, however strong that is.</summary>
    public static Remedy? OnTheBench(UnusedStrength team) => Remedies.OfType<StrongerPilots>()
        .FirstOrDefault(bench => bench.Waits(team) && team.IsMuch(bench.GainOf(team)));

    /// <summary>The next step of a player who has begun: whatever is left where she is comes first.</summary>
    public static Remedy? GoingOn(UnusedStrength team) => Remedies.Where(remedy => remedy.Waits(team))
        .OrderByDescending(remedy => remedy.IsHere).ThenByDescending(remedy => remedy.IsUrgent(team)).FirstOrDefault();
}
