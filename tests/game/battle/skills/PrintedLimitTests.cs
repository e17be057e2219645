namespace Tideward.Tests.Battles;

/// <summary>What a player reads of a passive names each limit that she would run into.</summary>
public sealed class PrintedLimitTests : GameTest
{
    /// <summary>In milliseconds. Nobody notices a shorter one.</summary>
    private const int LongRest = 5000;

    /// <summary>
    /// The first comes once, and then lasts until the fight is over. The second rests between shots, and never in a flight.
    /// </summary>
    private static readonly int[] NeedNoWord = [1220401, 1340201];

    [Fact]
    public void A_long_rest_and_a_limit_of_times_stand_in_the_words()
    {
        TestContent.LoadTables();
        var suits = DatasManager.Gets<SuitData>().SelectMany(suit => new (string Words, int[] Skills)[]
        {
            (suit.Suit2Desc, suit.Suit2Skills), (suit.Suit4Desc, suit.Suit4Skills), (suit.Suit5Desc, suit.Suit5Skills),
        }).SelectMany(bonus => bonus.Skills.Select(id => (bonus.Words, Skill: DatasManager.Get<TrunkSkillData>(id)!)));
        var skills = DatasManager.Gets<TrunkSkillData>()
            .Where(skill => skill is { TrunkSkillDesc: not "", TrunkSkillLevel: <= 1, TrunkSkillType: TrunkSkillType.Passive })
            .Select(skill => (Words: skill.TrunkSkillDesc, Skill: skill));
        var missing =
            from told in skills.Concat(suits)
            from effect in told.Skill.SkillSpecialEffectID.Select(DatasManager.TryGet1<SkillSpecialEffectData>)
            where (effect?.SkillTriggerCD > LongRest && !told.Words.Contains($"{effect.SkillTriggerCD / 1000f} 秒"))
                || (effect?.TriggerTimes > 0 && !told.Words.Contains('次') && !told.Words.Contains("第一"))
            select effect.ID;
        Assert.Equal(NeedNoWord, missing.Distinct().Order());
    }
}
