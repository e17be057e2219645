/*
 * Sets up one battle scene in the constructor and asks trigger conditions about it. The scene is
 * described in the trigger info of one shared creation object; Asks builds a condition from that
 * object, a kind and its numbers, and reads the answer at once. xUnit makes a new instance for
 * each test, so a test may alter the info or the pilot without disturbing the others. Grouped
 * conditions and cool-downs are built directly instead.
 */
namespace Tideward.Tests.Battles;

/// <summary>Each condition is asked about one scene: Mio has hit a wounded hermit with three marks from behind.</summary>
public sealed class ConditionTests : BattleTest
{
    /// <summary>
    /// Other is never defined or given to anybody, so it serves as the id that must not be found.
    /// </summary>
    private const int Mark = 9001, Other = 9002, Effect = 77;
    /// <summary>
    /// Codes for the comparison a condition makes. With three units hit, AtLeast 3 holds and Above
    /// 3 does not.
    /// </summary>
    private const int Below = 0, Equal = 1, Above = 2, AtLeast = 4;

    /// <summary>
    /// The skill id matters only for the error message, which quotes it.
    /// </summary>
    private readonly TriggerCreation creation = new() { skillID = 5 };
    private readonly MonsterUnit foe;

    public ConditionTests()
    {
        StartEmpty(Mio, Sable);
        foe = Spawn(Hermit, Pilot.Position.X + 70);
        // Half the hull is left, which lies below the 0.6 that the hull cases ask about.
        Hurt(foe, foe.HPData.MaxHP / 2);
        Define(new BuffData
        {
            ID = Mark,
            BuffState = (int)UnitStates.None,
            BuffEffectType = BuffEffectType.Harmful,
            SameBuffType = SameBuffType.Stack,
            OverlayLimit = 3,
        });
        // Three additions fill the stack exactly to its limit of 3, and the info keeps what the
        // last one returned.
        for (var stack = 0; stack < 3; stack++)
            Info.buff = foe.buffManager.Add(Mark, Pilot.Entity);
        Info.caster = Info.triggerUnit = Pilot.Entity;
        Info.beatedUnit = foe.Entity;
        // These values answer the cases on source effect (77), bullet index (2), facing (true,
        // asked as 1) and number of units hit (3).
        Info.lastHit = new(new SourceData { skillSpecialEffectID = Effect }, 2, true, 3);
    }

    private TriggerInfo Info => creation.triggerInfo;

    [Fact]
    public void Every_kind_tells_what_holds_from_what_does_not()
    {
        // Camp and head count are taken from the squad itself, so the expected answers follow the
        // pilot data.
        var camp = (int)Pilot.girlCreation.girlData.GirlCamp;
        var countrywomen = Units.players.Count(pilot => (int)pilot.girlCreation.girlData.GirlCamp == camp);
        // The full list of worn types must hold, and the same list without its first entry must
        // fail.
        var worn = Pilot.girlCreation.GetWidgetDatas().Select(row => (double)row.EquipSubType).ToArray();
        (EffectImpactCondition Kind, double[]? Holds, double[]? Fails)[] cases =
        [
            (EffectImpactCondition.TargetHp, [Below, 0.6], [Above, 0.6]),
            (EffectImpactCondition.SelfHp, [Above, 0.6], [Below, 0.6]),
            (EffectImpactCondition.AllyCount, [Equal, 2], [Above, 2]),
            (EffectImpactCondition.EnemyCount, [Equal, 1], [Above, 1]),
            (EffectImpactCondition.UnderControl, null, []),
            (EffectImpactCondition.UnderDebuff, [], null),
            (EffectImpactCondition.BulletIndex, [2], [0]),
            (EffectImpactCondition.Facing, [1], [0]),
            (EffectImpactCondition.HitUnitCount, [AtLeast, 3], [Above, 3]),
            (EffectImpactCondition.BuffStacks, [1, Mark, AtLeast, 0], [0, Mark, AtLeast, 0]),
            (EffectImpactCondition.ContinuousAttackTime, null, [0]),
            (EffectImpactCondition.TriggerBuffID, [Other, Mark], [Other]),
            (EffectImpactCondition.TargetHasBuff, [Other, Mark], [Other]),
            (EffectImpactCondition.SelfHasBuff, null, [Mark]),
            (EffectImpactCondition.SummonCount, [Equal, 0], [Above, 0]),
            (EffectImpactCondition.CasterID, [Pilot.GirlID], [Hermit]),
            (EffectImpactCondition.WearsEquipSubType, worn, worn[1..]),
            (EffectImpactCondition.BuffStacksMultiple, [Mark, 3], [Mark, 2]),
            (EffectImpactCondition.TargetHasShield, null, []),
            (EffectImpactCondition.StageID, [FirstStage], [BossStage]),
            (EffectImpactCondition.PilotOnStage, [13], [15]),
            (EffectImpactCondition.TriggerPilotID, [Pilot.GirlID], [13, Pilot.GirlID]),
            (EffectImpactCondition.TargetMonsterType, [(int)foe.monsterData.MonsterType], [(int)MonsterType.BOSS]),
            (EffectImpactCondition.DamageSourceSkill, [Effect], [Other]),
            (EffectImpactCondition.TargetPilotCamp, null, [camp]),
            (EffectImpactCondition.CampPilotsAlive, [camp, Equal, countrywomen], [camp, Above, countrywomen]),
            (EffectImpactCondition.BuffExists, [1, 0, Mark], [1, 1, Mark]),
            (EffectImpactCondition.BuffExists, [0, 1, Mark], [0, 0, Mark]),
        ];

        // Null means that this side is not asked, whereas an empty array is asked without numbers.
        // UnderControl, for example, is only checked for failing.
        Assert.All(cases, row => Assert.True(row.Holds is null || Asks(row.Kind, row.Holds)));
        Assert.All(cases, row => Assert.False(row.Fails is not null && Asks(row.Kind, row.Fails)));

        // With the unhurt pilot as target, the camp condition that failed for the monster holds,
        // and her hull ratio equals 1.
        Info.targetUnit = Pilot.Entity;
        Assert.True(Asks(EffectImpactCondition.TargetPilotCamp, camp) && Asks(EffectImpactCondition.TargetHp, Equal, 1));
        Assert.Equal(Pilot.girlCreation.isActived, Asks(EffectImpactCondition.ArmorActive));
    }

    /// <summary>
    /// Harmful and control buffs count as harm, but only when the giver is not the one who bears
    /// them.
    /// </summary>
    [Theory]
    [InlineData(BuffEffectType.Beneficial, false)]
    [InlineData(BuffEffectType.Harmful, true)]
    [InlineData(BuffEffectType.Control, true)]
    public void Harm_comes_from_somebody_else(BuffEffectType kind, bool isHarm)
    {
        const int Given = 9003;
        Define(new BuffData { ID = Given, BuffState = (int)UnitStates.None, BuffEffectType = kind });
        // The answer is read while the buff is on, and the buff is then removed so that the next
        // giver starts afresh.
        bool From(BaseUnit giver)
        {
            Info.buff = Pilot.buffManager.Add(Given, giver.Entity);
            var answer = Asks(EffectImpactCondition.HarmOfOthers);
            Pilot.buffManager.RemoveBuffByID(Given);
            return answer;
        }

        Assert.Equal(isHarm, From(Units.players[1]));
        Assert.False(From(Pilot));
    }

    [Fact]
    public void Too_few_parameters_name_the_skill()
    {
        // BuffStacks takes four numbers and gets three; the message states both counts and skill 5
        // from the creation object.
        var fault = Assert.Throws<ArgumentException>(() => Asks(EffectImpactCondition.BuffStacks, 0, 5, 4));
        Assert.Equal("技能:5 触发条件参数数量不正确,应为4个。参数个数：3", fault.Message);
    }

    [Fact]
    public void Conditions_that_are_built_in_code_can_be_grouped()
    {
        // All three hold at first: the info's buff is harmful, nothing bars casting, and the
        // weapon type is read from the pilot's own weapon.
        var all = new AndCondition();
        all.Add(new IsNegativeBuffCondition(Info));
        all.Add(new SkillableCondition(Pilot.stateManager));
        all.Add(new SkillConditionWeaponSubType(Pilot.Entity, Pilot.equipManager.weapon!.equipInfo.subType));
        var any = new OrCondition();
        // A probability of 0 cannot hold, so the outer group depends on the inner one alone.
        any.Add(new ProbabilityCondition(0));
        any.Add(all);
        Assert.True(any.IsTrue);

        // Adding this flag makes the skill condition false, which brings down the inner group and
        // with it the outer one.
        Pilot.stateManager.AddStateFlag(UnitStates.CanCastSkill, this);
        Assert.False(any.IsTrue);
    }

    [Fact]
    public void A_cool_down_can_be_skipped_once_and_be_cut_short()
    {
        // The first Reset is swallowed and leaves the condition ready; the second starts the two
        // seconds. Cutting 0.5 from them gives 0.5 / 2 = 0.25, so the ratio is the share already
        // done.
        var coolDown = new CDCondition(2, Pilot.BattleTime) { IgnoreOnce = true };
        coolDown.Reset();
        Assert.True(coolDown.IsTrue);

        coolDown.Reset();
        coolDown.ReduceCD(0.5f);
        Assert.Equal((false, 0.25f), (coolDown.IsTrue, coolDown.CDRatio));
    }

    [Fact]
    public void A_timer_says_once_that_it_has_cooled()
    {
        var (timer, cooled) = (Pilot.Node.Add<CoolDownManager>(), 0);
        timer.OnCooledDown += _ => cooled++;
        timer.InitData(1);
        timer.StartCoolDownTimer();
        Seconds(0.5f);
        Assert.Equal(0.5f, timer.coolDownPercent, 0.05f);

        // The clock runs well past the one second, so a timer that reported on every frame after
        // its end would count more than one.
        Seconds(2);
        Assert.Equal((true, 1), (timer.enableToCast, cooled));
    }

    /// <summary>
    /// Builds a new condition for each question, so changes made to Info in between are taken into
    /// account.
    /// </summary>
    private bool Asks(EffectImpactCondition kind, params double[] numbers) =>
        TriggerCondition.Create(creation, kind, numbers)!.IsTrue;
}
