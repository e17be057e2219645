/*
 * Tests weapons in use: reach, muzzle, magazine change, rate of fire, recoil, piercing and skill
 * charge, and finally the attacks of monsters. A typical test builds a battle with StartEmpty,
 * places foes with Ahead, holds the trigger with PullTrigger and waits with Until for a hit or a
 * number of shots. The trigger stays held until LetGo, and several tests rely on that to see
 * firing resume. The weapon a pilot carries is replaced in her story row, which must happen before
 * StartEmpty.
 */
namespace Tideward.Tests.Battles;

public sealed class WeaponTests : ArmedTest
{
    [Theory]
    [InlineData(Mio, 25)]
    [InlineData(Sable, 45)]
    [InlineData(Wren, 30)]
    [InlineData(Oda, 20)]
    [InlineData(Tamsin, 8)]
    [InlineData(Ruby, 8)]
    [InlineData(Yun, 35)]
    [InlineData(Yun, 12)]
    [InlineData(Mio, 6)]
    [InlineData(Oda, 6)]
    [InlineData(Wren, 6)]
    [InlineData(Sable, 5)]
    public void Every_weapon_hurts_at_its_range_on_both_sides(int pilot, float distance)
    {
        StartEmpty(pilot);
        foreach (var side in new[] { FaceDirectionType.Right, FaceDirectionType.Left })
        {
            Pilot.faceDirectionManager.SetFaceDirection(side, true);
            // The side converts to the sign of the X axis, so the same distance puts the foe in
            // front of her whichever way she faces.
            var foe = Ahead(Hermit, distance * (int)side);
            PullTrigger();
            Until(() => foe.HPData.HpRatio < 1, seconds: 3);
            LetGo();
            // The weapon must be idle and its last bullet gone before she turns, or a shot from
            // the first side could still be in play during the second.
            Until(() => Weapon.state == EquipStates.Idle && Battle.instance.bulletManager.Node.GetBelow<BaseBullet>() is null);
        }
    }

    [Theory]
    [InlineData(30011)]
    [InlineData(30021)]
    [InlineData(30051)]
    [InlineData(30061)]
    [InlineData(30071)]
    [InlineData(30081)]
    [InlineData(30111)]
    [InlineData(30131)]
    [InlineData(30161)]
    [InlineData(30171)]
    [InlineData(30181)]
    [InlineData(30191)]
    [InlineData(30201)]
    public void Any_weapon_fits_any_pilot_and_hurts_by_hand_and_by_itself(int weapon)
    {
        DatasManager.Get<StoryGirlData>(Mio)!.BaseEquip1 = [weapon, 1];
        StartEmpty(Mio);
        // At 80 percent of the weapon's own range, so the distance suits short and long weapons
        // alike.
        var foe = Ahead(Reefer, Weapon.equip.equipInfo.AttackRangeData!.rangeX * 0.8f);
        PullTrigger();
        if (Weapon.equip.equipInfo.Arm!.releaseToAttack)
        {
            Seconds(3);
            // A weapon that fires on release must have done no harm after three seconds of
            // holding. The cast cuts off the fraction, so anything short of a full charge would
            // give 0.
            Assert.Equal((0, 1), (Lost(foe), (int)Weapon.AccumulatingRatio));
            LetGo();
        }

        Until(() => Lost(foe) > 0, seconds: 3);
        LetGo();
        // Lets shots still in flight land before soFar is taken, so that later harm can be
        // credited to the pilot firing by herself.
        Seconds(2);
        Pilot.IsAutobot = true;
        var soFar = Lost(foe);
        Until(() => Lost(foe) > soFar, seconds: 5);
    }

    /// <summary>Whoever puts her suit on still throws as her card says.</summary>
    [Fact]
    public void A_weapon_is_held_in_a_suit_as_it_is_without()
    {
        // The pattern passes over skins whose list is missing, empty or starts with 0.
        foreach (var skin in DatasManager.Gets<GirlSkinData>().Where(skin => skin.MachineArmorModel1 is [not 0, ..]))
        {
            var own = DatasManager.Get<GirlData>(skin.GirlId)!.BaseEquip1[0];
            var plain = DatasManager.Get<EquipArmData>(DatasManager.Get<WidgetData>(own)!.Model)!;
            // The suit lists the arm's model directly, whereas her own weapon is a widget that
            // leads to its model.
            var suited = DatasManager.Get<EquipArmData>(skin.MachineArmorModel1[0])!;
            Assert.True(plain.releaseToAttack == suited.releaseToAttack, $"{plain.ID} {suited.ID}");
        }
    }

    [Theory]
    [InlineData(FaceDirectionType.Right)]
    [InlineData(FaceDirectionType.Left)]
    public void Bullets_leave_the_muzzle_level(FaceDirectionType side)
    {
        StartEmpty(Mio);
        Pilot.faceDirectionManager.SetFaceDirection(side, true);
        var shots = new List<(float Gap, Vector3 Heading)>();
        // Measured at the moment of the shot, because both the bullet and the muzzle move on
        // afterwards. The gap ignores depth.
        OnShot(Pilot, bullet => shots.Add((
            Vector2.Distance(bullet.Node.Position.XY(), Pilot.equipManager.GetBone("fire_1")!.WorldPosition.XY()),
            bullet.bulletMove!.speed.Normalized())));

        PullTrigger();
        Until(() => shots.Count == 5);

        Assert.All(shots, shot => Assert.InRange(shot.Gap, 0, 0.3f));
        Assert.All(shots, shot => Assert.InRange(Maths.Angle(shot.Heading, Vector3.UnitX * (int)side), 0, 4));
    }

    [Fact]
    public void Pressing_the_middle_of_the_pad_fires_without_turning_the_pilot()
    {
        StartEmpty(Mio);
        // The exact centre of the pad gives no direction, so a shot must come without a turn.
        InputFeed.MovePointer(Battle.instance.battleUI.fireButton.Box.ScreenRect.Center);
        InputFeed.PressPointer();

        Until(() => !Weapon.reloadManager.isFull, seconds: 1);

        Assert.Equal(FaceDirectionType.Right, Pilot.Direction);
    }

    [Fact]
    public void An_empty_magazine_is_changed_and_firing_goes_on()
    {
        StartEmpty(Mio);
        var shots = 0;
        OnShot(Pilot, _ => shots++);

        PullTrigger();
        Until(() => Weapon.reloadManager.isReloading, seconds: 15);
        Assert.Equal((Weapon.MaxBulletNumber, 0), (shots, Weapon.BulletNumber));

        Until(() => shots > Weapon.MaxBulletNumber, seconds: 3);
        // The trigger was held throughout, and the first shot after the change leaves one bullet
        // fewer than a full magazine.
        Assert.Equal(Weapon.MaxBulletNumber - 1, Weapon.BulletNumber);
    }

    [Fact]
    public void A_reload_that_is_cut_short_does_not_jam_the_weapon()
    {
        StartEmpty(Mio);
        Weapon.ReduceBulletNum();
        Weapon.PlayReloadMovie();
        Until(() => Weapon.state == EquipStates.Misfire);

        // Switching the weapon off in mid-reload must clear isReloading, or the next
        // PlayReloadMovie would find a reload that never ends.
        Weapon.SetEnabled(false);
        Weapon.SetEnabled(true);
        Assert.False(Weapon.reloadManager.isReloading);

        Weapon.PlayReloadMovie();
        Until(() => Weapon.reloadManager.isFull && !Weapon.reloadManager.isReloading, seconds: 3);
    }

    /// <summary>Over two whole magazines, with the time to change them, which no rate of fire shortens.</summary>
    [Theory]
    [InlineData(30141)]
    [InlineData(30101)]
    [InlineData(30111)]
    [InlineData(30051)]
    [InlineData(30091)]
    [InlineData(30151)]
    [InlineData(30041)]
    public void A_small_bonus_to_the_rate_of_fire_is_as_many_more_shots(int weapon)
    {
        DatasManager.Get<StoryGirlData>(Mio)!.BaseEquip1 = [weapon, 1];
        StartEmpty(Mio);
        var (shots, times) = (0, new List<float>());
        OnShot(Pilot, _ =>
        {
            // Notes the time at the first shot and then after every two magazines: with ten
            // bullets, at shots 0, 20, 40 and 60 counted from 0.
            if (shots++ % (2 * Weapon.MaxBulletNumber) == 0)
                times.Add(Battle.Time);
        });
        PullTrigger();
        Until(() => times.Count == 2, seconds: 90);
        Pilot.propertys.AddProperty("附加攻击速度加成", 0.1f);
        Until(() => times.Count == 4, seconds: 180);

        // The stretch between times[1] and times[2] is left out because the bonus sets in there.
        // The ratio falls a little short of 1.1 as reloading keeps its length: 9 seconds of fire
        // and 1 of reloading become 8.18 and 1, a ratio of 1.09.
        Assert.InRange((times[1] - times[0]) / (times[3] - times[2]), 1.07f, 1.11f);
    }

    [Fact]
    public void A_raised_attack_speed_shortens_the_pause_between_shots()
    {
        StartEmpty(Yun);
        List<float> shots = [];
        OnShot(Pilot, _ => shots.Add(Battle.Time));
        PullTrigger();
        Until(() => shots.Count == 3, seconds: 5);
        var plain = shots[2] - shots[1];

        Pilot.propertys.AddProperty("附加攻击速度加成", 1);
        Until(() => shots.Count == 6, seconds: 5);
        // A bonus of 1 doubles the speed and halves the pause. The pause before the fourth shot is
        // not used, since the bonus is added during it.
        Assert.Equal(plain / 2, shots[5] - shots[4], 0.04f);
    }

    [Theory]
    [InlineData(FaceDirectionType.Right)]
    [InlineData(FaceDirectionType.Left)]
    public void A_recoil_pushes_the_shooter_back(FaceDirectionType side)
    {
        StartEmpty(Mio);
        Pilot.faceDirectionManager.SetFaceDirection(side, true);
        // Set on the live weapon's attack data, so it has to come after StartEmpty and before the
        // shot.
        Weapon.currentAttackComData!.Recoil = new() { BackSpeed = new(40, 0, 0), Damping = 500 };
        var stood = Pilot.Position.X;

        FireOnce();
        Seconds(0.5f);

        // Multiplying by the side makes a push away from the facing direction positive: facing
        // left she moves towards greater X, and the two negative signs cancel.
        Assert.InRange((stood - Pilot.Position.X) * (int)side, 2, 6);
    }

    [Theory]
    [InlineData(Mio, 1)]
    [InlineData(Mio, 2, 1)]
    [InlineData(Sable, 2)]
    public void A_bullet_pierces_as_many_as_its_row_and_its_shooter_say(int pilot, int expected, int extra = 0)
    {
        StartEmpty(pilot);
        Pilot.propertys.battleProperty.extraBulletPenetration = extra;
        MonsterUnit[] line = [Ahead(Hermit, 20), Ahead(Hermit, 28), Ahead(Hermit, 36)];

        var fired = FireOnce();
        // Harm is compared only once the bullet is dead, since until then it could still reach the
        // next foe.
        Until(() => fired.isDead);

        // The line is ordered by distance, so this demands that the nearest foes are hurt and
        // those beyond the limit are not.
        Assert.Equal(line.Take(expected), line.Where(foe => foe.HPData.HpRatio < 1));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_shot_charges_her_skill_once_however_many_it_hits(int foes)
    {
        StartEmpty(Sable);
        for (var place = 0; place < foes; place++)
            Ahead(Hermit, 20 + 8 * place);
        var skill = Pilot.skillManager.ActiveSkill!;
        // Starts from zero so that whatever is read at the end came from this one shot.
        skill.Power = 0;

        var fired = FireOnce();
        Until(() => fired.isDead);

        // The number of foes does not enter the sum: a single increasePerHit, scaled by the
        // weapon's power ratio and her own bonus, must come out for one foe as for three.
        var charge = Battle.configData.powerConfig.increasePerHit * Pilot.equipManager.weapon!.equipInfo.powerRatio;
        Assert.Equal(charge * (1 + Pilot.propertys.battleProperty.PowerIncreaseRatio), skill.Power, 0.01f);
    }

    [Theory]
    [InlineData(2001, 7)]
    [InlineData(2002, 28)]
    [InlineData(2003, 24)]
    [InlineData(2004, 14)]
    [InlineData(2006, 7)]
    [InlineData(2009, 7)]
    [InlineData(2010, 10)]
    [InlineData(2101, 16)]
    public void Every_monster_reaches_a_pilot_from_where_it_attacks(int monster, float distance)
    {
        StartEmpty(Mio);
        var foe = Ahead(monster, distance);
        var attack = foe.equipManager.GetEquipFSM<SingleMovieFSM>()!;
        foe.faceDirectionManager.SetFaceDirection(FaceDirectionType.Left, true);
        // The target and the facing are set by hand, so the attack does not depend on the monster
        // first finding the pilot.
        foe.aiManager.target = Pilot;
        var isHit = false;
        Pilot.eventDispatcher.AddListener(UnitEvent.BE_ATTACKED, _ => isHit = true);

        attack.Fire();
        Until(() => attack.state == EquipStates.ShootWindUp);
        // Stopped as soon as the wind-up begins, which leaves the attack already under way to
        // finish and reach the pilot.
        attack.StopFire();

        Until(() => isHit, seconds: 5);
        // Afterwards the monster must be idle and able to move again, though one that is dead by
        // then passes as well.
        Until(() => foe.isDead || (attack.state == EquipStates.Idle && attack.moveable));
    }
}
