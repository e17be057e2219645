namespace Tideward.Map;

/// <summary>A piece as a map describes it, whether it is there from the start or comes later.</summary>
public sealed class NavAIInitialData
{
    /// <summary>What events call it; the place's name unless it is given another.</summary>
    public string agentName = "";

    public NavAgentType navAgentType = NavAgentType.Enemy;

    /// <summary>Its row of <see cref="ChessData"/>.</summary>
    public int index;

    /// <summary>The battle of the stage that it stands for, from 1.</summary>
    public int customIndex = 1;

    /// <summary>The place of the plan where it stands.</summary>
    public string positionName = "";

    /// <summary>Where it looks, in degrees from north, clockwise.</summary>
    public float eyeRotation;

    public NavOutcomeType navOutcomeType = NavOutcomeType.Invalid;

    /// <summary>Seconds of walking after which it comes.</summary>
    public float delay;

    /// <summary>The places that it walks along.</summary>
    public string[] route = [];

    /// <summary>The post or the agent that it is after.</summary>
    public string goal = "";

    public string Name => agentName.Length > 0 ? agentName : positionName;
}
