namespace Tideward.Tests.Battles;

public sealed class PilotMindTests : BattleTest
{
    public static TheoryData<int> Pilots => [.. Enumerable.Range(1, 6)];

    [Theory]
    [MemberData(nameof(Pilots))]
    public void Every_pilot_hunts_down_enemies_before_and_behind_her(int pilot)
    {
        StartEmpty(pilot);
        MonsterUnit[] crabs = [Spawn(Hermit, Pilot.Position.X + 30, z: 12), Spawn(Hermit, Pilot.Position.X - 12, z: -12)];
        Units.SetAutoFight(true);
        Until(() => crabs.All(crab => crab.isDead), seconds: 60);
    }

    [Fact]
    public void The_others_attack_whom_the_player_points_out()
    {
        StartEmpty(Mio, Sable);
        var follower = Units.players.Single(pilot => pilot != Pilot);
        var (near, far) = (Spawn(Hermit, Pilot.Position.X + 20), Spawn(Hermit, Pilot.Position.X + 50));
        Until(() => follower.aiManager.target == near, seconds: 3);
        Units.playerManager.ChangeGroupTarget(far);
        Seconds(1);
        Assert.Same(far, follower.aiManager.target);
        Assert.Same(far, follower.aiManager.FindBestSkillTarget(checkRange: false, sameBattleLine: false));
    }

    [Fact]
    public void A_gathered_squad_stays_with_its_leader_and_an_engaged_one_attacks()
    {
        StartEmpty(2, 1);
        var follower = Units.players.Single(pilot => pilot != Pilot);
        Units.playerManager.mode = GroupActionMode.Gather;
        var crab = Spawn(Hermit, Pilot.Position.X + 70);
        Seconds(4);
        Assert.InRange(Battle.GetGroundDistance(follower.Position, Pilot.Position), 0, 15);

        Units.playerManager.mode = GroupActionMode.Normal;
        Until(() => crab.HPData.HpRatio < 1, seconds: 15);
    }
}
