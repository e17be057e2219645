/*
 * Plays out single promises of the pilots' skills in small staged battles. A test starts an empty
 * field with the pilots it needs, spawns foes, adds buffs or skills by ID and brings on the event
 * that matters: a hit through Hurt, a cast through CastAt or CastAlone, a new wave through
 * NextWave. It steps the game with Seconds or Until and compares HP, shields, states or positions;
 * where it ends in Until, it rests on that failing once the time is up. The long fight instead
 * runs whole crews through 18 waves and crosses off effects as they trigger.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>What the texts of the pilots' skills promise, where more than one row has to keep it.</summary>
public sealed class PilotKitTests : BattleTest
{
    /// <summary>She runs past whoever she attacks.</summary>
    [Theory]
    [InlineData(240101, 6)]
    [InlineData(2240101, 12)]
    public void The_wave_gives_its_whole_sum_to_whoever_it_meets(int form, float sum)
    {
        // Hides the inherited Tamsin, which Each_wave_mends_Tamsin_a_little hands straight to
        // StartEmpty. This number goes through Understudies.Send.
        const int Tamsin = 24;
        StartEmpty(Understudies.Send(Tamsin));
        var field = Pilot.Position;
        Pilot.skillManager.Clear();
        Pilot.skillManager.CreateSkills([form]);
        foreach (var side in new[] { 1, -1 })
        {
            // From right before her to far off, on both sides. One foe at a time, so that the
            // whole sum has to land on it.
            foreach (var (monster, ahead) in new[] { (Hermit, 3), (Hermit, 7), (Boss, 9), (Hermit, 15), (Boss, 24), (Hermit, 24) })
            {
                Pilot.moveManager.Position = field;
                Pilot.faceDirectionManager.SetDirection(field.X + side, true);
                var foe = Toughen(Spawn(monster, field.X + side * ahead, field.Z));
                // The cast waits until no boss warning is on the screen.
                Until(() => !Hud.bossWarning);
                var taken = 0f;
                // Adds up the power of the hits, not the HP lost, because sum is given in power.
                foe.eventDispatcher.AddListener(UnitEvent.GET_HURT, hit =>
                    taken += hit.hurtData!.SourceData?.skillID == form ? hit.hurtData.DamageData.powerData!.CurrentPower : 0);
                var skill = Pilot.skillManager.ActiveSkill!;
                skill.CoolDownImmediately();
                Pilot.aiManager.target = foe;
                Pilot.skillManager.CastSkill(0);
                Until(() => taken > 0, seconds: 5);
                Until(() => !skill.IsCasting);
                // Leaves time for late hits, so that a sum that is too high shows as well as one
                // that is too low.
                Seconds(2);
                Assert.True(MathF.Abs(sum - taken) < 0.01f, $"{monster} {side * ahead} ahead: {taken}");
                foe.DieCompel(null, isExplode: false, immediately: true);
                Seconds(0.5f);
            }
        }
    }

    /// <summary>
    /// Four at a time, for as long as the last ferry takes, and those who are named for a heal or a gift get it. A main skill's
    /// best moment is left out: it needs a player.
    /// </summary>
    [Theory]
    [InlineData(12, 13, 14, 15)]
    [InlineData(16, 17, 18, 19)]
    [InlineData(20, 21, 22, 23)]
    [InlineData(24, 25, 26, 27)]
    [InlineData(28, 29, 30, 31)]
    [InlineData(32, 33, 34, 35)]
    public void Every_skill_has_its_say_in_a_long_fight(int first, int second, int third, int fourth)
    {
        const int Gift = 210301, Raised = 4, Chilled = 201001;
        // Takes chance out of the triggers, or an effect might stay silent through bad luck alone.
        foreach (var row in DatasManager.Gets<SkillSpecialEffectData>())
            row.SkillTriggerProb = 1;
        StartEmpty([.. new[] { first, second, third, fourth }.Select(girl => Understudies.Send(girl))]);
        var crew = Units.players.OfType<PlayerUnit>().ToList();
        // What has yet to be heard from, by row ID, with a readable text for the failure message.
        // ToDictionary throws on a repeated key, so no two pilots of a crew may share such a row.
        var awaited = crew.SelectMany(Passives).Where(IsTriggered).ToDictionary(row => row.ID, row => $"{row.ID} {row.Name}");
        var gifts = new GiftLog(crew);
        foreach (var pilot in crew)
        {
            pilot.eventDispatcher.AddListener(
                UnitEvent.TRIGGER_SPECIAL_EFFECT, news => awaited.Remove(news.skillSpecialEffectID));
            // Far more HP than they start with, so that the crew can outlast all the waves.
            pilot.HPData.AddMaxHp(1_000_000);
        }

        Units.SetAutoFight(true);
        // Each wave lasts 390 rounds of the frame loop below, so the whole fight takes 18 times
        // 390, or 7020.
        for (var wave = 0; wave < 18; wave++)
        {
            NextWave();
            // Places 0 to 3 stand 12, 17, 22 and 27 ahead of the leader, at Z -12, -4, 4 and 12.
            foreach (var (place, id) in new[] { Boss, Hermit, Reefer, Hermit }.Index())
                Spawn(id, Pilot.Position.X + 12 + 5 * place, 8 * (place - 1.5f), thinks: true);
            // In even waves all are at full HP. In wave 1 the four have a fifth, a sixth, a
            // seventh and an eighth of it, so the last is worst off; in wave 3 the divisors are 6,
            // 7, 8 and 5, so it is the third.
            foreach (var (place, pilot) in crew.Index())
            {
                var foe = Units.enemys[0];
                foe.buffManager.Add(Raised, foe.Entity);
                pilot.buffManager.Add(Chilled, foe.Entity);
                // The gift has to come from someone else: the first pilot gets it from the second,
                // and the others get it from the first.
                pilot.buffManager.Add(Gift, crew.First(other => other != pilot).Entity);

                // Each in turn is worst off.
                pilot.HPData.SetCurrentHP(wave % 2 == 0 ? pilot.HPData.MaxHP : pilot.HPData.MaxHP / (5 + (place + wave / 2) % 4));
                // Main skills are forced in three of the odd waves, when the crew is hurt; for the
                // rest of the fight, casting is left to the auto fight.
                if (wave is not (1 or 3 or 5))
                    continue;
                pilot.aiManager.target = foe;
                pilot.skillManager.ActiveSkill!.CoolDownImmediately();
                pilot.skillManager.CastSkill(0);
            }

            // Not as long as the beat of any skill, which would always find them in the same state.
            for (var frame = 0; frame < 6.5f * 60; frame++)
            {
                Frames();
                // Looked at after each step, since a gift may be gone again by the end of the
                // wave.
                gifts.Look();
            }
        }

        // Has to come before the crew is struck down below.
        Assert.Empty(crew.SelectMany(pilot => gifts.Undelivered(pilot, Passives(pilot))));
        // Rows that wait for a crushing blow get their chance here, which is why awaited is
        // checked only afterwards. AsEnumerable is needed because List has a Reverse of its own,
        // which works in place and returns nothing.
        foreach (var pilot in crew.AsEnumerable().Reverse())
            Hurt(pilot, 10_000_000, by: Units.enemys[0]);
        Assert.Empty(awaited.Values);

        // The effect rows of her passive skills and of her main skill, less those with the one
        // name that marks a main skill's best moment. Both awaited and the check of the gifts draw
        // on this.
        static IEnumerable<SkillSpecialEffectData> Passives(PlayerUnit pilot) =>
            from skill in pilot.skillManager.passiveSkills.Append(pilot.skillManager.ActiveSkill!)
            from id in skill.Info.SkillEffectIDs
            let row = DatasManager.Get<SkillSpecialEffectData>(id)
            where row.Name != "剛好"
            select row;

        // An effect of the battle's start cannot be awaited: StartEmpty has returned before the
        // listeners are added.
        static bool IsTriggered(SkillSpecialEffectData row) =>
            row.EffectTriggerEvent is not (EffectTriggerEvent.None or EffectTriggerEvent.BattleStart);
    }

    /// <summary>
    /// The seat is given once a wave, to the first attacker who can take it, and shows as a stun.
    /// </summary>
    [Fact]
    public void Oda_seats_the_first_guest_of_each_wave()
    {
        StartEmpty(Oda);
        // The boss strikes first, yet the crab after it is still seated, so a boss must not use up
        // the seat.
        Hurt(Pilot, 1, by: Spawn(Boss, 60));
        var (first, second) = (Spawn(Reefer), Spawn(Reefer, 30));

        // So does whoever strikes.
        first.stateManager.AddStateFlag(UnitStates.SuperArmor, this);
        // Its super armour must not keep it from being seated.
        Hurt(Pilot, 1, by: first);
        Hurt(Pilot, 1, by: second);
        Assert.Equal((true, false), (IsSeated(first), IsSeated(second)));

        // The second crab was refused a moment ago; the new wave alone makes the difference.
        NextWave();
        Hurt(Pilot, 1, by: second);
        Assert.True(IsSeated(second));
    }

    /// <summary>
    /// The burn is Ember's but the last blow is her comrade's, so the leap may not depend on who
    /// kills.
    /// </summary>
    [Fact]
    public void Embers_fire_leaps_on_whoever_of_the_crew_has_put_the_enemy_out()
    {
        const int Ember = 19, Burns = 1190301;
        StartEmpty(Understudies.Send(Ember), Mio);
        var (first, second) = (Spawn(Reefer), Spawn(Reefer, 30));
        first.buffManager.Add(Burns, Pilot.Entity);
        Hurt(first, first.HPData.MaxHP, by: Units.players[1]);
        Assert.True(second.buffManager.HoldsAny([Burns]));
    }

    /// <summary>Her disc rings for whoever hides, so that has to be worth it.</summary>
    [Fact]
    public void Abby_strikes_harder_at_whoever_hides_under_a_lid()
    {
        const int Abby = 33, Lid = 222301;
        StartEmpty(Understudies.Send(Abby));
        var foe = Toughen(Spawn(Reefer, Pilot.Position.X + 15, Pilot.Position.Z));
        // The left side runs first, so the hidden try comes before the plain one, which counts on
        // the lid being gone by then.
        Assert.True(Struck(hides: true) > Struck(hides: false));

        int Struck(bool hides)
        {
            if (hides)
                foe.buffManager.Add(Lid, foe.Entity);
            var before = Lost(foe);
            CastAt(foe);
            Until(() => Lost(foe) > before, seconds: 5);
            // Read as soon as any HP is lost, so later hits of the same cast do not enter the
            // comparison.
            var lost = Lost(foe) - before;
            // Lets the cast play out and the lid wear off before the next try.
            Seconds(12);
            return lost;
        }
    }

    /// <summary>
    /// The crabs stand 28 apart, and both have to end up with the second parcel's buff, not just
    /// the one she aimed at.
    /// </summary>
    [Fact]
    public void Whoever_a_parcel_of_Reginas_flight_hits_gets_a_second_one()
    {
        const int Regina = 34, Second = 1340201;
        StartEmpty(Understudies.Send(Regina));
        var crabs = new[] { 12, 40 }.Select(ahead => Toughen(Spawn(Reefer, Pilot.Position.X + ahead, Pilot.Position.Z))).ToList();
        CastAt(crabs[0]);
        // The crabs are awaited in turn, so the second has up to 6 seconds more after the first is
        // done.
        Assert.All(crabs, crab => Until(() => crab.buffManager.HoldsAny([Second]), seconds: 6));
    }

    /// <summary>
    /// She starts at about half HP, so there is room for both heals, and each has to give back 4 to
    /// 12 percent of her full HP.
    /// </summary>
    [Fact]
    public void Each_wave_mends_Tamsin_a_little()
    {
        StartEmpty(Tamsin);
        var foe = Spawn(Reefer, 100);
        Hurt(Pilot, Pilot.HPData.MaxHP / 2, by: foe);
        for (var wave = 0; wave < 2; wave++)
        {
            var before = Lost(Pilot);
            NextWave();
            Assert.InRange(before - Lost(Pilot), 0.04f * Pilot.HPData.MaxHP, 0.12f * Pilot.HPData.MaxHP);
        }
    }

    /// <summary>Where blows are all that strikes, a shield against bullets alone would be none.</summary>
    [Fact]
    public void A_cloud_of_cotton_holds_an_announced_blow_and_leaves_the_last_rescue_for_later()
    {
        const int Cloud = 270210, Mudskipper = 2006, Azalea = 28, Rescued = 1280401;
        StartEmpty(Understudies.Send(Azalea), Yun);
        var rescues = 0;
        Pilot.eventDispatcher.AddListener(
            UnitEvent.TRIGGER_SPECIAL_EFFECT, news => rescues += news.skillSpecialEffectID == Rescued ? 1 : 0);
        // With 1 HP left, any damage that got past the shield would either kill her or call on the
        // rescue.
        Pilot.HPData.SetCurrentHP(1);
        Pilot.buffManager.Add(Cloud, Units.players[1]!.Entity);
        var shield = Pilot.HPData.shieldValue;

        // It has to think, since the blow must be one that it announces and strikes by itself.
        Spawn(Mudskipper, Pilot.Position.X + 10, Pilot.Position.Z, thinks: true);
        Until(() => Pilot.HPData.shieldValue < shield, seconds: 9);

        // The shield has given way a little, but neither her last HP nor her rescue has been
        // touched.
        Assert.Equal((1, 0), (Pilot.HPData.HP, rescues));
    }

    [Fact]
    public void What_Rubys_door_holds_goes_back_to_its_sender_and_it_holds_for_whom_she_guards()
    {
        const int Door = 140101, Returned = 140102;
        StartEmpty(Ruby);
        var sender = Toughen(Spawn(Reefer, Pilot.Position.X + 10, Pilot.Position.Z));
        // A neutral friend rather than one of the crew, to show that the door also holds for those
        // she guards.
        var ward = Spawn(Vendor, Pilot.Position.X, camp: Camp.NeutralFriendly);
        ward.faceDirectionManager.SetDirection(sender.Position.X, true);
        Pilot.buffManager.Add(Door, Pilot.Entity);
        Pilot.buffManager.Add(Returned, Pilot.Entity);
        ward.buffManager.Add(Door, Pilot.Entity);
        // Gives the buffs time to take hold, as the ward's shield is read next and serves as the
        // measure.
        Seconds(0.1f);
        var shield = ward.HPData.shieldValue;
        // A blow with a range of 20 all around, so that it reaches both Ruby, 10 away, and her
        // ward.
        Lend(sender, new DamageEnemysAround { range = 20 }).Cast();
        Until(() => Lost(sender) > 0, seconds: 2);
        // Ruby herself is unhurt, and the ward's door has taken its share.
        Assert.Equal((0, true), (Lost(Pilot), ward.HPData.shieldValue < shield));
    }

    /// <summary>Two shields of one kind would be one.</summary>
    [Fact]
    public void Rubys_doors_for_her_comrades_stand_beside_a_favour_that_they_have_got()
    {
        const int DoorForEach = 2140101, Favour = 1330401;
        StartEmpty(Ruby, Mio);
        var comrade = Units.players[1]!;
        // This shield is there first, and its value is what the door has to come on top of.
        comrade.buffManager.Add(Favour, Pilot.Entity);
        Seconds(0.1f);
        var shield = comrade.HPData.shieldValue;
        Pilot.skillManager.Clear();
        Pilot.skillManager.CreateSkills([DoorForEach]);
        CastAt(Toughen(Spawn(Reefer, Pilot.Position.X + 10, Pilot.Position.Z)));
        Until(() => comrade.HPData.shieldValue > shield, seconds: 6);
    }

    /// <summary>
    /// Nothing may come back in the first 5 seconds after the hit, but something must within 11.
    /// </summary>
    [Fact]
    public void Yun_dozes_off_when_nobody_has_hit_her_for_a_while()
    {
        StartEmpty(Yun);
        Hurt(Pilot, Pilot.HPData.MaxHP / 2, by: Spawn(Reefer, 100));
        var lost = Lost(Pilot);
        Seconds(5);
        Assert.Equal(lost, Lost(Pilot));
        Seconds(6);
        Assert.True(Lost(Pilot) < lost);
    }

    /// <summary>
    /// The same shot of 100 is dealt without the shutter and with it, so 50 can only come from the
    /// buff.
    /// </summary>
    [Fact]
    public void Rubys_shutter_halves_the_bullets_that_fly_at_her_comrades()
    {
        const int Shutter = 140103;
        StartEmpty(Ruby, Mio);
        var (foe, comrade) = (Spawn(Reefer, 60), Units.players[1]!);
        Assert.Equal(100, Shot(comrade, foe));
        comrade.buffManager.Add(Shutter, Pilot.Entity);
        Seconds(0.1f);
        Assert.Equal(50, Shot(comrade, foe));
    }

    /// <summary>
    /// Three crabs stand 7 apart behind one another: with a distance of 5, they are at 5, 12 and
    /// 19.
    /// </summary>
    [Theory]
    [InlineData(5)]
    [InlineData(12)]
    [InlineData(25)]
    public void The_lamp_keepers_suit_carries_her_beam_through_a_third_crab(float distance)
    {
        const int Keeper = 18, WholeSuit = 450164;
        StartEmpty(Understudies.Send(Keeper));
        // Added to the skills she has, without a Clear, because the suit is to change her ordinary
        // attack.
        Pilot.skillManager.CreateSkills([WholeSuit]);
        var line = Enumerable.Range(0, 3)
            .Select(place => Toughen(Spawn(Hermit, Pilot.Position.X + distance + 7 * place, Pilot.Position.Z))).ToList();
        InputFeed.Press(Key.J);
        Until(() => Lost(line[0]) > 0, seconds: 4);
        // A short wait for all three, so that a later shot cannot make up for one that stopped at
        // the second crab.
        Seconds(0.2f);
        Assert.All(line, crab => Assert.True(Lost(crab) > 0));
    }

    /// <summary>
    /// The nearest is only 1 away, where an area with a gap before her would miss.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(9)]
    public void The_bloom_strikes_whoever_stands_right_before_her(float distance)
    {
        const int Daphne = 32;
        StartEmpty(Understudies.Send(Daphne));
        var crab = Spawn(Hermit, Pilot.Position.X + distance, Pilot.Position.Z);
        CastAt(crab);
        Until(() => Lost(crab) > 0, seconds: 8);
    }

    /// <summary>
    /// A cast without the button leaves 3 fires burning at its end, and one with the button held
    /// leaves 5.
    /// </summary>
    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 5)]
    public void Embers_fire_burns_on_for_as_long_as_the_skills_button_is_held(bool isHeld, int patches)
    {
        const int Ember = 19, BurnOn = 2190101, Bonfire = 121;
        CastAlone(Ember, BurnOn);
        // Pressed after the cast has begun and not let go, as CastAlone returns in mid-cast.
        if (isHeld)
            Hud.UIButtonDownEvent(BattleButtonType.RoleSkill1);
        Until(() => !Pilot.skillManager.IsSkillCasting(0), seconds: 8);
        Assert.Equal(patches, Everywhere<BaseBullet>().Count(fire => !fire.isDead && fire.info.data.ID == Bonfire));
    }

    /// <summary>
    /// Unsteered, she has to come down where she started, though her target stands 15 ahead;
    /// steered to the right, she lands 25 to 70 further on.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Regina_lands_where_the_player_has_steered_her(bool isSteered)
    {
        const int Regina = 34, OneEach = 2340101;
        CastAlone(Regina, OneEach);
        var start = Pilot.Position;
        if (isSteered)
            InputFeed.Press(Key.D);
        Until(() => !Pilot.skillManager.IsSkillCasting(0), seconds: 8);
        Assert.InRange(Pilot.Position.X - start.X, isSteered ? 25 : 0, isSteered ? 70 : 0.1f);
    }

    /// <summary>
    /// The foe has to be hurt by the time the guest is dead, so the slam belongs to his end and not
    /// to some later step.
    /// </summary>
    [Fact]
    public void Abbys_roommate_slams_the_door_when_his_time_is_up()
    {
        const int Roommate = 4001;
        StartEmpty(Mio);
        var guest = Spawn(Roommate, 30, camp: Camp.Player);
        var foe = Spawn(Reefer, 35);
        guest.SetLifeTime(1, Pilot);
        Until(() => guest.isDead, seconds: 5);
        Assert.True(Lost(foe) > 0);
    }

    /// <summary>
    /// Both gifts, the protection from staggering and the full resistance to being thrown, have to
    /// reach the comrade and then vanish when the wearer dies.
    /// </summary>
    [Fact]
    public void What_a_suit_promises_while_its_pilot_is_there_ends_with_her()
    {
        const int Please = 450115;
        StartEmpty(Mio, Sable);
        var comrade = Units.players[1];
        Pilot.skillManager.CreateSkills([Please]);
        Until(() => comrade.stateManager[UnitStates.StaggerProtect] && comrade.hitBackResist >= 1, seconds: 2);
        Pilot.Die(null, forced: true);
        Until(() => !comrade.stateManager[UnitStates.StaggerProtect] && comrade.hitBackResist < 1, seconds: 2);
    }

    [Fact]
    public void Nettas_golden_cicada_looks_at_the_attacker_from_behind()
    {
        const int Netta = 26;
        StartEmpty(Understudies.Send(Netta));
        var foe = Spawn(Reefer, Pilot.Position.X + 12, Pilot.Position.Z);
        Hurt(Pilot, 1, by: foe);
        // She was 12 to the left of the foe, so a greater X means that she has got behind it;
        // facing left then means facing its back.
        Until(() => Pilot.Position.X > foe.Position.X, seconds: 2);
        Seconds(0.3f);
        Assert.Equal(FaceDirectionType.Left, Pilot.Direction);
    }

    /// <summary>
    /// Left and down are pressed together in all three casts, and each pilot may answer in just one
    /// way: Wren changes lane, Oda turns and Yun drags her aim.
    /// </summary>
    [Theory]
    [InlineData(Wren, false, true, false)]
    [InlineData(Oda, true, false, false)]
    [InlineData(Yun, false, false, true)]
    public void The_stick_still_leads_a_part_of_some_casts(int pilot, bool turns, bool changesLane, bool dragsAim)
    {
        StartEmpty(pilot);
        CastAt(Spawn(Reefer, Pilot.Position.X + 20, Pilot.Position.Z));
        Until(() => Pilot.skillManager.IsSkillCasting(0));
        // Gets past the start of the cast before the stick is touched.
        Seconds(1.2f);
        var (start, aim) = (Pilot.Position, Pilot.aiManager.targetPosition);

        InputFeed.Press(Key.A);
        InputFeed.Press(Key.S);
        Seconds(0.5f);

        Assert.True(Pilot.skillManager.IsSkillCasting(0));
        // Whatever the stick leads, it must not walk her sideways.
        Assert.Equal(start.X, Pilot.Position.X);
        Assert.Equal(
            (turns, changesLane, dragsAim),
            (Pilot.Direction == FaceDirectionType.Left, Pilot.Position.Z < start.Z - 2, Pilot.aiManager.targetPosition != aim));
    }

    /// <summary>
    /// Readies the skill first, then insists that slot 0 takes the cast; a refusal fails the test
    /// here. It does not wait for the end.
    /// </summary>
    private void CastAt(BaseUnit target)
    {
        Pilot.aiManager.target = target;
        Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        Assert.True(Pilot.skillManager.CastSkill(0));
    }

    /// <summary>
    /// Leaves her with a single skill, which is therefore in slot 0, and returns while its cast is
    /// running, so that the caller can still interfere.
    /// </summary>
    private void CastAlone(int girl, int skill)
    {
        StartEmpty(Understudies.Send(girl));
        Pilot.skillManager.Clear();
        Pilot.skillManager.CreateSkills([skill]);
        CastAt(Spawn(Reefer, Pilot.Position.X + 15, Pilot.Position.Z));
        Until(() => Pilot.skillManager.IsSkillCasting(0), seconds: 3);
    }

    /// <summary>
    /// Deals 100 directly, with no bullet in flight, and returns the HP that the victim lost to it.
    /// </summary>
    private static int Shot(BaseUnit victim, BaseUnit by)
    {
        var before = Lost(victim);
        var hit = new DamageEffect.DamageEffectData
        {
            directDamage = true,
            sourceUnit = by,
            sourceData = new SourceData(),
            bulletFilterType = BulletFilterType.Normal,
        };
        hit.SetPower(by.propertys, new InjuryData { extraAttack = 100 });
        DamageEffect.Deal(hit, victim);
        return Lost(victim) - before;
    }

    private static bool IsSeated(BaseUnit unit) => unit.stateManager[UnitStates.Stun];

    /// <summary>
    /// Only announces that a wave is over; it spawns nothing. The short wait lets those who listen
    /// act on it.
    /// </summary>
    private void NextWave()
    {
        Level.eventDispatcher.DispatchEvent(BattleEvent.CREATE_MONSTER_WAVE_OVER);
        Seconds(0.1f);
    }
}
