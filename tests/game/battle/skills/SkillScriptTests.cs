/*
 * Puts scripts named in data rows to work on live units and checks what they leave behind: layers
 * of a buff, lost hit points, a motion, a bar or logged errors. The constructor starts an empty
 * battle, spawns one foe and defines the marker buff Other. Tests then write a row of their own
 * under Own, usually through Give, which also hands the buff to a holder. StacksOf reads the
 * layers of Other afterwards, so a script that ran twice or not at all shows in the number.
 */
namespace Tideward.Tests.Battles;

/// <summary>Each script that a row can name, on a buff or a special effect of the test's own.</summary>
public sealed class SkillScriptTests : BattleTest
{
    private const int Own = 9001, Other = 9002;

    private readonly MonsterUnit foe;

    public SkillScriptTests()
    {
        StartEmpty(Mio);
        foe = Spawn(Reefer, Pilot.Position.X + 30, 0);
        // Up to ten layers can pile up, so a buff given twice counts 2 instead of passing for one.
        Define(new BuffData
        {
            ID = Other,
            BuffState = (int)UnitStates.None,
            SameBuffType = SameBuffType.Stack,
            OverlayLimit = 10,
        });
    }

    [Fact]
    public void A_shield_that_breaks_shares_out_what_it_has_taken_once_also_after_another_layer()
    {
        // The foe at 30 and near at 12 lie within the 40 of the script's parameters, far at 90
        // beyond it.
        var (near, far) = (Spawn(Reefer, Pilot.Position.X + 12, 0), Spawn(Reefer, Pilot.Position.X + 90, 0));
        var buff = Give("护盾爆炸造成伤害", $"40,{Other},HitEnergy", new()
        {
            BuffState = (int)UnitStates.Shield,
            BuffEffectPara = [21, 0.5],
            SameBuffType = SameBuffType.Stack,
        }, Pilot);
        buff.OverlayNumber++;
        Assert.Equal(0, Lost(near));

        // The event is sent by hand with an empty damage effect, so its listeners run though
        // nobody has struck.
        using (var damage = DamageEffect.Take(new()))
        using (var coming = UnitEvent.Take(UnitEvent.TO_GET_DAMAGE_EFFECT, Pilot))
        {
            coming.Object = damage;
            coming.Send();
        }

        // The hit takes exactly what the newest shield still holds, so the shield breaks.
        var shield = Pilot.HPData.shields[^1];
        Hurt(Pilot, shield.currentPower, by: foe);

        Assert.Equal([1, 1, 0], new[] { foe, near, far }.Select(victim => StacksOf(victim, Other)));
        Assert.InRange(Lost(near), 0.8f * Lost(foe), 1.2f * Lost(foe));
        // Without any damage the range above would be 0 to 0 and still pass, hence more than 1 is
        // asked for.
        Assert.Equal((true, 0), (Lost(near) > 1, Lost(far)));
    }

    [Fact]
    public void Buffs_end_or_follow_with_another()
    {
        const int Next = 9003;
        Define(new BuffData { ID = Next, BuffState = (int)UnitStates.None });
        foe.buffManager.Add(Other, Pilot.Entity);
        var ending = Give("BUFF移除绑定", $"{Other}", new(), foe);
        ending.Stop();
        Assert.Equal(0, StacksOf(foe, Other));

        // Other stood at 0 after the first half, so a 1 here can come only from this script.
        Give("BUFF结束添加额外BUFF", $"{Other},{Next}", new(), foe).Stop();
        Assert.Equal((1, 1), (StacksOf(foe, Other), StacksOf(foe, Next)));
    }

    [Fact]
    public void A_motion_can_mark_the_end_of_a_buff()
    {
        var arm = (int)EquipPartType.Arm;
        Give("角色Buff结束播放动画", $"charge,{arm}", new(), Pilot).Stop();
        Assert.Equal("charge", Pilot.equipManager.weapon!.currentAnimationName);
        Assert.NotEqual("charge", Pilot.equipManager.pilot!.currentAnimationName);
    }

    [Fact]
    public void The_layers_of_two_buffs_are_a_level_and_its_experience()
    {
        // Three layers of Own read as level 3. Four layers of Other out of its limit of ten fill
        // 0.4 of the bar.
        var levels = Give("根据Buff刷新等级经验", $"{Own},{Other},#FF0000", new() { SameBuffType = SameBuffType.Stack }, foe);
        levels.OverlayNumber = 3;
        for (var stack = 0; stack < 4; stack++)
            foe.buffManager.Add(Other, Pilot.Entity);

        var bar = foe.hpBar!.Node;
        Assert.Equal("LV.3", bar.FindDeep("levelText")!.Get<WorldText>()!.Text);
        var experience = bar.FindDeep("expBar")!.Get<SceneBar>()!;
        Assert.Equal(Color.Red, experience.fill.Color);
        Assert.Equal(0.4f, experience.fill.Size.X / experience.width, 0.1f);
    }

    [Fact]
    public void A_motion_that_has_no_name_is_reported()
    {
        Give("角色Buff结束播放动画", "", new(), foe);
        Assert.Equal(2, TakeErrors().Length);
    }

    [Fact]
    public void A_special_effect_can_give_the_buff_of_the_main_skill()
    {
        // This effect waits for death, so a hurt of 1 cannot set it off. The buff must come
        // through the second effect, whose 0 the script replaces with the Other named here.
        var row = new SkillSpecialEffectData
        {
            ID = Own,
            EffectTriggerEvent = EffectTriggerEvent.SelfDie,
            EffectTargetType = EffectTargetType.Self,
            AddEffectType = AddEffectType.AddBuff,
            AddEffectPara = [Other],
        };
        Define(row, new SkillSpecialEffectData
        {
            ID = Other,
            EffectTriggerEvent = EffectTriggerEvent.GetHurt,
            EffectTargetType = EffectTargetType.Self,
            AddEffectType = AddEffectType.AddBuff,
            AddEffectPara = [0],
            Scripts = "设置BuffID跟随主动技能",
        });
        Define(new TrunkSkillData { ID = Own, TrunkSkillType = TrunkSkillType.Active, SkillSpecialEffectID = [Own] });
        var hermit = Spawn(Hermit, 60);
        // The skills it was spawned with go first, which leaves Own as the main skill.
        hermit.skillManager.Clear();
        hermit.skillManager.CreateSkills([Own]);
        hermit.skillManager.AddSkillEffect(Other);

        Hurt(hermit, 1);

        Assert.Equal(1, StacksOf(hermit, Other));
    }

    private static int StacksOf(BaseUnit unit, int buff) => unit.buffManager.GetBuffByID(buff)?.OverlayNumber ?? 0;

    /// <summary>
    /// Overwrites the ID and script fields of the row and defines it anew under Own, so a second
    /// call in one test replaces the first row. It has to be defined before the buff is added by
    /// ID.
    /// </summary>
    private static IBuff Give(string script, string parameters, BuffData row, BaseUnit holder)
    {
        (row.ID, row.Scripts, row.ScriptParams) = (Own, script, parameters);
        row.BuffState = row.BuffState == 0 ? (int)UnitStates.None : row.BuffState;
        Define(row);
        return holder.buffManager.Add(row.ID, Pilot.Entity, new SourceData())!;
    }
}
