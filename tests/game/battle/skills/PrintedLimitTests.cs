namespace Tideward.Tests.Battles;

/// <summary>What a player reads of a passive names each limit that she would run into.</summary>
public sealed class PrintedLimitTests : GameTest
{
    /// <summary>In milliseconds. Nobody notices a shorter one.</summary>
    private const int LongRest = 5000;

    /// <summary>It comes once, and then lasts until the fight is over.</summary>
    private const int LastTrain = 1220401;

    [Fact]
    public void A_long_rest_and_a_limit_of_times_stand_in_the_words()
    {
        TestContent.LoadTables();
        var missing =
            from skill in DatasManager.Gets<TrunkSkillData>()
            where skill.TrunkSkillDesc != "" && skill.TrunkSkillLevel <= 1 && skill.TrunkSkillType == TrunkSkillType.Passive
            from effect in skill.SkillSpecialEffectID.Select(DatasManager.TryGet1<SkillSpecialEffectData>).OfType<SkillSpecialEffectData>()
            where (effect.SkillTriggerCD > LongRest && !skill.TrunkSkillDesc.Contains(".rest}") && !skill.TrunkSkillDesc.Contains("秒"))
                || (effect.TriggerTimes > 0 && !skill.TrunkSkillDesc.Contains('次') && !skill.TrunkSkillDesc.Contains("第一"))
            select skill;
        Assert.Equal([LastTrain], missing.Select(skill => skill.ID).Distinct());
    }
}
