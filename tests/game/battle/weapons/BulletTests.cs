/*
 * Bends the harpoon's data to one feature at a time, fires, and checks flight, hits and what the
 * target suffers. Changes to the row, Harpoon, are made before StartEmpty, so that the weapon is
 * built from them; Entry belongs to the weapon in the pilot's hands and can only be changed after
 * it. Most tests then shoot with FireOnce, which returns the bullet and switches the weapon off,
 * and follow either the bullet or the events of its target. Distances given to Ahead are counted
 * from the pilot.
 */
namespace Tideward.Tests.Battles;

/// <summary>What a bullet's row can ask for, tried on the harpoon.</summary>
public sealed class BulletTests : ArmedTest
{
    /// <summary>All but the three that throw onto the ground.</summary>
    public static TheoryData<int> Weapons => [.. Enumerable.Range(1, 20).Select(number => 30001 + 10 * number)];

    /// <summary>
    /// The row itself and not a copy for the test: what is set here reaches each weapon that is
    /// built from it afterwards.
    /// </summary>
    private static BulletData Harpoon => DatasManager.Get<BulletData>(101)!;

    /// <summary>
    /// Reads through the current pilot's weapon, so it needs a running battle and an attack that
    /// has been chosen.
    /// </summary>
    private static BulletDataInAttackCom Entry => Weapon.currentAttackComData!.fireData.bulletDatas[0];

    [Fact]
    public void No_shot_explodes_as_it_is_fired()
    {
        const int Blasts = 303;
        // Integer division leaves the leading digits of the sound's number: 303,000,012 would give
        // 303. A row that has an explosion must not use a sound of that group for the moment of
        // firing.
        Assert.DoesNotContain(
            DatasManager.Gets<BulletSoundData>(), sound => sound.Explode > 0 && sound.Create / 1_000_000 == Blasts);
    }

    [Fact]
    public void A_bouncing_bullet_leaves_the_ground_with_its_share_of_the_speed()
    {
        Harpoon.type = BulletType.Laser;
        Harpoon.bulletMoveComponentData = new BulletElasticMoveData { speed = new(0, -10, 0), damping = 0.5f };
        StartEmpty(Mio);

        var move = FireOnce().bulletMove!;
        Until(() => move.speed.Y > 0, seconds: 2);

        // It falls at 10 and keeps half, so it leaves the ground at 5 upwards. The wait ends at
        // the first upward speed, before anything else can change it much.
        Assert.Equal(5, move.speed.Y, 0.1f);
    }

    [Fact]
    public void A_swerving_bullet_turns_both_ways_and_keeps_its_pace()
    {
        Harpoon.bulletMoveComponentData =
            new BulletVaryingMoveData { speed = new(5, 0, 0), randomRotateSpeed = 90, randomRotateSpeedChangeTime = 0.05f };
        StartEmpty(Mio);
        var move = FireOnce().bulletMove!;
        var turns = new HashSet<int>();

        for (var sample = 0; sample < 20; sample++)
        {
            var before = move.speed.Y;
            Seconds(0.05f);
            // One sample is taken per change of the turning rate. The sign of the change in Y
            // tells which way the bullet swerved, and a sample without change adds 0, which the
            // superset check below tolerates.
            turns.Add(MathF.Sign(move.speed.Y - before));
        }

        Assert.Superset(new HashSet<int> { -1, 1 }, turns);
        // Turning may only rotate the speed; its length has to remain the 5 it was launched with.
        Assert.Equal(5, move.speed.Length(), 0.01f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_missile_dips_through_the_ground_only_while_it_follows_somebody(bool hasTarget)
    {
        Harpoon.bulletMoveComponentData = new BulletMissileMoveData
        {
            speed = new(30, -40, 0),
            angularSpeed = 120,
            searchData = new(0, false, 200),
        };
        StartEmpty(Mio);
        var foe = hasTarget ? Ahead(Reefer, 40) : null;

        var missile = FireOnce();
        Until(() => missile.isDead, seconds: 3);

        Assert.Equal(hasTarget, foe?.HPData.HpRatio < 1);
    }

    [Fact]
    public void A_fire_on_the_ground_shares_the_bullets_power_among_its_segments()
    {
        // The template must be known before the battle starts. Its box is 40 wide, so a fire lit
        // below the muzzle also covers the foe at 18.
        Assets.Add("fire.template", "GroundFire\n  +BoxShape size=40,10,8\n  +BulletLifeTime MaxLifeTime=2");
        Harpoon.hitGroundEffectIDs = [PrefabData.Create("GroundFire")];
        Harpoon.bulletMoveComponentData = new BulletLinearMoveData { speed = new(0, -40, 0) };
        StartEmpty(Mio);
        // Four segments at 0.2 seconds apart are over well within the two seconds waited below.
        Entry.explodeOnGroundData = new() { segmentNumber = 4, attackInterval = 0.2f };
        var powers = new List<float>();
        Ahead(Hermit, 18).eventDispatcher.AddListener(
            UnitEvent.TO_GET_DAMAGE_EFFECT,
            hit => powers.Add(((DamageEffect)hit.Object!).DamageData.powerData!.GetCurrentPower(1)));

        var whole = FireOnce().info.damageInfo.powerData!.GetCurrentPower(1);
        Seconds(2);

        // Compares the whole list: exactly four hits, each with a quarter of the power, so that
        // the fire as a whole is worth one bullet.
        Assert.Equal(Enumerable.Repeat(whole / 4, 4), powers);
    }

    [Fact]
    public void A_fire_on_the_ground_in_one_piece_burns_for_as_long_as_it_should()
    {
        Assets.Add("fire.template", "GroundFire\n  +BoxShape size=40,10,8\n  +BulletLifeTime MaxLifeTime=2");
        Harpoon.hitGroundEffectIDs = [PrefabData.Create("GroundFire")];
        Harpoon.bulletMoveComponentData = new BulletLinearMoveData { speed = new(0, -40, 0) };
        StartEmpty(Mio);
        Entry.explodeOnGroundData = new() { segmentNumber = 1, attackDuration = 1 };
        FireOnce();
        Seconds(0.7f);
        // This foe arrives 0.7 seconds after the shot. It can only be hurt if the single segment
        // stays active for its full second instead of striking once when it is lit.
        var late = Ahead(Hermit, 18);
        Until(() => Lost(late) > 0, seconds: 0.3f);
    }

    // The harpoon has a single muzzle, so the second bone is only missed.
    [Theory]
    [InlineData("fire_1&fire_2", 1)]
    [InlineData("fire_1&fire_3", 0)]
    public void What_is_fired_together_is_one_group(string bones, int group)
    {
        StartEmpty(Mio);
        // One entry for each of the two bones, so that the missing one fails for want of a bone
        // and not of data.
        Weapon.currentAttackComData!.fireData.bulletDatas = [Entry, Entry];
        var groups = new List<int>();
        OnShot(Pilot, bullet => groups.Add(bullet.info.groupIndex));
        Weapon.bulletCreator!.Fire(Weapon.equip.movies[0].skeletonAnimation!, bones);
        // The missing bone costs one error and no bullet. TakeErrors has to collect that error, as
        // it is expected here.
        Assert.Equal((group, 1), (Assert.Single(groups), TakeErrors().Length));
    }

    [Fact]
    public void A_blow_from_a_bone_with_a_box_hurts_there_for_as_long_as_the_box_shows()
    {
        StartEmpty(Tamsin);
        var body = Pilot.equipManager.GetBone(UnitBone.BODY_AREA)!.skeletonAnimation;
        var area = body.FindSlot(UnitBone.BODY_AREA)!;
        // The blow gets its picture from the row at the moment of firing, so this may still be
        // changed after the start.
        DatasManager.Get<BulletData>(107)!.prefab = PrefabData.Create("BulletFoe");
        BaseBullet blow = null!;
        OnShot(Pilot, bullet => blow = bullet);

        Weapon.bulletCreator!.Fire(body, UnitBone.BODY_AREA);
        Seconds(0.5f);
        Assert.True(blow.bulletDamage!.triggerEnabled);
        // The blow takes its size from the box on the skeleton and not from its own prefab. Depth
        // is left out, as the slot's box is flat.
        Assert.Equal(area.Bounds.Size.XY(), blow.bulletDamage.physicalController.Bounds.Size.XY());

        // With the skeleton off, the box no longer shows, and the blow must end with it rather
        // than live out its time.
        body.Enabled = false;
        Until(() => blow.isDead, seconds: 0.1f);
    }

    /// <summary>
    /// An animation the foe lacks is replaced by "dead", and the flight that belongs to it is
    /// dropped as well.
    /// </summary>
    [Theory]
    [InlineData("down", "down", 8)]
    [InlineData("missing", "dead", 0)]
    public void The_killed_play_the_bullets_death_if_they_have_it(string asked, string played, float flight)
    {
        Harpoon.deathAnimationDatas = [new() { animation = asked, flyTime = 0.2f, flyDistance = 8 }];
        StartEmpty(Mio);
        var foe = Ahead(Hermit, 15);
        // One point of life is left, so the harpoon is sure to kill and its death data are used.
        Hurt(foe, foe.HPData.HP - 1);
        var stood = foe.Position.X;

        FireOnce();
        Until(() => foe.isDead);
        // Longer than the flight of 0.2 seconds, so the body has come to rest.
        Seconds(0.35f);

        Assert.Equal(played, foe.equipManager.equips[0].currentAnimationName);
        // Resistance shortens the flight in proportion: at 0.25, a flight of 8 would come to 6.
        // The tolerance leaves room for what the hit itself adds.
        Assert.Equal(flight * (1 - foe.hitBackResist), foe.Position.X - stood, 1.5f);
    }

    [Theory]
    [InlineData(Boss)]
    [InlineData(2013)]
    [InlineData(2015)]
    [InlineData(4002)]
    public void Whoever_no_knock_can_move_stays_where_it_falls(int monster)
    {
        StartEmpty(Mio);
        var foe = Ahead(monster, 18);
        foe.HPData.SetCurrentHP(1);
        var stood = foe.Position;
        // A strong extra knock of 60 on the pilot's hits, so that a monster which could be moved
        // at all would show it.
        Lend(Pilot, new UnitHitBackEnemy { distance = 60 }).Cast();

        FireOnce();
        Until(() => foe.isDead);
        Seconds(0.5f);

        Assert.Equal(stood, foe.Position);
    }

    [Fact]
    public void A_missile_whose_target_has_fallen_strikes_the_next()
    {
        Harpoon.bulletMoveComponentData = new BulletMissileMoveData
        {
            speed = new(40, 0, 0),
            angularSpeed = 400,
            searchData = new(0, false, 200),
        };
        StartEmpty(Mio);
        MonsterUnit[] pair = [Ahead(Hermit, 30), Ahead(Hermit, 45)];
        // The lock is set while the shot is being prepared, so the missile leaves with the first
        // foe as its target rather than one it has searched for.
        Pilot.eventDispatcher.AddListener(UnitEquipEvent.TO_CREATE_BULLET, shot => shot.targetLocked = pair[0]);

        FireOnce();
        // At 40 a second it has flown about 8 of the 30 units, so its target falls while it is
        // still on the way.
        Seconds(0.2f);
        pair[0].Die(null, true);

        Until(() => Lost(pair[1]) > 0, seconds: 3);
    }

    [Fact]
    public void A_short_range_ends_the_flight_and_leaves_the_row_alone()
    {
        StartEmpty(Mio);
        // Shortens the range for this weapon only. The row keeps its 150, which the last check
        // confirms.
        Entry.range = 20;
        var foe = Ahead(Hermit, 40);
        var (bullet, flown) = (FireOnce(), 0f);
        bullet.OnDestroySelf += _ => flown = bullet.bulletMove!.currentDistance;

        Until(() => bullet.isDead, seconds: 0.3f);

        // A flight ends on the first frame past its range, so it may overshoot 20 by the length of
        // one step.
        Assert.InRange(flown, 20, 22);
        Assert.Equal((150, 1), (Harpoon.bulletMoveComponentData!.range, foe.HPData.HpRatio));
    }

    /// <summary>
    /// Each weapon is tried from both sides, at three distances and with the foe turned to and from
    /// the pilot: twelve duels in one battle. Each must be cleared away completely before the next,
    /// or its bullets and its body would disturb the results.
    /// </summary>
    [Theory]
    [MemberData(nameof(Weapons))]
    public void A_hit_from_behind_is_known_as_one_and_passes_a_shield_that_looks_the_other_way(int weapon)
    {
        // The pilot is equipped from this row when the battle starts, so the weapon has to be
        // exchanged before that.
        DatasManager.Get<StoryGirlData>(Mio)!.BaseEquip1 = [weapon, 1];
        StartEmpty(Mio);
        var reach = Weapon.equip.equipInfo.AttackRangeData!.rangeX;
        foreach (var side in new[] { FaceDirectionType.Right, FaceDirectionType.Left })
            foreach (var distance in new[] { 0.3f * reach, 0.6f * reach, 0.9f * reach })
                foreach (var isTurnedAway in new[] { false, true })
                {
                    Pilot.faceDirectionManager.SetFaceDirection(side, true);
                    var foe = Toughen(Ahead(Hermit, distance * (int)side));
                    // A foe that is knocked back would leave the distance under test.
                    foe.canBeatBack = false;
                    // A foe who looks the same way as the pilot has its back to her. With her
                    // facing right and the foe to her right, turned away means that it looks right
                    // too.
                    foe.faceDirectionManager.SetFaceDirection(isTurnedAway ? side : Battle.ReverseDirection(side), true);
                    var row = new ShieldEffect.ShieldEffectData { shieldValue = 99_999, defenceType = ShieldDefenceType.Front };
                    EffectData.GetEffectInstance(row, null, foe.Node).Cast(foe.Node);
                    var hits = new List<(bool IsBackAttack, bool IsBlocked)>();
                    foe.eventDispatcher.AddListener<UnitEvent>(UnitEvent.TO_GET_DAMAGE_EFFECT, hit =>
                        hits.Add((((DamageEffect)hit.Object!).isBackAttack, ((DamageEffect)hit.Object!).blocked)));

                    PullTrigger();
                    Seconds(1.5f);
                    LetGo();
                    Until(() => hits.Count > 0, seconds: 3);
                    // Bullets still in the air would hit the next foe, which may look the other
                    // way, and be counted there.
                    Until(() => Weapon.state == EquipStates.Idle && Battle.instance.bulletManager.Node.GetBelow<BaseBullet>() is null);

                    // Looks at each hit, not just the first: from behind it is a back attack that
                    // passes, from the front it is neither and is blocked.
                    Assert.All(hits, hit => Assert.Equal((isTurnedAway, !isTurnedAway), hit));
                    foe.DieCompel(null, true, false);
                    Until(() => !Units.allUnits.Contains(foe), seconds: 3);
                }
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0.75f, 0.25f)]
    public void A_shield_takes_its_share_of_a_bullet_and_shows_its_own_spark(float share, float passes)
    {
        StartEmpty(Mio);
        var foe = Ahead(Reefer, 18);
        var row = new ShieldEffect.ShieldEffectData
        {
            shieldValue = 99_999,
            damageReduceRatio = share,
            effectDatas = [new() { shieldBoomEff = PrefabData.Create("HitEnergy") }, new()],
        };
        var (shield, spark) = ((ShieldEffect)EffectData.GetEffectInstance(row, null, foe.Node), "");
        shield.Cast(foe.Node);
        foe.eventDispatcher.AddListener<UnitEvent>(
            UnitEvent.TO_GET_DAMAGE_EFFECT, hit => spark = ((DamageEffect)hit.Object!).shieldBoomEff?.asset);

        FireOnce();
        // Waiting for a withstood amount also keeps the sum in the division below above zero.
        Until(() => shield.withstoodDamage > 0, seconds: 1);

        Assert.Equal(passes, (float)Lost(foe) / (Lost(foe) + shield.withstoodDamage), 0.02f);
        Assert.Equal("HitEnergy", spark);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bonus_against_shields_wears_down_those_of_foes_and_not_her_own(bool isHerOwn)
    {
        StartEmpty(Mio);
        Pilot.propertys.AddProperty("对护盾额外伤害系数", 0.8f);
        // For her own shield the foe has to do the shooting, so it needs its mind, and the wait
        // below is long enough for it to attack.
        var foe = Spawn(Reefer, Pilot.Position.X + 10, Pilot.Position.Z, thinks: isHerOwn);
        BaseUnit bearer = isHerOwn ? Pilot : foe;
        var shield = (ShieldEffect)EffectData.GetEffectInstance(
            new ShieldEffect.ShieldEffectData { shieldValue = 99_999 }, null, bearer.Node);
        shield.Cast(bearer.Node);

        if (!isHerOwn)
            FireOnce();
        Until(() => shield.withstoodDamage > 0, seconds: 20);

        // What the shield loses for each point it withstands. The bonus of 0.8 makes that 1.8 for
        // a foe's shield; when she is the one who is hit, it stays at 1.
        Assert.Equal(isHerOwn ? 1 : 1.8f, (99_999f - shield.currentPower) / shield.withstoodDamage, 0.02f);
    }

    [Fact]
    public void A_flare_comes_down_where_its_target_stood_when_it_was_fired()
    {
        StartEmpty(Yun);
        var (foe, place) = (Ahead(Hermit, 36), Vector3.Zero);
        BaseBullet? flare = null;
        OnShot(Pilot, bullet =>
        {
            // Only the first bullet is followed, whatever the autopilot fires after it.
            flare ??= bullet;
            flare.OnDestroySelf += ended => place = ended.Node.Position;
        });
        Pilot.IsAutobot = true;
        Until(() => flare is not null, seconds: 10);
        var stood = foe.Position;
        // The foe is moved once the flare is in the air. It must come down at the old place and
        // leave the foe unhurt, so the target point is fixed at firing.
        foe.moveManager.Position += new Vector3(16, 0, 10);
        Until(() => place != Vector3.Zero, seconds: 5);

        Assert.Equal(0, Lost(foe));
        Assert.Equal(stood.X, place.X, 6f);
    }

    [Fact]
    public void A_monster_that_is_shot_dead_leaves_the_field()
    {
        StartEmpty(Mio);
        var foe = Ahead(Hermit, 15);
        foe.HPData.SetCurrentHP(1);

        FireOnce();

        Until(() => !Units.allUnits.Contains(foe), seconds: 3);
    }

    /// <summary>
    /// From 10, a gain of 50 a second reaches the limit of 20 after 0.2 seconds and stops there. A
    /// launch at 30 is above the limit already: it gains nothing, but is not slowed down either.
    /// </summary>
    [Theory]
    [InlineData(10, 20)]
    [InlineData(30, 30)]
    public void A_bullet_gains_speed_only_below_its_limit_and_can_be_held(float launch, float expected)
    {
        Harpoon.bulletMoveComponentData =
            new BulletVaryingMoveData { speed = new(launch, 0, 0), acceleration = new(50, 0, 0), maxSpeed = 20 };
        StartEmpty(Mio);
        var move = FireOnce().bulletMove!;
        Seconds(0.5f);
        Assert.Equal(expected, move.speed.Length(), 0.01f);

        var flown = move.currentDistance;
        move.Pause();
        Seconds(0.2f);
        // Exact equality: a paused bullet does not advance by even one step.
        Assert.Equal(flown, move.currentDistance);
    }

    [Fact]
    public void An_extra_hit_granted_by_the_first_carries_a_bullet_to_a_second_target()
    {
        StartEmpty(Mio);
        MonsterUnit[] line = [Ahead(Reefer, 18), Ahead(Reefer, 32), Ahead(Reefer, 46)];
        Pilot.propertys.AddProperty("附加命中几率", 100);
        line[0].eventDispatcher.AddListener(
            UnitEvent.BE_ATTACKED,
            hit => ((BulletDamage)hit.Object!).AddHitTimes(line[0].propertys.battleProperty.BulletResistance));

        FireOnce();
        Seconds(1);

        Assert.Equal([true, true, false], line.Select(foe => foe.HPData.HpRatio < 1));
    }

    [Fact]
    public void Bullets_give_their_debuff_until_it_is_taken_off_the_weapon()
    {
        const int Stun = 1;
        StartEmpty(Mio);
        var foe = Ahead(Reefer, 18);
        Pilot.equipManager.AddDebuffIDsToShootEquip(EquipPartType.Arm, [new(Stun)]);
        PullTrigger();
        Until(() => foe.stateManager[UnitStates.Stun], seconds: 2);

        // A new object with the same number is passed, so the debuff has to be found by what it
        // holds and not by reference. The trigger stays down: bullets go on hitting while the stun
        // runs out.
        Pilot.equipManager.RemoveDebuffIDsFromShootEquip(EquipPartType.Arm, [new(Stun)]);
        Until(() => !foe.stateManager[UnitStates.Stun], seconds: 3);
    }

    [Fact]
    public void The_blast_of_a_bullet_that_is_locked_on_one_spares_the_others()
    {
        StartEmpty(Wren);
        MonsterUnit[] pair = [Ahead(Hermit, 25), Ahead(Hermit, 26)];
        // The bullet is locked on the farther of two foes that stand one unit apart, well within
        // the same blast.
        Pilot.eventDispatcher.AddListener(UnitEquipEvent.TO_CREATE_BULLET, shot => shot.targetLocked = pair[1]);

        FireOnce();
        Seconds(1.5f);

        Assert.Equal([false, true], pair.Select(foe => foe.HPData.HpRatio < 1));
    }

    [Fact]
    public void A_beam_on_the_muzzle_turns_with_its_owner_and_hits_once_a_segment()
    {
        (Harpoon.type, Harpoon.bulletMoveComponentData, Harpoon.hitTimes) = (BulletType.Laser, null, 0);
        // The box starts at the muzzle and reaches 30 forward, so a foe 20 behind the pilot is
        // only covered once she turns.
        Assets.Add("beam.template", "Beam\n  +BoxShape center=15,0,0 size=30,12,5\n  +BulletLifeTime MaxLifeTime=2");
        Harpoon.prefab = PrefabData.Create("Beam");
        StartEmpty(Mio);
        (Entry.followBone, Entry.segmentNumber, Entry.attackInterval) = (true, 3, 0.2f);
        var beam = FireOnce();
        LetGo();

        var hits = 0;
        Ahead(Reefer, -20).eventDispatcher.AddListener(UnitEvent.BE_ATTACKED, _ => hits++);
        Seconds(0.3f);
        Assert.Equal(0, hits);
        Pilot.faceDirectionManager.SetFaceDirection(FaceDirectionType.Left, true);
        Seconds(1.5f);

        // Facing away has cost no hits: although more than one interval had passed before the
        // turn, the foe still takes the full three.
        Assert.Equal((FaceDirectionType.Left, 3), (beam.FaceDirection, hits));
    }

    /// <summary>
    /// The first row is the plain knock. The others each take away one condition: the power, or the
    /// absence of a state that protects from it.
    /// </summary>
    [Theory]
    [InlineData(1000, null, true)]
    [InlineData(0, null, false)]
    [InlineData(1000, UnitStates.SuperArmor, false)]
    [InlineData(1000, UnitStates.StaggerProtect, false)]
    public void Only_a_power_above_the_targets_solidness_knocks_it_back(int power, UnitStates? state, bool isKnocked)
    {
        Harpoon.beatBackData = new() { BackSpeed = new(40, 0, 0), Damping = 400 };
        StartEmpty(Mio);
        // Set on the weapon before firing, so that the bullet carries this power when it is
        // compared with the target.
        Weapon.bulletCreator!.powerLevel = power;
        var foe = Ahead(Hermit, 18);
        if (state is { } held)
            foe.stateManager.AddStateFlag(held, this);
        var stood = foe.Position.X;

        FireOnce();
        Seconds(1);

        // The row's full distance, shortened by the target's own resistance.
        var whole = Harpoon.beatBackData.GetMoveDistance() * (1 - foe.hitBackResist);
        Assert.Equal(isKnocked ? whole : 0, foe.Position.X - stood, 0.6f);
    }

    [Fact]
    public void A_display_effect_with_a_skeleton_can_be_a_gun_until_it_ends()
    {
        StartEmpty(Mio);
        var turret = Game.CreateDisplayEffect(new() { path = PrefabData.Create("eq_weapon_harpoon"), position = new(0, 5, 0) })!;
        var gun = turret.Node.Add<BulletCreator>();
        // Names the pilot as owner, which is why her listener hears the shot, and takes the source
        // from her skill. It has to come before the animation, which sets off the shot.
        gun.InitAttackData(Pilot, turret, Weapon.currentAttackComData!, Pilot.skillManager.ActiveSkill!.ActionSkill!.Info);
        var kinds = new List<SourceType>();
        OnShot(Pilot, bullet => kinds.Add(bullet.info.bulletSourceData!.sourceType));

        turret.Node.GetBelow<SpineMovieClip>()!.PlayAnimation("fire", loop: false);
        Seconds(1);
        turret.DestroySelf(true);

        // One bullet from one run of the animation, credited to the skill's source and not to the
        // weapon whose attack data it borrows.
        Assert.Equal([SourceType.Driver], kinds);
        Assert.False(gun.IsAlive());
    }
}
