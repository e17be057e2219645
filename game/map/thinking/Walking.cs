namespace Tideward.Map;

/// <summary>Follows its target. An enemy shows whom it has seen.</summary>
public class MoveAction : NavTask
{
    public float speedCoefficient = 1;
    public Color lineColor = Palette.Foe;

    protected virtual bool ShowsLine => NavAI is NavEnemy;

    protected override void OnStart()
    {
        NavAI.SpeedCoefficient = speedCoefficient;

        // Whoever is after a post sets out anew each second, and is startled once.
        if (NavAI is NavEnemy enemy && (enemy.Prey is not null || (enemy.Post is not null && !enemy.exclamatoryed)))
            enemy.DrawExclamatoryMark();
    }

    protected override TreeStatus OnTick()
    {
        var answer = NavAI.Move();
        if (ShowsLine)
            NavAI.ShowLine(lineColor);
        return answer;
    }

    protected override void OnEnd() => NavAI.ShowLine(null);
}

/// <summary>The same for a piece that is no enemy: it shows its target too.</summary>
public sealed class MoveWithLineAction : MoveAction
{
    protected override bool ShowsLine => true;
}

/// <summary>Walks to a place of the plan.</summary>
public class MoveToWayPointAction : NavTask
{
    public Shared<string> wayPoint = "";
    public float speedCoefficient = 1;

    protected override void OnStart() => NavAI.SpeedCoefficient = speedCoefficient;

    protected override TreeStatus OnTick() => NavAI.Move(wayPoint.Value);
}

/// <summary>The same, with a line to that place.</summary>
public sealed class MoveToWithLineAction : MoveToWayPointAction
{
    public Color lineColor = Palette.Foe;

    protected override TreeStatus OnTick()
    {
        var answer = base.OnTick();
        NavAI.ShowLine(lineColor);
        return answer;
    }

    protected override void OnEnd() => NavAI.ShowLine(null);
}

/// <summary>Walks along places again and again. Their names are separated by blanks.</summary>
public sealed class PatrolSpecifyAction : NavTask
{
    public Shared<string> WayPoint = "";
    public float speedCoefficient = 1;

    /// <summary>Seconds at every stop. Without any it goes on at once, also from where it was resting.</summary>
    public float rest;

    /// <summary>It turns round when a squad is nearer than this, if that leads away from the squad.</summary>
    public float shyness;

    /// <summary>The moment of map time at which it has turned last. The order of its places is that in which it goes then.</summary>
    public Shared<float> turnedAt = 0;

    private const float SecondsToTurn = 1.5f;

    /// <summary>In degrees. A piece beside it or behind it is not in its way.</summary>
    private const float Ahead = 60;

    private (string Written, string[] Places) read = ("", []);

    protected override void OnStart() => NavAI.SpeedCoefficient = speedCoefficient;

    protected override TreeStatus OnTick()
    {
        if (read.Written != WayPoint.Value)
            read = (WayPoint.Value, WayPoint.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        if (rest > 0 && Map.navTime < NavAI.leavesAt)
            return TreeStatus.Running;
        if (shyness > 0 && Map.navTime > turnedAt.Value + SecondsToTurn)
            Shy(read.Places);
        var stop = NavAI.nextWayPoint;
        var answer = NavAI.PatrolLoop(read.Places);
        if (NavAI.nextWayPoint != stop)
            NavAI.leavesAt = Map.navTime + rest;
        return answer;
    }

    protected override void OnEnd() => NavAI.leavesAt = 0;

    private void Shy(string[] places)
    {
        var here = NavAI.Node.Position;
        foreach (var squad in Map.navPlayers)
        {
            var way = squad.Node.Position - here;
            if (squad.OpticInvisible || way.Length() > shyness || Maths.Angle(NavAI.Eye.Forward, way) > Ahead)
                continue;
            var before = (NavAI.nextWayPoint + places.Length - 1) % places.Length;
            Array.Reverse(places);
            WayPoint.Value = string.Join(' ', places);
            read = (WayPoint.Value, places);
            NavAI.nextWayPoint = places.Length - 1 - before;
            turnedAt.Value = Map.navTime;
            return;
        }
    }
}

/// <summary>Walks along places once, and succeeds at the last.</summary>
public sealed class PatrolOnceSpecifyAction : NavTask
{
    public Shared<string> WayPoint = "";
    public float speedCoefficient = 1;

    /// <summary>Seconds at every stop.</summary>
    public float rest;

    private string[] places = [];

    protected override void OnStart()
    {
        NavAI.SpeedCoefficient = speedCoefficient;
        places = WayPoint.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }

    protected override TreeStatus OnTick()
    {
        if (rest > 0 && Map.navTime < NavAI.leavesAt)
            return TreeStatus.Running;
        var stop = NavAI.nextWayPoint;
        var answer = NavAI.PatrolOnce(places);
        if (NavAI.nextWayPoint != stop)
            NavAI.leavesAt = Map.navTime + rest;
        return answer;
    }

    protected override void OnEnd() => NavAI.leavesAt = 0;
}

/// <summary>Stands still and forgets its target.</summary>
public sealed class StopAction : NavTask
{
    protected override TreeStatus OnTick()
    {
        NavAI.StopNavMove();
        return TreeStatus.Success;
    }
}

public sealed class SpeedMutipleAction : NavTask
{
    public float speedCoefficient = 1;

    protected override TreeStatus OnTick()
    {
        NavAI.SpeedCoefficient = speedCoefficient;
        return TreeStatus.Success;
    }
}

/// <summary>Waits some seconds of map time, once its eye has come to rest; after a save, those that were left.</summary>
public sealed class WaitAction : NavTask
{
    public float waitTime = 1;

    protected override void OnStart()
    {
        if (NavAI.leavesAt <= Map.navTime)
            Begin();
    }

    protected override TreeStatus OnTick()
    {
        if (NavAI.ScanSpeed != 0)
            Begin();
        return Map.navTime < NavAI.leavesAt ? TreeStatus.Running : TreeStatus.Success;
    }

    protected override void OnEnd() => NavAI.leavesAt = 0;

    private void Begin() => NavAI.leavesAt = Map.navTime + waitTime;
}
