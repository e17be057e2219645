/*
 * Casts skills made of damage nodes in a live battle and checks who is hit and for how much. The
 * constructor starts an empty battle and puts one foe 70 units to the pilot's right. Each test
 * lends a unit a skill holding the node in question, casts it, waits for the cast to end where it
 * takes time, and then reads lost life or what its listeners collected. Listeners have to be added
 * before the cast, or they miss the hits.
 */
namespace Tideward.Tests.Battles;

public sealed class DamageNodeTests : BattleTest
{
    private readonly MonsterUnit foe;

    public DamageNodeTests()
    {
        StartEmpty(Mio);
        foe = Spawn(Reefer, Pilot.Position.X + 70, 0);
    }

    /// <summary>
    /// Four hits are made per run. With three planned, each takes a third and the fourth gets 0, as
    /// the power is used up. Weights 1, 1, 2 become 1/4, 1/4, 2/4 and count as three hits although
    /// attackTimes is 1. With neither given, each hit has full power.
    /// </summary>
    [Theory]
    [InlineData(3, new float[0], new[] { 1 / 3f, 1 / 3f, 1 / 3f, 0 })]
    [InlineData(1, new float[] { 1, 1, 2 }, new[] { 0.25f, 0.25f, 0.5f, 0 })]
    [InlineData(0, new float[0], new float[] { 1, 1, 1, 1 })]
    public void Each_run_shares_the_skills_power_among_its_hits_anew(int hits, float[] weights, float[] shares)
    {
        var dealt = new List<float>();
        Pilot.propertys.AddProperty("附加命中几率", 100);
        foe.eventDispatcher.AddListener(
            UnitEvent.TO_GET_HURT, hit => dealt.Add(hit.hurtData!.DamageData.powerData!.powerRatio));
        var skill = Lend(
            Pilot,
            new Repeater { count = 4, childActions = [new CreateDamage { targetType = BattleTargetType.EnemySide }] },
            new() { attackData = new() { attackTimes = hits, powerList = [.. weights] } });

        // The same skill is cast twice, so a share counter kept from the first run would show up
        // as wrong numbers in the second half.
        for (var run = 0; run < 2; run++)
        {
            skill.Cast();
            Until(() => !skill.IsCasting);
        }

        Assert.Equal([.. shares, .. shares], dealt);
    }

    [Fact]
    public void A_blow_knows_how_many_it_hits_and_who_turned_its_back()
    {
        var other = Spawn(Reefer, foe.Position.X + 8, 0);
        // The pilot stands to the left of both, so the foe looking left faces her and the other
        // one, looking right, shows its back.
        foe.faceDirectionManager.SetFaceDirection(FaceDirectionType.Left, true);
        other.faceDirectionManager.SetFaceDirection(FaceDirectionType.Right, true);
        var known = new List<(int, bool)>();
        Pilot.eventDispatcher.AddListener(
            UnitEvent.TO_HURT_ENEMY,
            hit => known.Add((hit.hurtData!.DamageEffect.hittedUnitsNum, hit.hurtData.DamageEffect.isBackAttack)));

        const int Mark = 9001;
        Define(new BuffData { ID = Mark, BuffState = (int)UnitStates.None });
        Lend(Pilot, new DamageEnemysAround { range = 12, positionType = BattleTargetType.EnemySide, buffID = Mark }).Cast();

        // Sorting puts false before true, so the order in which the two are struck does not
        // matter.
        Assert.Equal([(2, false), (2, true)], known.Order());
        Assert.True(foe.buffManager.HoldsAny([Mark]) && other.buffManager.HoldsAny([Mark]));
    }

    [Fact]
    public void A_rush_hits_each_enemy_in_its_way_once_and_as_it_comes_by()
    {
        var near = Spawn(Reefer, Pilot.Position.X + 20, 0);
        Toughen(near);
        Toughen(foe);
        Pilot.propertys.AddProperty("附加命中几率", 100);
        var hits = new List<(BaseUnit, float)>();
        foreach (var victim in (BaseUnit[])[near, foe])
            victim.eventDispatcher.AddListener(UnitEvent.GET_HURT, _ => hits.Add((victim, Battle.Time)));
        var begin = Battle.Time;

        var skill = Lend(Pilot, new DamageEnemysInRange { rushTime = 1 }, new() { rangeData = new() { rangeX = 80, rangeZ = 4 } });
        skill.Cast();
        Until(() => !skill.IsCasting);

        // The rush covers 80 units in 1 second. At an even pace it passes 20 units after 0.25 s
        // and 70 units after about 0.88 s, which the two windows allow for.
        Assert.Equal([near, foe], hits.Select(hit => hit.Item1));
        Assert.InRange(hits[0].Item2 - begin, 0.1f, 0.3f);
        Assert.InRange(hits[1].Item2 - begin, 0.7f, 0.95f);
    }

    [Fact]
    public void A_splash_passes_a_share_of_the_hit_to_those_around()
    {
        var (near, far) = (Spawn(Hermit, foe.Position.X + 8, 0), Spawn(Hermit, foe.Position.X - 30, 0));
        var skill = Lend(Pilot, new SplashDamage { range = 12 });
        // The splash takes its centre and its amount from the trigger, so both must be set before
        // the cast.
        var hit = skill.ActionSkill!.Info.TriggerInfo!;
        (hit.beatedUnit, hit.damage) = (foe.Entity, 101);

        skill.Cast();

        Assert.Equal([30, 30, 0], [Lost(foe), Lost(near), Lost(far)]);
    }

    [Fact]
    public void A_hit_that_is_sent_back_is_not_sent_back_again()
    {
        Lend(Pilot, new UnitDamageRebound { ratio = 0.5f }).Cast();
        Lend(foe, new UnitDamageRebound { ratio = 0.5f }).Cast();

        // The foe sends 50 of the 100 back. If the pilot's own rebound answered that, the foe
        // would lose 25 more and end at 125.
        Hurt(foe, 100);

        Assert.Equal((100, 50), (Lost(foe), Lost(Pilot)));
    }

    [Fact]
    public void A_changed_number_is_not_a_changed_hit()
    {
        var shown = 0;
        Lend(Pilot, new UnitChangeDamageNumber { ratio = 0.5f }).Cast();
        Pilot.eventDispatcher.AddListener(UnitEvent.SHOW_DAMAGE_NUMBER, number => shown = number.hurtValue);

        Hurt(foe, 99);

        // Half of 99 is 49.5, shown as 49, while the life lost stays 99.
        Assert.Equal((49, 99), (shown, Lost(foe)));
    }

    [Fact]
    public void Random_targets_are_each_struck_once()
    {
        BaseUnit[] foes = [foe, Spawn(Hermit, 60, 15), Spawn(Hermit, 60, -15)];
        var blow = new CreateDamage
        {
            targetType = BattleTargetType.SelectedTarget,
            damageData = new() { directDamage = true },
            powerData = new() { powerType = PowerDataType.FixedValue, extraAttack = 10 },
        };
        var skill = Lend(Pilot, new RandomTargetsRepeator { targetNum = 2, childActions = [blow] });

        skill.Cast();
        Until(() => !skill.IsCasting);

        // Two of three foes must be hurt. Drawing the same one twice would leave two untouched;
        // sorting hides which were drawn.
        Assert.Equal([false, true, true], foes.Select(struck => Lost(struck) > 0).Order());
    }
}
