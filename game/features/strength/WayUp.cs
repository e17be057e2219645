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

    /// <summary>So much of what an advice has promised she gets, also where little is left to do.</summary>
    private const float Kept = 0.9f;

    /// <summary>With so much of what the next stage asks for, the shells may wait for the one behind it.</summary>
    private const float Plenty = 1.02f;

    private static int walker;

    /// <summary>The power that the walker was promised.</summary>
    private static float goal;

    static WayUp() => World.Resetting += () => IsWalked = IsBeaten = false;

    /// <summary>In the order in which nothing has to be done twice.</summary>
    public static IReadOnlyList<Remedy> Remedies { get; } =
    [
        new ClosedCrates(), new FinishedPieces(), new StrongerPilots(), new BetterPieces(), new SpareShells(), new FullStores(),
        new IdleWorks(),
    ];

    /// <summary>Whether the player is on it. She is led on for as long as that is worth it.</summary>
    public static bool IsWalked { get; private set; }

    /// <summary>Who is to become stronger.</summary>
    public static int Team => IsWalked ? walker : FirstTeam;

    private static bool HasPlenty => Team == FirstTeam && DataTools.GetMaxStage(isComplete: false) is { } next
        && DataTools.CombatEffectivenessValue(FirstTeam) >= Plenty * next.GetRecommendedPower();

    /// <summary>Whether she has lost her last fight.</summary>
    public static bool IsBeaten { get; set; }

    /// <summary>She begins. A team other than the first has lost, or is about to.</summary>
    /// <param name="team">Who is to become stronger.</param>
    /// <param name="promised">By how much, if she was told; 0 for whoever is on her way already.</param>
    public static void Walk(int team, int promised = 0)
    {
        if (promised > 0)
            goal = DataTools.CombatEffectivenessValue(team) + Kept * promised;
        else if (!IsWalked || walker != team)
            goal = 0;
        (IsWalked, walker) = (true, team);
    }

    /// <summary>She has turned to something else.</summary>
    public static void Leave() => IsWalked = false;

    /// <summary>
    /// She wants to fight without them, and isn't asked again to give somebody up for them, unless she has taken them back herself.
    /// A free place they still take.
    /// </summary>
    public static void PassOver(IEnumerable<int> pilots)
    {
        LocalUserStorage.passedOver =
            [.. LocalUserStorage.passedOver.Union(pilots).Except(DataCenter.GetBattleGroupByIndex(FirstTeam))];
        LocalUserStorage.Flush();
    }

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
    public static Remedy? GoingOn(UnusedStrength team) => Remedies.Where(remedy => remedy.Waits(team) && LeadsOn(remedy, team))
        .OrderByDescending(remedy => remedy.IsHere).ThenByDescending(remedy => remedy.IsUrgent(team)).FirstOrDefault();

    /// <summary>Nobody is led through the hangar for small change, unless she was promised more than she has got.</summary>
    private static bool LeadsOn(Remedy remedy, UnusedStrength team) => remedy is not HangarRemedy
        || remedy.IsUrgent(team)
        || (IsWalked && DataTools.CombatEffectivenessValue(walker) < goal)
        || (team.IsWorthAWalk && !(remedy is SpareShells && HasPlenty));
}
