namespace Tideward.Battles.AI;

/// <summary>A question in a team's tree.</summary>
public abstract class TeamConditional : ConditionTask
{
    protected ITeamAI team { get; private set; } = null!;

    protected override void OnWake() => team = Node.Get<ITeamAI>()!;
}

/// <summary>Holds when any member has a target within reach.</summary>
public sealed class HasTargetInTeamShootRange : TeamConditional
{
    protected override bool Holds() => team.memberList.Exists(static member => member.hasTargetInShootRange);
}

/// <summary>Holds when any member has a target in view.</summary>
public sealed class HasTargetInTeamView : TeamConditional
{
    protected override bool Holds() => team.memberList.Exists(static member => member.hasTargetInView);
}

/// <summary>Holds when it does for any leader.</summary>
public sealed class LeaderHPRatioConditional : TeamConditional
{
    public CompareType compareType;
    public float ratio = 0.5f;

    protected override bool Holds()
    {
        foreach (var leader in team.leaderList)
        {
            if (AIBehaviorTools.CompareNumber(leader.HPRatio, compareType, ratio))
                return true;
        }

        return false;
    }
}
