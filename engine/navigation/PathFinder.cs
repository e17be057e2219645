namespace Tideward.Engine.Navigation;

/// <summary>Finds shortest ways over a <see cref="Floor"/>: A* over the corners that can see each other.</summary>
internal sealed class PathFinder(Floor floor)
{
    private const int Start = -1;

    private readonly PriorityQueue<int, float> open = new();
    private Visit[] visits = [];

    /// <summary>Whether two corners see each other, found when first asked and kept while the floor stays the same.</summary>
    private bool?[] sight = [];

    public void FloorChanged()
    {
        var count = floor.Corners.Count;
        if (visits.Length < count)
        {
            visits = new Visit[count];
            sight = new bool?[count * count];
        }

        Array.Clear(sight);
    }

    /// <summary>Fills the path with both ends and the corners between them; leaves it empty when there is no way.</summary>
    public void Find(Vector2 from, Vector2 to, List<Vector2> path)
    {
        path.Clear();
        if ((floor.IsClear(from, to) ? Start : LastCorner(from, to)) is not { } last)
            return;
        path.Add(to);
        for (var corner = last; corner != Start; corner = visits[corner].Previous)
        {
            if (floor.Corners[corner] != from)
                path.Add(floor.Corners[corner]);
        }

        path.Add(from);
        path.Reverse();
    }

    private int? LastCorner(Vector2 from, Vector2 to)
    {
        var corners = floor.Corners;
        open.Clear();
        for (var i = 0; i < corners.Count; i++)
        {
            visits[i] = new Visit { Walked = float.PositiveInfinity };
            if (floor.IsClear(from, corners[i]))
                Reach(i, Start, Vector2.Distance(from, corners[i]), to);
        }

        while (open.TryDequeue(out var here, out _))
        {
            if (visits[here].IsClosed)
                continue;
            visits[here].IsClosed = true;
            if (floor.IsClear(corners[here], to))
                return here;
            for (var next = 0; next < corners.Count; next++)
            {
                var walked = visits[here].Walked + Vector2.Distance(corners[here], corners[next]);
                if (walked < visits[next].Walked && !visits[next].IsClosed && Sees(here, next))
                    Reach(next, here, walked, to);
            }
        }

        return null;
    }

    private void Reach(int corner, int previous, float walked, Vector2 goal)
    {
        visits[corner] = new Visit { Walked = walked, Previous = previous };
        open.Enqueue(corner, walked + Vector2.Distance(floor.Corners[corner], goal));
    }

    private bool Sees(int a, int b) =>
        sight[Math.Min(a, b) * floor.Corners.Count + Math.Max(a, b)] ??= floor.IsClear(floor.Corners[a], floor.Corners[b]);

    private struct Visit
    {
        public float Walked;
        public int Previous;
        public bool IsClosed;
    }
}
