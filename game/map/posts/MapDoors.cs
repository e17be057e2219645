/*
 * Works out whether squads can reach a goal when a door opens only while another squad stays by
 * its switch. The constructor splits the plan once into rooms parted by the door cells, and notes
 * the rooms that each door joins and those with switches or goals. LetThrough searches
 * breadth-first through the ways the squads can be spread over these rooms. LeastSquads asks it
 * with one squad more each time, and answers with its upper limit when no number suffices.
 */
namespace Tideward.Map;

/// <summary>
/// The doors of a map, which somebody has to hold open for somebody else. It knows whether the squads that are left can still get
/// one of them through to where the map is won.
/// </summary>
public sealed class MapDoors
{
    /// <summary>
    /// Holds ground cells outside the doors; walls, edge and sills have no entry.
    /// </summary>
    private readonly Dictionary<(int Column, int Row), int> rooms = [];
    /// <summary>
    /// Each passage is listed in both directions.
    /// </summary>
    private readonly List<(int From, int To, NavObstacle Door)> ways = [];
    private readonly HashSet<(int Room, int Group)> switches = [];
    private readonly HashSet<int> goals = [];
    private readonly MapPlan plan;

    public MapDoors(NavController map)
    {
        plan = map.prefabChecker.Plan;
        List<(int Column, int Row)> sills = [];
        for (var row = 0; row < plan.Height; row++)
        {
            for (var column = 0; column < plan.Width; column++)
            {
                // A cell is a sill when a door covers its middle. All sills must be known before
                // the rooms are filled, or rooms would run together through the doors.
                if (map.navObstacles.Exists(door => door.Covers(plan.Middle((column, row)))))
                    sills.Add((column, row));
            }
        }

        for (var row = 0; row < plan.Height; row++)
        {
            for (var column = 0; column < plan.Width; column++)
            {
                if (!rooms.ContainsKey((column, row)) && !sills.Contains((column, row)) && MapPlan.IsGround(plan[(column, row)]))
                    Fill((column, row), sills);
            }
        }

        foreach (var door in map.navObstacles)
        {
            int[] beside = [.. sills.Where(sill => door.Covers(plan.Middle(sill))).SelectMany(RoomsAround).Distinct()];
            // A door with a single room beside it yields no way; one with three yields six.
            ways.AddRange(beside.SelectMany(from => beside.Where(to => to != from).Select(to => (from, to, door))));
        }

        foreach (var post in map.navTriggers)
        {
            // The whole room counts as the switch's place, since a squad in it can walk to the
            // plate.
            if (post is NavTrigger_Switch plate)
                switches.Add((RoomOf(post.Node.Position), plate.groupIndex));
            else if (post is NavTrigger_Destination { winNavAgentType: NavAgentType.Player })
                goals.Add(RoomOf(post.Node.Position));
        }
    }

    /// <summary>With how many squads from there the map can be won.</summary>
    public int LeastSquads(Vector3 landing, int most) => Enumerable.Range(1, most)
        .FirstOrDefault(count => LetThrough(Enumerable.Repeat(landing, count)), most);

    /// <summary>Tries every order in which they could hold the doors for each other.</summary>
    public bool LetThrough(IEnumerable<Vector3> squads)
    {
        // Without doors or goals there is nothing to hold anyone up.
        if (ways.Count == 0 || goals.Count == 0)
            return true;
        // Squads are interchangeable, so sorting makes 5,0 and 0,5 one state and keeps the search
        // small.
        int[] start = [.. squads.Select(RoomOf).Order()];
        var open = new Queue<int[]>([start]);
        var known = new HashSet<string> { string.Join(',', start) };
        while (open.TryDequeue(out var stand))
        {
            if (stand.Any(goals.Contains))
                return true;
            for (var squad = 0; squad < stand.Length; squad++)
            {
                foreach (var (from, to, door) in ways)
                {
                    // One squad moves while the others stay. With switch and goal in rooms 0 and
                    // 5, a lone squad at 0 is stuck, but 0,0 leads to 0,5 and wins.
                    if (stand[squad] != from || !IsHeldOpen(door, stand, squad))
                        continue;
                    // A copy, because stand is still needed for the other moves from this state.
                    int[] next = [.. stand];
                    next[squad] = to;
                    Array.Sort(next);
                    if (known.Add(string.Join(',', next)))
                        open.Enqueue(next);
                }
            }
        }

        return false;
    }

    /// <summary>
    /// The squad that passes is left out, as it cannot hold its own door.
    /// </summary>
    private bool IsHeldOpen(NavObstacle door, int[] stand, int passing) => door.defaultOn
        || stand.Index().Any(other => other.Index != passing && switches.Contains((other.Item, door.GroupIndex)));

    /// <summary>A squad on a sill belongs to one of the rooms beside it.</summary>
    private int RoomOf(Vector3 place)
    {
        var cell = plan.CellAt(place);
        // With no room beside it either, the answer is -1, from which no way leads.
        return rooms.TryGetValue(cell, out var room) ? room : RoomsAround(cell).FirstOrDefault(-1);
    }

    /// <summary>
    /// The same room may come up several times, once for each neighbouring cell.
    /// </summary>
    private IEnumerable<int> RoomsAround((int Column, int Row) cell) =>
        MapPlan.Around(cell).Where(rooms.ContainsKey).Select(next => rooms[next]);

    private void Fill((int Column, int Row) start, List<(int Column, int Row)> sills)
    {
        // The count of cells filled so far is a unique number, though not a consecutive one: after
        // a first room of 12 cells, the second is 12.
        var room = rooms.Count;
        rooms[start] = room;
        var open = new Queue<(int, int)>([start]);
        while (open.TryDequeue(out var cell))
        {
            foreach (var next in MapPlan.Around(cell))
            {
                // TryAdd comes last, so that only cells that really belong to the room are marked,
                // and each is queued once.
                if (MapPlan.IsGround(plan[next]) && !sills.Contains(next) && rooms.TryAdd(next, room))
                    open.Enqueue(next);
            }
        }
    }
}
