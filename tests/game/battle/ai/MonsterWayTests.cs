/*
 * Sets monsters against one pilot, waits for a telling moment such as marked ground, a shield or
 * the end of a skill, and then reads damage, life or state flags. The constructor starts the
 * battle, and xunit builds a new instance for each case, so each begins with a fresh start. Meet
 * brings in a thinking monster in line with the pilot, while a plain Spawn without thinks leaves
 * it to the test what happens. Shoot measures a typical hit and gives the life back, so readings
 * taken at different moments can be compared.
 */
namespace Tideward.Tests.Battles;

/// <summary>What sets each monster apart, and the answer that a player has to it.</summary>
public sealed class MonsterWayTests : BattleTest
{
    private const int Kite = 2003, Jelly = 2004, Squid = 2005, Skipper = 2006, Pumptoad = 2007;
    private const int Urchin = 2008, Puffer = 2009, Tyre = 2011, Forklift = 2012, Whelk = 2013;
    private const int Spider = 2222, Barnacle = 2223, Tree = 2321, Manhole = 2421, DriedShark = 2522, SteamerClam = 2623;
    private const int Copier = 2730;
    private const int Lightcrab = 2101, Gantry = 2111, Angler = 2117;

    public MonsterWayTests() => StartEmpty(Mio);

    /// <summary>
    /// Counts the marks of all enemies together, so it speaks for one monster only while no other
    /// is marking the ground.
    /// </summary>
    private static bool IsGroundMarked => Level.enemySkillAreas.Count > 0;

    [Theory]
    [InlineData(Kite)]
    [InlineData(Squid)]
    [InlineData(Skipper)]
    [InlineData(Reefer)]
    [InlineData(Forklift)]
    [InlineData(Whelk)]
    [InlineData(Lightcrab)]
    [InlineData(Gantry)]
    public void It_marks_the_ground_and_afterwards_lies_open_for_a_while(int monsterID)
    {
        // The pilot stands on the marked ground all the while and must outlast the blow, so that
        // the monster gets to its open phase.
        Pilot.stateManager.AddStateFlag(UnitStates.DamageImmune, this);
        var monster = Meet(monsterID);
        // The usual damage must be taken while the monster is not open, or the ratio below would
        // compare two open readings.
        Until(() => IsGroundMarked && !IsOpen(monster), seconds: 20);
        var usual = Shoot(monster);

        Until(() => IsOpen(monster), seconds: 20);
        // Where a usual shot takes 100, one at the open monster must take 120 to 160.
        Assert.InRange(Shoot(monster) / usual, 1.2, 1.6);
        Until(() => !IsOpen(monster), seconds: 3.5f);
    }

    [Theory]
    [InlineData(Kite)]
    [InlineData(Squid)]
    [InlineData(Skipper)]
    [InlineData(Pumptoad)]
    [InlineData(Reefer)]
    [InlineData(Forklift)]
    [InlineData(Gantry)]
    public void Whoever_walks_off_the_marked_ground_is_spared(int monsterID)
    {
        var monster = Meet(monsterID);
        Until(() => IsGroundMarked, seconds: 20);
        // She sets off only 0.4 seconds after the mark appears, which leaves the player some time
        // to react.
        Seconds(0.4f);
        var life = Pilot.HPData.HP;
        // The way leads 15 in depth with X unchanged, so she leaves the mark sideways.
        Pilot.moveManager.MoveTo(Pilot.Position + new Vector3(0, 0, 15), true, 0);
        // Her life is compared only when the first skill is over, so a late part of the blow would
        // still be noticed.
        Until(() => !monster.skillManager.IsSkillCasting(0));
        Assert.Equal(life, Pilot.HPData.HP);
    }

    [Fact]
    public void The_angler_bites_once_for_each_mark()
    {
        var bites = 0;
        // She is kept from dying but not from damage, because the bites are counted through the
        // event that reports a hurt.
        Pilot.stateManager.AddStateFlag(UnitStates.DeathImmune, this);
        Pilot.eventDispatcher.AddListener(UnitEvent.GET_HURT, _ => bites++);
        var angler = Meet(Angler);
        // The two waits enclose exactly one cast, from its beginning to its end, and the count is
        // read right after it.
        Until(() => angler.skillManager.IsSkillCasting(0), seconds: 5);
        Until(() => !angler.skillManager.IsSkillCasting(0), seconds: 8);
        Assert.Equal(1, bites);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(-1, true)]
    public void The_hermits_crate_stops_shots_only_from_the_front(int side, bool isHurt)
    {
        var hermit = Meet(Hermit, distance: 14);
        // At half its life the hermit takes up the crate, which shows as a shield value above 0.
        hermit.HPData.SetCurrentHP(hermit.HPData.HP / 2);
        Until(() => hermit.HPData.shieldValue > 0);
        // Life and shield are read once the crate is up, so what was lost before does not count as
        // a hit.
        var life = hermit.HPData.HP;
        var crate = hermit.HPData.shieldValue;

        // Side 1 puts the pilot 14 before the hermit, on the side where they met, and side -1 puts
        // her 14 behind it.
        Pilot.moveManager.MoveToPositionImmediately(hermit.Position - new Vector3(14 * side, 0, 0));
        Pilot.faceDirectionManager.SetDirection(hermit.Position.X, true);
        InputFeed.Press(Key.J);
        // The first hit ends the wait, whether the crate or the hermit took it, and the next line
        // tells which.
        Until(() => hermit.HPData.HP < life || hermit.HPData.shieldValue < crate, seconds: 2);
        Assert.Equal(isHurt, hermit.HPData.HP < life);
    }

    [Fact]
    public void The_vendors_change_fills_the_gauge()
    {
        var (vendor, hermit) = (Spawn(Vendor), Spawn(Hermit));
        // The hermit gives the gain of an ordinary hit. Both are hurt by 1, so the surplus of more
        // than 3 comes from who is hit and not from how hard.
        Assert.True(PowerFromHitting(vendor) > PowerFromHitting(hermit) + 3);

        static float PowerFromHitting(BaseUnit monster)
        {
            var before = Pilot.skillManager.ActiveSkill!.Power;
            Hurt(monster, 1);
            return Pilot.skillManager.ActiveSkill.Power - before;
        }
    }

    [Theory]
    [InlineData(Jelly)]
    [InlineData(Reefer)]
    public void Its_touch_slows_a_pilot_until_it_wears_off(int monsterID)
    {
        var own = Pilot.propertys.battleProperty;
        var usual = own.MoveSpeedRatio;
        var monster = Meet(monsterID);
        Until(() => own.MoveSpeedRatio < usual - 0.25f, seconds: 15);
        // Its death ends any new touches. Otherwise the slowness could be renewed before it wears
        // off.
        monster.Die(null, forced: true);
        Until(() => own.MoveSpeedRatio == usual, seconds: 5);
    }

    [Fact]
    public void The_squid_cannot_be_hit_until_its_sign_lights_up()
    {
        var squid = Meet(Squid);
        Seconds(1);
        Assert.Equal(0, Shoot(squid));
        Until(() => IsGroundMarked);
        // The sign needs a moment after the ground is marked, so the second shot waits 0.6
        // seconds.
        Seconds(0.6f);
        Assert.True(Shoot(squid) > 0);
    }

    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(0.25f, true)]
    public void A_swollen_pumptoad_chokes_on_a_hard_hit(float share, bool chokes)
    {
        var toad = Meet(Pumptoad);
        Until(() => IsGroundMarked);
        Hurt(toad, (int)(toad.HPData.MaxHP * share));
        // Read after the hard hit, so that any further loss is what the toad does to itself by
        // choking.
        var life = toad.HPData.HP;
        Seconds(3);
        Assert.Equal(chokes, toad.HPData.HP < life);
        // The two results go together: a toad that chokes spares the pilot, and one that does not
        // hurts her.
        Assert.Equal(chokes, Pilot.HPData.HpRatio == 1);
    }

    [Theory]
    [InlineData(0.1f, false)]
    [InlineData(0.3f, true)]
    public void A_hard_hit_cuts_the_spiders_cable(float share, bool falls)
    {
        var spider = Meet(Spider);
        Until(() => IsGroundMarked);
        Seconds(0.2f);
        Hurt(spider, (int)(spider.HPData.MaxHP * share));
        // With the 0.2 seconds before the hit this makes 2 seconds from the mark, by which time
        // the blow has fallen or failed.
        Seconds(1.8f);
        Assert.Equal(falls, Pilot.HPData.HpRatio == 1);
        // The spider lies open in both cases; cutting the cable only decides whether the pilot is
        // hurt.
        Assert.True(IsOpen(spider));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(-1, true)]
    public void A_slap_on_the_back_jams_the_vendor(int side, bool jams)
    {
        var vendor = Spawn(Vendor, 30);
        // Side 1 is before the vendor and side -1 behind its back. It does not think, so it will
        // not turn round to her.
        Pilot.moveManager.MoveToPositionImmediately(vendor.Position - new Vector3(14 * side, 0, 0));
        Pilot.faceDirectionManager.SetDirection(vendor.Position.X, true);
        InputFeed.Press(Key.J);
        Until(() => vendor.HPData.HpRatio < 1, seconds: 2);
        Seconds(0.1f);
        Assert.Equal(jams, vendor.stateManager[UnitStates.Stun]);
    }

    [Fact]
    public void A_jelly_with_a_broken_lamp_has_less_power()
    {
        var jelly = Spawn(Jelly);
        var usual = jelly.propertys.GetProperty("攻击加成");
        // Two thirds of the life go in a single hit, enough to break the lamp but not to kill the
        // jelly.
        Hurt(jelly, jelly.HPData.MaxHP * 2 / 3);
        Seconds(0.1f);
        Assert.Equal(usual - 0.5f, jelly.propertys.GetProperty("攻击加成"), 2);
    }

    [Fact]
    public void A_shot_urchin_bursts_on_its_neighbours()
    {
        var urchin = Spawn(Urchin, x: 30);
        // One neighbour stands 7 from the urchin and the other 25, so the burst must reach the
        // first and miss the second.
        var near = Spawn(Reefer, x: 37);
        var far = Spawn(Reefer, x: 55);
        Hurt(urchin, urchin.HPData.HP);
        Seconds(2);
        Assert.True(near.HPData.HpRatio < 0.97f);
        Assert.Equal(1, far.HPData.HpRatio);
    }

    [Fact]
    public void The_puffer_is_hard_on_red_and_soft_on_green()
    {
        var puffer = Meet(Puffer);
        Seconds(1);
        // Shoot lets no simulated time pass, so the three readings fall at about 1, 6 and 9
        // seconds: on red, on green, and on red again.
        var onRed = Shoot(puffer);
        Seconds(5);
        Assert.True(Shoot(puffer) > 2 * onRed);
        Seconds(3);
        Assert.InRange(Shoot(puffer) / onRed, 0.8, 1.2);
    }

    [Theory]
    [InlineData(Barnacle)]
    [InlineData(Tree)]
    [InlineData(Manhole)]
    [InlineData(SteamerClam)]
    public void Little_gets_through_what_is_shut(int monsterID)
    {
        Pilot.stateManager.AddStateFlag(UnitStates.DamageImmune, this);
        var shell = Meet(monsterID);
        Until(() => IsShut(shell), seconds: 20);
        var shut = Shoot(shell);
        Until(() => !IsShut(shell), seconds: 20);
        // Where an open shell loses 100, a shut one must lose between 20 and 70: the shell dampens
        // shots but does not stop them.
        Assert.InRange(shut / Shoot(shell), 0.2, 0.7);

        // Shut means that more than half of the damage is taken off, open that the same property
        // is below 0. In between a monster is neither.
        static bool IsShut(BaseUnit monster) => monster.propertys.GetProperty("减伤加成") > 0.5f;
    }

    [Fact]
    public void Fire_opens_the_arms_of_a_tree_and_rain_stops_a_dried_shark()
    {
        const int Burning = 1190301, Hugged = 232101, Wet = 1300113;
        var (tree, shark) = (Spawn(Tree), Spawn(DriedShark, 30));
        // The hug lies on the pilot but names the tree as its source, so setting fire to the tree
        // must clear a buff on another unit.
        Pilot.buffManager.Add(Hugged, tree.Entity);
        tree.buffManager.Add(Burning, Pilot.Entity);
        shark.buffManager.Add(Wet, Pilot.Entity);
        Seconds(0.2f);
        Assert.True(IsOpen(tree));
        Assert.Null(Pilot.buffManager.GetBuffByID(Hugged));
        Assert.False(shark.stateManager[UnitStates.CanMove]);
    }

    [Theory]
    [InlineData(false, 273002)]
    [InlineData(true, 273003)]
    public void The_copier_prints_whom_it_scans_but_a_wall_jams_it(bool findsWall, int answer)
    {
        const int Wall = 4002;
        Pilot.stateManager.AddStateFlag(UnitStates.DeathImmune, this);
        if (findsWall)
            Spawn(Wall, Pilot.Position.X + 6, Pilot.Position.Z, camp: Camp.Player);
        var copier = Meet(Copier);
        Until(() => copier.skillManager.GetSkillByID(answer)!.IsCasting, seconds: 20);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_dish_is_for_whoever_gets_to_it_first(bool isEaten)
    {
        const int Cook = 2116, Dish = 2625;
        var cook = Spawn(Cook, 60);
        var dish = Spawn(Dish, thinks: true);
        // Both begin at half their life, so that whoever gets the dish shows it by rising above
        // one half.
        foreach (var unit in new BaseUnit[] { Pilot, cook })
            unit.HPData.SetCurrentHP(unit.HPData.MaxHP / 2);
        if (isEaten)
            Hurt(dish, dish.HPData.MaxHP);
        Until(() => dish.isDead, seconds: 12);
        Seconds(0.2f);
        // If the dish is shot down, the pilot gains, the cook does not and lies open. If it is
        // left alone, all three are the other way round.
        Assert.Equal((isEaten, !isEaten, isEaten), (Pilot.HPData.HpRatio > 0.55f, cook.HPData.HpRatio > 0.505f, IsOpen(cook)));
    }

    [Fact]
    public void Of_three_anglers_only_the_original_casts_no_reflection()
    {
        Pilot.stateManager.AddStateFlag(UnitStates.DamageImmune, this);
        var original = Meet(Angler);
        // One point less than half, 499 of 1000 for example, so that a threshold at half is surely
        // crossed.
        original.HPData.SetCurrentHP(original.HPData.HP / 2 - 1);
        Until(() => Battle.instance.unitManager.enemys.Count == 6, seconds: 12);
        Seconds(0.5f);
        // Holds for every enemy on the field at once: the original has no reflection, and each of
        // the others has one.
        Assert.All(Battle.instance.unitManager.enemys, fish => Assert.Equal(fish != original, IsReflected(fish)));

        // Without its buffs the original is reflected like the rest, so the missing reflection
        // hangs on a buff and not on the unit.
        original.buffManager.Clear();
        Seconds(0.1f);
        Assert.True(IsReflected(original));

        // A single movie in the unmirrored layer is enough to make the whole unit count as not
        // reflected.
        static bool IsReflected(BaseUnit fish) =>
            fish.equipManager.movies.All(movie => movie.Node.Layer != ReflectCamera.UnmirroredLayer);
    }

    [Fact]
    public void The_tyre_is_dizzy_after_its_bite()
    {
        var tyre = Meet(Tyre);
        Until(() => Pilot.HPData.HpRatio < 1, seconds: 15);
        Until(() => tyre.stateManager[UnitStates.Stun] && IsOpen(tyre), seconds: 2);
    }

    [Fact]
    public void The_whelk_hauls_a_pilot_up_to_itself()
    {
        var whelk = Meet(Whelk, distance: 28);
        // The whelk's first place is kept, so the distance shrinks from 28 to under 10 only if the
        // pilot is moved, not if the whelk walks up to her.
        var post = whelk.Position;
        Until(() => Vector3.Distance(Pilot.Position, post) < 10, seconds: 6);
    }

    /// <summary>
    /// A negative reduction adds to the damage, which is why an open monster loses more from the
    /// same shot.
    /// </summary>
    private static bool IsOpen(BaseUnit monster) => monster.propertys.GetProperty("减伤加成") < 0;

    /// <summary>The life that a typical shot takes. It is given back.</summary>
    private static double Shoot(BaseUnit monster)
    {
        var life = monster.HPData.HP;
        // An odd number of shots leaves one in the middle, with ten on either side.
        var taken = new int[21];
        // The loop variable is a reference into the array, so assigning to loss fills the element
        // itself.
        foreach (ref var loss in taken.AsSpan())
        {
            var hit = new DamageEffect.DamageEffectData { triggerHurtEvent = false, sourceUnit = Pilot, sourceData = new() };
            hit.SetPower(Pilot.propertys, new InjuryData { powers = [0.9f] });
            DamageEffect.Deal(hit, monster);
            loss = life - monster.HPData.HP;
            // The life is restored after each hit, so all 21 shots meet the monster in the same
            // condition and none of them adds up to a kill.
            monster.HPData.SetCurrentHP(life);
        }

        // Takes the median, so a few critical hits or misses among the 21 do not shift the result.
        // It is returned as a double, so callers can divide two readings without losing the
        // fraction.
        return taken.Order().ElementAt(taken.Length / 2);
    }

    /// <summary>
    /// Uses the pilot's own depth, so the two face each other along the field and shots straight
    /// ahead can hit.
    /// </summary>
    private MonsterUnit Meet(int monsterID, float distance = 24) =>
        Spawn(monsterID, Pilot.Position.X + distance, Pilot.Position.Z, thinks: true);
}
