/*
 * Gives team tasks their team and member list, and passes joins and departures on to overridable
 * handlers; unless overridden, a task succeeds at its first tick.
 */
namespace Tideward.Battles.AI;

/// <summary>An action in a team's tree.</summary>
public abstract class TeamAction : TreeTask
{
    protected ITeamAI team { get; private set; } = null!;

    protected List<AIUnitAction> units => team.memberList;

    protected override void OnWake()
    {
        team = Node.Get<ITeamAI>()!;
        ListenWhileRunning(TeamBehaviorEvent.ADD_MEMBER, OnMemberJoined);
        ListenWhileRunning(TeamBehaviorEvent.REMOVE_MEMBER, _ => OnMemberLeft());
    }

    protected override TreeStatus OnTick() => TreeStatus.Success;

    protected virtual void OnMemberJoined(AIUnitAction member) { }

    protected virtual void OnMemberLeft() { }

    private void ListenWhileRunning(string eventName, Action<AIUnitAction> handler) =>
        Runner.Listen(eventName, member =>
        {
            // The listener also hears events while the task is idle; without this check, a
            // departure would make an idle TeamMove march again.
            if (Status == TreeStatus.Running)
                handler((AIUnitAction)member!);
        });
}
