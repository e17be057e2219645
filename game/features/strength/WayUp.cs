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

    /// <summary>Recruits whom the chart has offered since the last fight.</summary>
    private static int[] offered = [];

    static WayUp() => World.Resetting += () => (IsWalked, IsCalled, IsBeaten, offered) = (false, false, false, []);

    /// <summary>In the order in which nothing has to be done twice.</summary>
    public static IReadOnlyList<Remedy> Remedies { get; } =
    [
        new ClosedCrates(), new FinishedPieces(), new StrongerPilots(), new BetterPieces(), new SpareShells(), new FullStores(),
        new IdleWorks(),
    ];

    /// <summary>Whether the player is on it. She is led on for as long as that is worth it.</summary>
    public static bool IsWalked { get; private set; }

    /// <summary>She has read since the last fight that something lies unused. So the hangar says what, by whatever way she comes.</summary>
    public static bool IsCalled { get; private set; }

    /// <summary>Who is to become stronger.</summary>
    public static int Team => IsWalked ? walker : FirstTeam;

    /// <summary>The first team has less than the next stage of the story asks for.</summary>
    public static bool IsTooWeak => DataTools.GetMaxStage(isComplete: false) is { } next
        && DataTools.CombatEffectivenessValue(FirstTeam) < next.GetRecommendedPower();

    /// <summary>Whom she has declined. Nobody, where she needs everybody.</summary>
    public static IReadOnlyList<int> PassedOver =>
        LocalUserStorage.passedOver.Count == 0 || IsBeaten || IsTooWeak ? [] : LocalUserStorage.passedOver;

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

    /// <summary>She has read that there is something to do, perhaps for these recruits.</summary>
    public static void Call(IEnumerable<int> recruits) => (IsCalled, offered) = (true, [.. recruits]);

    /// <summary>
    /// A fight begins. To set out without a recruit is to decline her: the player isn't asked again to give somebody up for her, unless
    /// she takes her back herself. A free place she still takes.
    /// </summary>
    public static void SetOut()
    {
        if (offered.Length > 0)
        {
            LocalUserStorage.passedOver =
                [.. LocalUserStorage.passedOver.Union(offered).Except(DataCenter.GetBattleGroupByIndex(FirstTeam))];
            LocalUserStorage.Flush();
        }

        (IsWalked, IsCalled, offered) = (false, false, []);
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
