namespace Tideward.Tests.Battles;

/// <summary>The last boss stops fighting, and walks on to where the sea was.</summary>
public sealed class LastWalkTests : BattleTest
{
    private const int LastScript = 80107, Walk = 5;
    private const float Way = 75;

    /// <summary>A strong team wears it down before it has ever stood still.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_goes_all_the_way_whatever_is_cast_meanwhile(bool hasStoodStill)
    {
        // Nobody talks in a stage that is won already.
        DataCenter.Data.Stages[FirstStage] = new() { CompleteCount = 1 };
        var sortie = Trial(FirstStage, Mio, Sable);
        sortie.Take(LastScript);
        Start(sortie);
        Units.players.ForEach(pilot => Toughen(pilot));
        while (Units.bosses.Count == 0)
        {
            Units.KillAllMonsters();
            Pilot.moveManager.Position = Pilot.Position with { X = 35 };
            Seconds(0.1f);
        }

        var boss = Units.bosses.Single();
        Until(() => !boss.isInvincible, seconds: 20);
        if (hasStoodStill)
            Until(() => boss.skillManager.IsSkillCasting(3), seconds: 60);
        boss.HPData.ReduceHp((int)(0.29f * boss.HPData.MaxHP) - boss.HPData.HP, Pilot, null);

        Until(() => boss.skillManager.IsSkillCasting(Walk), seconds: 60);
        var start = boss.Position.X;
        Seconds(5);
        var sign = Everywhere<GoSign>().Single();
        Assert.True(sign.Visible);
        Hud.closeupManage.ShowCloseup((PlayerUnit)Pilot, Pilot.skillManager.ActiveSkill!, null);
        Until(() => !boss.skillManager.IsSkillCasting(Walk), seconds: 20);
        Assert.Equal(Way, boss.Position.X - start, 2f);

        // She has come along, nobody draws the picture back, and it says its sentence. There is nowhere to go but back.
        foreach (var helper in Units.enemys.Where(enemy => enemy != boss).ToList())
            helper.DieCompel(null, isExplode: false, immediately: true);
        Seconds(2);
        Assert.True(sign.Visible);
        Pilot.moveManager.Position = Pilot.Position with { X = boss.Position.X - 35 };
        Seconds(2);
        Assert.False(sign.Visible);
    }
}
