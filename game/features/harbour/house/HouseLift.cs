namespace Tideward.Features.Harbour;

/// <summary>
/// The only lift of the house. Whoever comes waits in front of its door, and all who wait on a floor for the same one ride together.
/// </summary>
public sealed class HouseLift : Component
{
    private const float Speed = 150;
    private const float DoorSeconds = 0.4f, LeastOfDoor = 0.06f;

    [Part] private Box cabin = null!, gate = null!;
    [Part] private Node inside = null!, leaf = null!;

    private readonly List<(BaseCarRole Who, float From, float To)> waiting = [];
    private readonly List<BaseCarRole> riders = [];
    private Node outside = null!;
    private float open;
    private float goal;

    /// <param name="crew">Where people are while they don't ride.</param>
    public void SetUp(Node crew, Vector2 place)
    {
        (outside, goal) = (crew, place.Y);
        cabin.At = gate.At = place;
    }

    public bool Carries(BaseCarRole who) => riders.Contains(who);

    /// <summary>Somebody stands in front of the door. She calls each frame while she waits or rides.</summary>
    public void Call(BaseCarRole who, float to)
    {
        if (Carries(who))
            return;
        foreach (var each in waiting)
        {
            if (each.Who == who)
                return;
        }

        waiting.Add((who, who.At.Y, to));
    }

    /// <summary>Somebody goes elsewhere, or leaves the house.</summary>
    public void Forget(BaseCarRole who)
    {
        waiting.RemoveAll(each => each.Who == who);
        if (riders.Remove(who))
            who.Node.SetParent(outside, keepWorld: false);
    }

    protected override void OnStep()
    {
        if (riders.Count == 0 && waiting.Count > 0)
            goal = waiting[0].From;
        var isThere = cabin.At.Y == goal;
        var isWanted = isThere && (riders.Count > 0 || waiting.Count > 0);
        open = Maths.MoveTowards(open, isWanted ? 1 : 0, Clock.RealDelta / DoorSeconds);
        leaf.LocalScale = new(1, float.Lerp(1, LeastOfDoor, open), 1);
        if (isWanted && open == 1)
            Change();
        else if (!isThere && open == 0)
            Ride();
    }

    /// <summary>Who has arrived gets out; else those who wait get in.</summary>
    private void Change()
    {
        if (riders.Count > 0)
        {
            foreach (var rider in riders.ToList())
                Forget(rider);
            return;
        }

        var to = waiting[0].To;
        foreach (var (who, _, _) in waiting.FindAll(each => each.From == goal && each.To == to))
        {
            riders.Add(who);
            who.Node.SetParent(inside, keepWorld: false);
        }

        waiting.RemoveAll(each => riders.Contains(each.Who));
        goal = to;
    }

    private void Ride()
    {
        var height = Maths.MoveTowards(cabin.At.Y, goal, Speed * Clock.RealDelta);
        cabin.At = gate.At = cabin.At with { Y = height };
        foreach (var rider in riders)
            rider.Rise(height);
    }
}
