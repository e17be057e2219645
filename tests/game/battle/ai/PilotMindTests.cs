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
