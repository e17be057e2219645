/*
 * Keeps the member and leader lists of a monster team and runs the shared tree that commands them.
 * SetBehaviorData has to come first, because members offered while there is no tree are ignored.
 * Joining and leaving are sent into the tree as events, which TeamAction tasks receive, and
 * StartAI and StopAI pause and resume the members' own trees under one key.
 */
namespace Tideward.Battles.AI;

/// <summary>Drives a wave of monsters with one tree, while their own trees are paused. Without a tree it does nothing.</summary>
public sealed class AITeamManager : Component, ITeamAI
{
    private const string DisableKey = "UseTeamAI";

    private TreeRunner behavior = null!;

    public List<AIUnitAction> memberList { get; } = [];

    public List<AIUnitAction> leaderList { get; } = [];

    /// <summary>The target of the first member that has one.</summary>
    public BaseUnit? target => memberList.Find(static member => member.target != null)?.target;

    public bool isReady => behavior.Tree != null;

    public float teamMoveSpeed
    {
        get;
        set
        {
            field = value;
            // The manager itself is the key of the speed setting, so zero or less takes back only
            // what this team gave.
            foreach (var member in memberList)
            {
                if (value > 0)
                    member.SetMoveSpeed(this, value);
                else
                    member.RemoveTempSpeed(this);
            }
        }
    }

    public void SetBehaviorData(BehaviourTree tree) => behavior.Tree = tree;

    public void AddMember(BaseUnit unit, bool isLeader)
    {
        if (!isReady)
            return;
        var member = unit.aiManager.unitAction;
        memberList.Add(member);
        if (isLeader)
            leaderList.Add(member);
        behavior.Send(TeamBehaviorEvent.ADD_MEMBER, member);
    }

    public void RemoveMember(BaseUnit unit)
    {
        if (!isReady)
            return;
        var member = unit.aiManager.unitAction;
        // The lists change before the event goes out, so a task that reforms the ranks no longer
        // counts this member.
        memberList.Remove(member);
        leaderList.Remove(member);
        behavior.Send(TeamBehaviorEvent.REMOVE_MEMBER, member);
        // The speed setter reaches only listed members, so one who has left must be released here.
        member.RemoveTempSpeed(this);
    }

    public void StartAI()
    {
        if (!isReady)
            return;
        behavior.Start();
        foreach (var member in memberList)
            member.unit.aiManager.DisableAI(DisableKey);
    }

    public void StopAI()
    {
        behavior.Stop();
        teamMoveSpeed = 0;
        foreach (var member in memberList)
            member.unit.aiManager.RemoveDisable(DisableKey);
    }

    protected override void OnCreate() => behavior = Node.Add(new TreeRunner { RestartWhenComplete = true });
}
