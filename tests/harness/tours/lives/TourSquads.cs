using Tideward.Map;

namespace Tideward.Harness.Tours;

/// <summary>
/// A player who has a plan for the open stage map, and lets her pilots fight everything that they meet on the way.
/// </summary>
/// <param name="order">The key of the order that the teams fight under.</param>
internal sealed class TourSquads(TourClock clock, TourHand hand, int order = 1)
{
    /// <summary>Lets a pilot aboard who was among the rewards.</summary>
    public const string Welcome = "RecruitShowUI/closeBtn";

    /// <summary>Sends a team that is weaker than advised, or keeps it.</summary>
    public const string SetOutWeak = "WeakTeamUI/Btn01", StayWeak = "WeakTeamUI/Btn02";

    private const float AshoreSeconds = 30, LegSeconds = 1200, DragSeconds = 0.3f;

    /// <summary>
    /// In the map's own time. A squad that stands for longer before a door waits for one that has fallen, or for a monster that has.
    /// </summary>
    private const float LongestStand = 120;

    /// <summary>The buttons that lead from an encounter through its battle back to the map.</summary>
    private static readonly string[] Onwards =
        [SetOutWeak, "startButton", "engageButton", "skipBtn", "bgButton", "tapHint", "btn_next", "Btn01", "Btn00", Welcome];

    /// <summary>Who went ashore. A new player has no second team.</summary>
    private int[] squads = [];

    private static NavController? Map => NavController.instance is { prefabChecker: not null } map ? map : null;

    private static bool IsOver => OLUIPage.GetUIPage<MapResultPage>() is not null;

    /// <summary>Plays until the map's result is shown.</summary>
    /// <param name="isHasty">She has no plan, and follows her first idea.</param>
    public void Play(bool isHasty = false)
    {
        GoAshore();
        var way = MapWays.All().FirstOrDefault(way => way.Stage == Map!.stageData.ID);
        var route = (isHasty ? way.FirstIdea : way.Plan) ?? throw new TourFailure("tests/maps.ways has no plan for this map");
        squads = [.. Map!.navPlayers.Select(squad => squad.uniqueIndex)];

        // Whoever is left goes the same way for those who have fallen.
        for (var left = squads.Length + 1; !IsOver && Map is { } map && map.navPlayers.Count < left;)
        {
            left = map.navPlayers.Count;
            WalkAll(route);
        }

        Until(() => false, "the map is not over");
        Report((MapResult)OLUIPage.GetUIPage<MapResultPage>()!.data!);
    }

    private static void Report(MapResult result)
    {
        var battles = NavController.navSceneData!.navStatisticsDatas;
        Console.WriteLine(
            $"{result.Stage.Title} {result.Stage.Name}: "
            + (result.IsWon ? $"won with {int.PopCount(result.Stars)} stars " : "lost ")
            + $"after {result.Seconds:0} s and {battles.Count} battles of "
            + $"{battles.Select(battle => battle.time).DefaultIfEmpty().Average():0} s, "
            + $"the pilots at {string.Join(' ', NavController.States.Values.Select(pilot => pilot.Hp))} %");
    }

    private void GoAshore()
    {
        clock.Await(
            () => DataCenter.Data.ClientData.deployDictionary.Count > 0 ? null : "nobody goes ashore", AshoreSeconds,
            () => hand.TapAny(["skipBtn", "foldButton", "AutoButton"]));
        clock.Await(
            () => Map?.workingPeriod == MapPeriod.Running ? null : "the map does not start", AshoreSeconds,
            () => hand.TapAny(["skipBtn", "Btn01", "StartButton"]));
    }

    private void WalkAll(string plan)
    {
        foreach (var leg in MapWays.Legs(plan).TakeWhile(_ => !IsOver))
            Walk(leg);
    }

    private void Walk(MapWays.Leg leg)
    {
        if (leg.Stops is null)
        {
            var moment = leg.Seconds + (leg.IsMoment ? 0 : Map?.navTime ?? 0);
            Until(() => Map?.navTime >= moment, $"{leg.Written} has not passed");
            return;
        }

        var from = "";
        foreach (var stop in leg.Stops)
        {
            Until(() => Map is { IsLive: true, IsResting: false }, "the map stands still");
            if (IsOver || WalkerOf(leg) is not { } squad)
                return;
            var place = NodeOf(stop);
            hand.Lead(from is "" ? squad.Node.Name : from, place, DragSeconds);
            from = place;
        }

        if (!leg.GoesOn)
            Arrive(leg);
    }

    private void Arrive(MapWays.Leg leg)
    {
        var (place, since, isStuck) = (Vector3.Zero, 0f, false);
        Until(HasEnded, $"{leg.Written} is not walked");
        if (!isStuck || IsOver)
            return;
        hand.Hold("QuitButton", 0);
        Until(() => false, "the map is not given up");

        bool HasEnded()
        {
            if (Map is not { IsLive: true } map)
                return false;
            if (WalkerOf(leg) is not { navTargets.Count: > 0 } walker)
                return true;
            if (walker.Node.Position != place)
                (place, since) = (walker.Node.Position, map.navTime);
            return isStuck = map.navTime > since + LongestStand;
        }
    }

    /// <summary>Where a squad has fallen, another goes on for it.</summary>
    private NavPlayer? WalkerOf(MapWays.Leg leg) =>
        Map!.GetPlayer(leg.Squad) ?? (squads.Contains(leg.Squad) ? Map.navPlayers.FirstOrDefault() : null);

    private static string NodeOf(string stop) => Map!.GetAI(stop) is { } piece ? piece.Node.Name : $"Place-{stop}";

    private void Until(Func<bool> condition, string obstacle) =>
        clock.Await(
        () => IsOver || condition() ? null : $"{obstacle}: the open pages are [{Tour.OpenPages()}]", LegSeconds, GoOn);

    private void GoOn()
    {
        var isFighting = Game.battle?.levelController.levelStatus == LevelStatus.Running;
        if (isFighting && Battle.IsAutoFight && BattleUI.groupMode != order)
            hand.Strike($"Digit{order}", 0);
        hand.TapAny(!isFighting ? Onwards : !Battle.IsAutoFight && hand.Fighter is null ? ["btn_autoAttack"] : ["skipBtn"]);
    }
}
