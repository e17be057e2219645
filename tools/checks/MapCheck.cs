/*
 * Loads the templates that have a PrefabChecker and turns what is wrong with their plans into
 * lines that begin with the map's name. Find first gathers what it needs from the tables and hands
 * it down, so that the methods below it share no state. Problems comes before the finer checks:
 * without rows or without a landing place A it returns early, and OfPiece, OfEvent and Reachable
 * can count on a plan that has both. A wrong name is reported where it is checked, while the other
 * checks pass over it.
 */
using Tideward.Map;

namespace Tideward.Tools;

/// <summary>
/// Reads the plan of every stage map: whether each place can be reached from the landing, whether each name leads anywhere, and
/// whether no enemy is met before the first step.
/// </summary>
internal sealed class MapCheck : ContentCheck
{
    /// <summary>How many cells around a landing place are free of enemies.</summary>
    private const float PeaceAtTheLanding = 3;

    public override IEnumerable<string> Find(BuiltContent content)
    {
        // A piece names its kind by this ID, in its index.
        var kinds = content.Rows<ChessData>().Select(row => row.ID).ToHashSet();
        // True marks a skill whose template has a NavSkillBombard. A template that does not load
        // gives false, since null is not true.
        var skills = content.Rows<MapSkillData>().ToDictionary(
            row => row.ID, row => Assets.Load<Template>(row.SkillName)?.Has<NavSkillBombard>() == true);
        // Several stages may share one map, so the one with the fewest battles sets the limit:
        // with stages of 3 and 2 battles, a piece of battle 3 is reported.
        var battles = (from map in content.Rows<NavData>()
                       join stage in content.Rows<StageData>() on map.ID equals stage.MapID
                       group stage.BattleID.Length by map.prefabCheckerName).ToDictionary(map => map.Key, map => map.Min());
        // A map that no stage uses gets int.MaxValue, so no battle number is too high for it. The
        // iterators below run only when they are read, and ToList makes them run inside the
        // callback, while root is at hand.
        return content.Templates.Select(asset => Assets.Load<Template>(asset.Name)!).Where(map => map.Has<PrefabChecker>())
            .SelectMany(map => map
                .Inspect(root => Problems(root, kinds, battles.GetValueOrDefault(map.Name, int.MaxValue))
                    .Concat(root.Get<PrefabChecker>()!.skills.Where(skill => !skills.ContainsKey(skill))
                        .Select(skill => $"There is no row {skill} of MapSkillData."))
                    .Concat(OfShells(root.Get<PrefabChecker>()!, skills)).ToList())
                .Select(problem => $"{map.Name}: {problem}"));
    }

    /// <summary>Two hits take any piece off a map, and so would win it from afar.</summary>
    private static IEnumerable<string> OfShells(PrefabChecker map, Dictionary<int, bool> areShells) =>
        map.skills.Any(areShells.GetValueOrDefault)
            ? map.navAIInitialDataList.Where(piece => piece.navOutcomeType == NavOutcomeType.Win)
                .Select(piece => $"The end of {piece.Name} wins the map, so it may not offer shells.")
            : [];

    /// <summary>
    /// Gives the faults of the plan and of what stands on it. The skills of the map are checked in
    /// Find, even when this returns early.
    /// </summary>
    private static IEnumerable<string> Problems(Node root, HashSet<int> kinds, int battles)
    {
        var map = root.Get<PrefabChecker>()!;
        // Without rows there is no plan to hold the names against, so this is not a fault.
        if (map.rows.Length == 0)
            return [];
        var plan = map.Plan;
        if (!plan.Places.TryGetValue("A", out var landing))
            return ["The plan has no landing place A."];

        // These are cells, not points, so a place counts as reached as soon as its cell is.
        var reachable = Reachable(root, plan, landing);
        // Pieces that are not there at the start, but come by an event or from a barracks.
        // Inactive nodes count too. The pieces get the same checks as the others, and events may
        // name them.
        var spawns = root.GetAllBelow<NavEventTrigger>(includeInactive: true).SelectMany(trigger => trigger.navEvents)
            .OfType<NavEventIAI>().Select(spawn => spawn.navAIInitialData)
            .Concat(root.GetAllBelow<NavTrigger_Barracks>(includeInactive: true).Select(post => post.navAIInitialData)).ToList();
        // The peace at the landing holds for pieces with a delay of 0 only, and a piece exactly 3
        // cells away passes. The comparison with NavAgentType.Enemy takes in the values after it
        // as well, so the order of that enum matters. A piece at an unknown place is left out
        // there, because OfPiece reports it.
        return
        [
            .. map.rows.Where(row => row.Length != plan.Width)
                .Select(row => $"A row of the plan is not {plan.Width} cells long: {row}"),
            .. plan.Places.Where(place => !reachable.Contains(plan.CellAt(place.Value)))
                .Select(place => $"The place {place.Key} cannot be reached from A."),
            .. map.navAIInitialDataList.Concat(spawns).SelectMany(piece => OfPiece(piece, map, kinds, battles)),
            .. map.navAIInitialDataList.Where(piece => piece.delay == 0
                    && plan.Places.TryGetValue(piece.positionName, out var place)
                    && piece.navAgentType >= NavAgentType.Enemy
                    && map.Landings.Any(other => Vector3.Distance(plan.Places[other], place) < PeaceAtTheLanding))
                .Select(piece => $"The piece {piece.Name} stands less than {PeaceAtTheLanding} cells from a landing place."),
            .. map.landmarks.Select(landmark => landmark.at)
                .Concat(root.GetAllBelow<MapTrail>(includeInactive: true).SelectMany(trail => trail.places))
                .Where(place => plan.PointAt(place) is null)
                .Select(place => $"A landmark or a trail: The plan has no place {place}."),
            .. root.GetAllBelow<NavTrigger>(includeInactive: true).Where(post => !plan.Places.ContainsKey(post.triggerName))
                .Select(post => $"{post.Node.Name}: The plan has no place {post.triggerName}."),
            .. root.GetAllBelow<NavEventTrigger>(includeInactive: true)
                .SelectMany(trigger => OfEvent(trigger, root, map, spawns)),
        ];
    }

    /// <summary>On foot, and by the posts that carry squads to another place.</summary>
    private static HashSet<(int Column, int Row)> Reachable(Node root, MapPlan plan, Vector3 landing)
    {
        // What can be walked to from A. The flights below only add to this set.
        var reachable = plan.ReachableFrom(landing);
        var flights = root.GetAllBelow<NavTrigger_Airport>(includeInactive: true);
        // A flight may start where one further down the list lands. With C to D listed before B to
        // C, and B within reach, the first pass adds C and the second D. A chain uses a flight
        // once at most, so as many passes as there are flights are enough.
        for (var i = 0; i < flights.Length; i++)
        {
            foreach (var flight in flights)
            {
                // It carries one way only, from the post to its target. From there the squad walks
                // on, so the whole area around the target is added.
                if (plan.Places.TryGetValue(flight.triggerName, out var start) && reachable.Contains(plan.CellAt(start))
                    && plan.Places.TryGetValue(flight.positionIdentifier.name, out var end))
                    reachable.UnionWith(plan.ReachableFrom(end));
            }
        }

        return reachable;
    }

    private static IEnumerable<string> OfPiece(NavAIInitialData piece, PrefabChecker map, HashSet<int> kinds, int battles)
    {
        if (!kinds.Contains(piece.index))
            yield return $"The piece {piece.Name}: There is no row {piece.index} of ChessData.";
        // Battles are counted from 1: where the limit is 2, the numbers 1 and 2 pass, and 0 and 3
        // are reported. Other kinds of agent may have any number.
        if (piece.navAgentType is NavAgentType.Enemy or NavAgentType.Boss
            && (piece.customIndex < 1 || piece.customIndex > battles))
            yield return $"The piece {piece.Name}: Its stage has no battle {piece.customIndex}.";
        // An empty name means that none is given, so only names with letters in them are looked
        // up.
        foreach (var place in piece.route.Append(piece.positionName).Append(piece.goal))
        {
            if (place.Length > 0 && !map.Plan.Places.ContainsKey(place))
                yield return $"The piece {piece.Name}: The plan has no place {place}.";
        }
    }

    private static IEnumerable<string> OfEvent(
        NavEventTrigger trigger, Node root, PrefabChecker map, List<NavAIInitialData> spawns)
    {
        // Spawned pieces belong here too, or an event could not name a piece that another event
        // brings.
        var names = map.Pieces.Concat(spawns).Select(piece => piece.Name).ToHashSet();
        var others = root.GetAllBelow<NavEventTrigger>(includeInactive: true).Select(other => other.eventName).ToHashSet();
        // The condition decides what referenceName stands for: a place of the plan for these
        // three, a piece for the rest.
        var isAboutPlace = trigger.navEventTriggerCondition is NavEventTriggerCondition.Collision
            or NavEventTriggerCondition.StrongHoldOn or NavEventTriggerCondition.StrongHoldOff;
        if (trigger.referenceName.Length > 0
            && !(isAboutPlace ? map.Plan.Places.ContainsKey(trigger.referenceName) : names.Contains(trigger.referenceName)))
            yield return $"{trigger.Node.Name}: Nothing on the map is called {trigger.referenceName}.";
        foreach (var each in trigger.navEvents)
        {
            if (each is NavEventITriggerOperation { name: var called } && !others.Contains(called))
                yield return $"{trigger.Node.Name}: There is no event {called}.";
            // Only a target chosen by name has to be found. For other target types the name is not
            // looked at.
            if (each is NavEventITargetOperation { targetIdentifier: { targetType: TargetType.EnemyByName, name: var agent } }
                && !names.Contains(agent))
                yield return $"{trigger.Node.Name}: There is no piece {agent}.";
            if (each is NavEventRound { name: var walker } && !names.Contains(walker))
                yield return $"{trigger.Node.Name}: There is no piece {walker}.";
            // Only events that use a position get one here. A target operation does so for its two
            // moving orders alone.
            var place = each switch
            {
                NavEventICamera camera => camera.positionIdentifier,
                NavEventIInstance thing => thing.positionIdentifier,
                NavEventITargetOperation { operation: TargetOperation.MoveToPoint or TargetOperation.ChangePosition } order =>
                    order.positionIdentifier,
                _ => null,
            };
            // Null fails this pattern, and so does a position of another type, whose name is not
            // one of the plan's.
            if (place is { pointType: PointType.WayPoint } && !map.Plan.Places.ContainsKey(place.name))
                yield return $"{trigger.Node.Name}: The plan has no place {place.name}.";
        }
    }
}
