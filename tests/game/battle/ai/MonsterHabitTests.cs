namespace Tideward.Tests.Battles;

public sealed class MonsterHabitTests : BattleTest
{
    public static TheoryData<int> Monsters => [.. Enumerable.Range(2001, 10), 2101];

    [Theory]
    [MemberData(nameof(Monsters))]
    public void Every_monster_finds_and_hurts_a_pilot_who_stands_still(int monsterID)
    {
        StartEmpty();
        Spawn(monsterID, x: Pilot.Position.X + 35, z: 10, thinks: true);
        Until(() => Pilot.HPData.HpRatio < 1, seconds: 15);
    }

    [Theory]
    [InlineData(2010, "AI_reefer_wild")]
    [InlineData(2101, "AI_lightcrab_dark")]
    public void The_strong_change_their_ways_at_half_their_hull(int monsterID, string secondTree)
    {
        StartEmpty(4);
        var monster = Spawn(monsterID, thinks: true);
        Seconds(1);
        Assert.NotEqual(secondTree, monster.aiManager.currentAIName);
        monster.HPData.SetCurrentHP(monster.HPData.HP * 2 / 5);
        Until(() => monster.aiManager.currentAIName == secondTree, seconds: 20);
        Assert.Equal(AIManager.AIState.Running, monster.aiManager.BehaviorState);
    }
}
