namespace Tideward.Map;

/// <summary>Follows its target. An enemy shows whom it has seen.</summary>
public sealed class MoveAction : NavTask
{
    public float speedCoefficient = 1;
    public Color lineColor = Color.FromHex(0xFF4A4A);

    protected override void OnStart()
    {
        NavAI.SpeedCoefficient = speedCoefficient;
        if (NavAI is not NavEnemy enemy)
            return;
        if (NavAI.Prey is not null)
            enemy.DrawExclamatoryMark();
        NavAI.ShowLine(lineColor);
    }

    protected override TreeStatus OnTick() => NavAI.Move();

    protected override void OnEnd() => NavAI.ShowLine(null);
}

/// <summary>Walks to a place of the plan.</summary>
public sealed class MoveToWayPointAction : NavTask
{
    public Shared<string> wayPoint = "";
    public float speedCoefficient = 1;

    protected override void OnStart() => NavAI.SpeedCoefficient = speedCoefficient;

    protected override TreeStatus OnTick() => NavAI.Move(wayPoint.Value);
}

/// <summary>Walks along places, whose names a blank parts, over and over.</summary>
public sealed class PatrolSpecifyAction : NavTask
{
    public Shared<string> WayPoint = "";
    public float speedCoefficient = 1;

    /// <summary>Seconds at every stop.</summary>
    public float rest;

    /// <summary>It turns round when a squad is nearer than this, if that leads away from her.</summary>
    public float shyness;

    private const float SecondsToTurn = 1.5f;

    private float leavesAt, turnedAt;
    private int goal;
    private (string Written, string[] Places) read = ("", []);

    protected override void OnStart() => NavAI.SpeedCoefficient = speedCoefficient;

    protected override TreeStatus OnTick()
    {
        if (read.Written != WayPoint.Value)
            read = (WayPoint.Value, WayPoint.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        if (Map.navTime < leavesAt)
            return TreeStatus.Running;
        if (shyness > 0 && Map.navTime > turnedAt + SecondsToTurn)
            Shy(read.Places);
        var answer = NavAI.PatrolLoop(read.Places);
        if (goal != NavAI.nextWayPoint)
            (goal, leavesAt) = (NavAI.nextWayPoint, Map.navTime + rest);
        return answer;
    }

    private void Shy(string[] places)
    {
        var here = NavAI.Node.Position;
        foreach (var squad in Map.navPlayers)
        {
            var her = squad.Node.Position;
            if (squad.OpticInvisible || Vector3.Distance(her, here) > shyness
                || Vector3.Dot(NavAI.Eye.Forward, her - here) <= 0)
                continue;
            var before = (NavAI.nextWayPoint + places.Length - 1) % places.Length;
            Array.Reverse(places);
            NavAI.nextWayPoint = places.Length - 1 - before;
            turnedAt = Map.navTime;
            return;
        }
    }
}

/// <summary>Walks along places once, and succeeds at the last.</summary>
public sealed class PatrolOnceSpecifyAction : NavTask
{
    public Shared<string> WayPoint = "";
    public float speedCoefficient = 1;

    private string[] places = [];

    protected override void OnStart()
    {
        NavAI.SpeedCoefficient = speedCoefficient;
        places = WayPoint.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }

    protected override TreeStatus OnTick() => NavAI.PatrolOnce(places);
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

/// <summary>Waits some seconds of map time.</summary>
public sealed class WaitAction : NavTask
{
    public float waitTime = 1;

    private float end;

    protected override void OnStart() => end = Map.navTime + waitTime;

    protected override TreeStatus OnTick() => Map.navTime < end ? TreeStatus.Running : TreeStatus.Success;
}
