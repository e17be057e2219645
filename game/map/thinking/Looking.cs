namespace Tideward.Map;

/// <summary>Sees a squad, which becomes its target. The cone of an enemy is shown for as long as it asks this.</summary>
public sealed class MonitorPlayerConditional : NavConditional
{
    protected override bool Holds()
    {
        var seen = NavAI.Look(Map.navPlayers, static squad => !squad.DisableProtect);
        if (seen is null)
        {
            (NavAI as NavEnemy)?.Watch();
            return false;
        }

        NavAI.Prey = seen;
        seen.BeChased = true;
        return true;
    }
}

/// <summary>Sees a piece of a kind, which becomes its target.</summary>
public sealed class MonitorConditional : NavConditional
{
    public NavAgentType navAgentType = NavAgentType.Escort;

    protected override bool Holds()
    {
        if (NavAI.Look(Map.navAIs, piece => piece.AgentType == navAgentType) is not { } seen)
            return false;
        NavAI.Prey = seen;
        return true;
    }
}

/// <summary>Turns its eye by an angle.</summary>
public sealed class ScanAction : NavTask
{
    public float scanSpeed = 100, totalAngle = 90;

    protected override void OnStart() => NavAI.SetRotation(scanSpeed, Maths.Repeat(NavAI.Eye.Angles.Y + totalAngle, 360));

    protected override TreeStatus OnTick() => NavAI.ScanSpeed == 0 ? TreeStatus.Success : TreeStatus.Running;
}

/// <summary>Turns its eye to a heading, in degrees from north.</summary>
public sealed class ScanToAction : NavTask
{
    private const float Near = 1;

    public float scanSpeed = 150;
    public Shared<float> destinationAngle = 0;

    protected override void OnStart()
    {
        var left = Maths.Repeat(destinationAngle.Value - NavAI.Eye.Angles.Y + 180, 360) - 180;
        if (MathF.Abs(left) > Near)
            NavAI.SetRotation(left > 0 ? scanSpeed : -scanSpeed, destinationAngle.Value);
    }

    protected override TreeStatus OnTick() => NavAI.ScanSpeed == 0 ? TreeStatus.Success : TreeStatus.Running;
}
