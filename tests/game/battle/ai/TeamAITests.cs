/*
 * Puts two crabs under one team tree and checks that the follower matches its leader's X, that
 * halving the leader's HP sets both members' own AI running, and that removing the leader empties
 * the leader list.
 */
namespace Tideward.Tests.Battles;

public sealed class TeamAITests : BattleTest
{
    [Fact]
    public void An_escort_keeps_rank_until_its_leader_is_hurt_and_then_each_fights_alone()
    {
        StartEmpty();
        MonsterUnit[] crabs = [Spawn(Hermit, 50, 4, thinks: true), Spawn(Hermit, 54, -9, thinks: true)];
        var team = new Node("Wave").Add<AITeamManager>();
        team.SetBehaviorData(Game.Load<BehaviourTree>("Team_escort")!);
        team.AddMember(crabs[0], isLeader: true);
        team.AddMember(crabs[1], isLeader: false);
        team.StartAI();
        Seconds(3);
        // While the team leads, the members' own AI is switched off.
        Assert.All(crabs, crab => Assert.False(crab.aiManager.isAIEnabled));
        Assert.InRange(crabs[0].Position.X, 30, 48);
        Assert.Equal(crabs[0].Position.X, crabs[1].Position.X, tolerance: 0.5f);

        crabs[0].HPData.SetCurrentHP(crabs[0].HPData.HP / 2);
        Until(() => crabs.All(crab => crab.aiManager.BehaviorState == AIManager.AIState.Running), seconds: 1);
        team.RemoveMember(crabs[0]);
        Assert.Empty(team.leaderList);
    }
}
