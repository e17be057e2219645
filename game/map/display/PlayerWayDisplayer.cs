/*
 * Draws a squad's route as one line and puts a numbered icon at each target. Refresh rebuilds the
 * line leg by leg on every call, while icons are kept, reused by index and hidden when there are
 * fewer targets.
 */
namespace Tideward.Map;

/// <summary>A squad's route: a rope along the ways that it will take, with a number at every stop.</summary>
public sealed class PlayerWayDisplayer : Component
{
    private readonly List<Vector3> leg = [];
    private readonly List<Node> icons = [];

    [Part(".")] private LineDrawer rope = null!;
    [Part] private Node templateIcon = null!;

    public void Refresh(NavPlayer squad)
    {
        rope.Points.Clear();
        var targets = squad.navTargets;
        for (var i = 0; i < targets.Count; i++)
        {
            var stop = targets[i].Now().Point;
            // The agent's own path serves only for the first leg, and only if it already leads to
            // this stop. If no path is found, the leg is left out but the stop still gets its
            // icon.
            if (i == 0 && squad.NavMeshAgent.hasPath && squad.NavMeshAgent.Destination == stop)
                squad.NavMeshAgent.FillCurrentPathPoint(rope.Points);
            else if (Walkable.FindPath(i == 0 ? squad.Node.Position : targets[i - 1].Now().Point, stop, leg))
                rope.Points.AddRange(leg);
            Place(i, stop);
        }

        for (var i = targets.Count; i < icons.Count; i++)
            icons[i].Active = false;
    }

    protected override void OnCreate() => templateIcon.Active = false;

    private void Place(int index, Vector3 place)
    {
        if (index == icons.Count)
        {
            var made = templateIcon.Copy(Node);
            made.GetBelow<WorldText>(includeInactive: true)!.SetNumber(index + 1);
            icons.Add(made);
        }

        icons[index].Active = true;
        icons[index].Position = place;
    }
}
