/*
 * Checks how NumberFeed replaces the gaps in braces in a skill's description with numbers from the
 * rows that the skill refers to. Fill adds one skill with its effects and a buff, runs the feed,
 * and returns the description that the feed rewrote in place. A gap without a number does not stop
 * the feed; it only comes to light when the tables are finished.
 */
using Tideward.Tools;

namespace Tideward.Tests;

public sealed class NumberFeedTests
{
    private const int Skill = 1, Mends = 2, Stuns = 3, Stun = 4, Cast = 5;

    private static readonly Origin Here = new("test.table");

    private readonly TableCompiler tables = new();

    /// <summary>
    /// Power 12 is shared out by the hit weights 1, 2 and 3: hit 3 gets 12 * 3 / 6 = 6, and hits
    /// 1-2 get 12 * (1 + 2) / 6 = 6. Times are stored in milliseconds, so 3000 reads 3 and the
    /// buff's 1500 reads 1.5. A percent sign turns 0.045 into 4.5%.
    /// </summary>
    [Theory]
    [InlineData("共 {power} 倍，最後一下 {hit.3} 倍", "共 12 倍，最後一下 6 倍")]
    [InlineData("前兩下 {hit.1-2} 倍", "前兩下 6 倍")]
    [InlineData("每 {1.every} 秒恢復 {1.1%}，{2.chance%} 會暈 {2.lasts} 秒", "每 3 秒恢復 4.5%，25% 會暈 1.5 秒")]
    public void A_gap_in_a_description_takes_the_number_of_the_rows_that_it_describes(string written, string read) =>
        Assert.Equal(read, Fill(written));

    /// <summary>
    /// The skill has two special effects and three hits, so effect 3 and hit 4 point past the end.
    /// </summary>
    [Theory]
    [InlineData("{3.1}")]
    [InlineData("{hit.4}")]
    [InlineData("{UnitRevive.delayTime}")]
    public void A_gap_for_which_there_is_no_number_is_a_fault(string written)
    {
        Fill(written);
        Assert.Contains(written, Assert.Throws<ContentException>(() => tables.Finish()).Message);
    }

    private string Fill(string description)
    {
        var skill = new TrunkSkillData
        {
            ID = Skill,
            TrunkSkillDesc = description,
            SkillAggRatio = [12],
            SkillActionEffect = Cast,
            SkillSpecialEffectID = [Mends, Stuns],
        };
        BaseData[] rows =
        [
            skill,
            new SkillEffectData { ID = Cast, attackData = new() { powerList = [1, 2, 3] } },
            new SkillSpecialEffectData
            {
                ID = Mends,
                SkillTriggerrPara = [3000],
                AddEffectType = AddEffectType.RecoverHp,
                AddEffectPara = [0.045],
            },
            new SkillSpecialEffectData
            {
                ID = Stuns,
                SkillTriggerProb = 0.25f,
                AddEffectType = AddEffectType.AddBuff,
                AddEffectPara = [Stun],
            },
            new BuffData { ID = Stun, BuffDuration = 1500 },
        ];
        Array.ForEach(rows, row => tables.Add(row, Here));
        new NumberFeed().Feed([], tables);
        return skill.TrunkSkillDesc;
    }
}
