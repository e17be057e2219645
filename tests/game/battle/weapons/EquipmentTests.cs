/*
 * Exercises the equipment a pilot wears in battle: its aiming marks, missiles, tints, one-piece
 * suits, changes of pieces and drawing order. Where a battle is needed, StartEmpty builds it, and
 * rows in the shared data tables are changed beforehand. The tests then pull the trigger, deal a
 * hit or call the equipment objects directly, and let battle time pass with Until, Seconds or
 * Frames before they assert. Suit tests go through SwitchOn, which loads the pilot's equipment
 * anew, so anything read from the old weapon must be kept before that call.
 */
namespace Tideward.Tests.Battles;

public sealed class EquipmentTests : ArmedTest
{
    [Fact]
    public void The_sniper_marks_those_her_shot_would_pierce_until_the_player_leaves_her()
    {
        DatasManager.Get<BulletData>(106)!.hitTimes = 2;
        StartEmpty(Sable, Mio);
        // Spawned out of order of distance on purpose: with hitTimes at 2 the shot takes the foes
        // at 20 and 28, so the first one spawned, at 36, must stay unmarked.
        MonsterUnit[] line = [Ahead(Hermit, 36), Ahead(Hermit, 20), Ahead(Hermit, 28)];
        var sniper = Weapon;

        PullTrigger();
        Until(() => sniper.AccumulatingRatio > 0.5f);

        var sign = EffectManager.Instance.Node.GetBelow<SnipeSign>()!;
        Assert.Equal([false, true, true], line.Select(foe => foe.hpBar!.Selected));
        // The sign ends at the last foe the shot would pierce, the one at 28, and not at the one
        // behind it.
        Assert.Equal(line[2].Position.X - Pilot.Position.X, sign.Size.X, 0.5f);
        Assert.Single(sign.Node.GetAllBelow<SpriteDrawer>(), lane => lane.Enabled);

        // The trigger is still held here, so the marks and the sign have to go because of the
        // change of pilot alone.
        Pilot.playerManager!.ChangeToNextPlayer();
        Seconds(0.1f);

        Assert.DoesNotContain(line, foe => foe.selected);
        Assert.False(sign.IsRunning);
    }

    [Fact]
    public void The_missile_crate_ignores_the_trigger_and_answers_a_hit_with_one_volley()
    {
        StartEmpty(Tamsin);
        var foe = Ahead(Hermit, 30);
        var (powers, harm) = (new List<float>(), 0);
        // Adds up only damage flagged as BagBullet. A hit without hurtData compares null with
        // true, which is false, and so counts as 0.
        foe.eventDispatcher.AddListener(UnitEvent.GET_HURT, hit =>
            harm += hit.hurtData?.DamageData.bulletFilterType.HasFlag(BulletFilterType.BagBullet) == true ? hit.hurtValue : 0);
        OnShot(Pilot, bullet =>
        {
            if (bullet.FilterType.HasFlag(BulletFilterType.BagBullet))
                bullet.OnDestroySelf += _ => powers.Add(bullet.info.damageInfo.powerData!.GetCurrentPower(1));
        });
        // The trigger stays pulled from here on, so the empty list two seconds later shows that
        // firing does not launch the missiles.
        PullTrigger();
        Seconds(2);
        Assert.Empty(powers);

        // Three hits, two seconds apart, must yield four missiles in total, so the later hits find
        // no second volley to set off.
        for (var hit = 0; hit < 3; hit++)
        {
            Hurt(Pilot, 10, by: foe);
            Seconds(2);
        }

        Assert.Equal([0.5f, 0.5f, 0.5f, 0.5f], powers);
        Assert.True(harm > 0);
    }

    [Fact]
    public void An_aimed_skill_colours_each_side_and_leaves_nothing_behind()
    {
        StartEmpty(Mio, Oda);
        var foe = Ahead(Hermit, 60);
        // Tints() keeps this order, so index 2 is the foe, and the neutral unit at the end must be
        // coloured like the teammate.
        BaseUnit[] units = [Pilot, Pilot.playerManager!.players[1]!, foe, Spawn(Hermit, x: 30, camp: Camp.NeutralFriendly)];
        var friend = new Color(0.4f, 0.5f, 0.45f);
        Color[] Tints() => [.. units.Select(unit => unit.equipManager.movies[0].darknessColor)];

        Battle.SetDarkMode(Pilot, true);
        Until(() => Tints()[2] != Color.White);
        Assert.Equal([Color.White, friend, new Color(1, 0.25f, 0), friend], Tints());

        var unselected = foe.equipManager.movies[0].additiveColor.A;
        foe.selected = true;
        Until(() => foe.equipManager.movies[0].additiveColor.A > unselected + 0.4f, seconds: 1);

        // The foe is still selected at this point, so its additive colour can only become clear
        // because the dark mode ends.
        Battle.SetDarkMode(Pilot, false);
        Until(() => Tints().All(tint => tint == Color.White), seconds: 1);
        Assert.Equal(Color.Clear, foe.equipManager.movies[0].additiveColor);
    }

    /// <summary>
    /// The first argument names the leg node in the template. With "Leg" the one-piece model is
    /// accepted, while "Misnamed" makes it unusable, which logs one error and leaves the pilot in
    /// her separate pieces.
    /// </summary>
    [Theory]
    [InlineData("Leg", ArmorFormType.AllInOne)]
    [InlineData("Misnamed", ArmorFormType.MultiMovie)]
    public void A_one_piece_armour_fights_with_its_own_weapon_or_gives_way_to_the_pieces(string legs, ArmorFormType form)
    {
        const int Armour = 990, Arm = 991, Legs = 992;
        Assets.Add("suit.template", $"""
            OnePiece : monster_hermit
              Body
                Arm
                  +StateMachine graph=Rifle
                {legs}
                  +StateMachine graph=Gait
            """);
        var attack = new AttackComData { fireData = new() { bulletDatas = [new() { ID = 101 }] } };
        // The clip of 7 is the mark by which the last assertion tells whether the weapon in use
        // takes its magazine from this armour row.
        DatasManager.Tables.Merge([new[] { new MachineArmorData { ID = Armour, Clip = 7, BulletlAggRatio = [1] } }]);
        DatasManager.dict[typeof(EquipArmData)][Arm] = new EquipArmData
        {
            ID = Arm,
            movieChannel = EquipMovieChannel.Channel1,
            components = [attack],
            rangeData = new() { rangeX = 30 },
        };
        DatasManager.dict[typeof(EquipLegData)][Legs] = new EquipLegData { ID = Legs, prefab = "OnePiece" };
        // The suit leads to the armour row and the skin to the two models, the arm first and the
        // legs second. Both links must stand before SwitchOn loads the equipment.
        DatasManager.Get<SuitData>(14)!.MachineArmorID = Armour;
        DatasManager.Get<GirlSkinData>(1201)!.MachineArmorModel1 = [Arm, Legs];
        var isWhole = form == ArmorFormType.AllInOne;

        StartEmpty(Mio);
        SwitchOn();
        Assert.Equal(isWhole ? 0 : 1, TakeErrors().Length);
        // Both cases go through this fight, so the pieces that replace a refused model must be
        // able to hurt as well.
        var foe = Ahead(Hermit, 15);
        PullTrigger();
        Until(() => foe.HPData.HpRatio < 1, seconds: 3);

        Assert.Equal((form, isWhole), (Pilot.equipManager.formType, Weapon.MaxBulletNumber == 7));
    }

    [Fact]
    public void A_suit_that_is_switched_on_shoots_no_harder_than_its_weapon()
    {
        var suits = DatasManager.Gets<SuitData>().Where(suit => suit.MachineArmorID > 0).ToList();
        // Assert.All passes on an empty list, so without this line the test would succeed if no
        // suit had an armour row.
        Assert.NotEmpty(suits);
        Assert.All(suits, suit =>
        {
            var armour = DatasManager.Get<MachineArmorData>(suit.MachineArmorID)!;
            // Single() throws unless the suit lists exactly one weapon, so that too is a rule for
            // the data.
            var weapon = DatasManager.Get<WidgetData>(suit.SuitWeaponID.Single())!;
            Assert.Equal(weapon.BulletlAggRatio, armour.BulletlAggRatio);
            Assert.Equal(weapon.Trigger, armour.Trigger);
        });
    }

    /// <summary>The missiles of the back piece answer a hit on their own track, while the arms go on with their blow.</summary>
    [Fact]
    public void A_suit_that_is_switched_on_fights_as_its_pieces_did()
    {
        StartEmpty(Tamsin);
        // Read before SwitchOn, because Weapon refers to a different piece afterwards and there
        // would be nothing left to compare with.
        var kind = Weapon.equip.equipInfo.EquipSubType;
        SwitchOn();
        var (foe, shots) = (Ahead(Hermit, 9), new List<BulletFilterType>());
        // The mask leaves BagBullet for a missile and 0 for any other shot, which lets one list
        // count the four missiles and still prove that the arms fired.
        OnShot(Pilot, bullet => shots.Add(bullet.FilterType & BulletFilterType.BagBullet));

        PullTrigger();
        Until(() => foe.HPData.HpRatio < 1, seconds: 3);
        Assert.Equal((ArmorFormType.AllInOne, kind), (Pilot.equipManager.formType, Weapon.equip.equipInfo.EquipSubType));

        Hurt(Pilot, 10, by: foe);
        Seconds(2);
        Assert.Equal(4, shots.Count(shot => shot == BulletFilterType.BagBullet));
        Assert.Contains(shots, shot => shot == 0);
    }

    [Fact]
    public void Every_pilot_has_a_suit_of_one_piece_in_all_her_clothes_and_it_shoots()
    {
        StartEmpty(Mio);
        Ahead(Hermit, 9);
        var (creation, shots) = (Pilot.girlCreation, 0);
        OnShot(Pilot, _ => shots++);
        // Girls whose SuitID is 0 have no suit to switch on and are left out.
        foreach (var look in DatasManager.Gets<GirlSkinData>().Where(look => DatasManager.Get<GirlData>(look.GirlId)!.SuitID != 0))
        {
            (creation.girlData, creation.girlSkinData, shots) = (DatasManager.Get<GirlData>(look.GirlId)!, look, 0);
            SwitchOn();
            Assert.True(Pilot.equipManager.formType == ArmorFormType.AllInOne, $"{look.ID} keeps the pieces");
            PullTrigger();
            Seconds(1);
            // Some weapons shoot only when the trigger is released, so it is let go before the
            // wait for a first shot.
            LetGo();
            Until(() => shots > 0, seconds: 2);
        }
    }

    [Fact]
    public void A_piece_is_changed_only_for_another_and_the_new_one_is_joined_to_the_rest()
    {
        const int Lantern = 30091;
        StartEmpty(Mio);
        var (figure, loaded) = (Pilot.equipManager, new List<UnitEquip>());
        var changer = (MultiMovieEquipChanger)((PlayerEquipManager)figure).changer;
        var old = figure.GetEquipByType(EquipType.Weapon)!;
        // Listening starts after the battle is built, so only the two calls below can add to the
        // list.
        changer.OnEquipLoaded += loaded.Add;

        changer.SetEquipID(old.ID);
        changer.SetEquipID(Lantern);
        Frames(2);

        // Asking for the piece already worn reports the same object again instead of building a
        // copy; only the second call brings in a new one.
        Assert.Equal([old, figure.weapon!], loaded);
        Assert.False(old.IsAlive());
        Assert.Equal(104, figure.weapon!.equipInfo.Arm!.GetBulletData()!.ID);
        // A muzzle 2 to 10 above the pilot's feet shows that the new piece hangs on the figure's
        // skeleton, since the bone is looked up through the figure.
        Assert.InRange(figure.GetBone("fire_1")!.WorldPosition.Y - Pilot.Position.Y, 2, 10);
    }

    [Fact]
    public void A_piece_that_lets_go_stays_behind_and_one_without_its_machine_is_silent()
    {
        StartEmpty(Mio);
        var figure = Pilot.equipManager;
        var arm = figure.weapon!.GetMovieByType(ClipType.OutArm)!;
        // Set on the piece as a whole, yet checked on its arm movie below, so the setting has to
        // be passed down.
        figure.weapon.IsFollowingParent = false;
        figure.DestroyFSM(Weapon);

        Assert.False(arm.IsFollowingParent);
        Assert.Empty(figure.AttackFSMs);
        PullTrigger();
        Seconds(1);
        Assert.Null(Battle.instance.bulletManager.Node.GetBelow<BaseBullet>());
    }

    [Fact]
    public void A_figure_stands_frozen_for_a_while_and_can_be_taken_down()
    {
        StartEmpty(Mio, Sable);
        var (figure, thawed) = (Units.players.First(pilot => pilot != Pilot).equipManager, false);
        figure.Run(figure.FreezingForWhile(0.5f, () => thawed = true));
        // At 0.4 seconds the freeze of 0.5 must still hold, and at 0.6 it must be over with its
        // callback called.
        Seconds(0.4f);
        Assert.Equal((0, false), (figure.TimeScale, thawed));
        Seconds(0.2f);
        Assert.Equal((1, true), (figure.TimeScale, thawed));

        ((PlayerEquipManager)figure).changer.DestroyAllEquips();
        Assert.Empty(figure.GetEquipFSMList<BaseEquipFSM>());
        // The bone is expected to be gone along with the pieces, so its error log is turned off.
        Assert.Null(figure.GetBone("fire_1", showErrorLog: false));
    }

    [Fact]
    public void Figures_are_drawn_by_their_depth_and_never_through_each_other()
    {
        StartEmpty(Mio);
        // The smaller Z is nearer to the viewer. Comparing the highest order of the farther figure
        // with the lowest of the nearer one rules out any overlap between their layers.
        var (near, far) = (Spawn(Hermit, 40, Pilot.Position.Z - 0.5f), Spawn(Hermit, 60, Pilot.Position.Z + 0.5f));
        Frames();

        Assert.True(far.equipManager.highestSortingOrder < Pilot.equipManager.GetLowestSortingOrder());
        Assert.True(Pilot.equipManager.highestSortingOrder < near.equipManager.GetLowestSortingOrder());

        far.equipManager.lockedSortingOrder = 500;
        Frames();
        Assert.Equal(500, far.equipManager.sortingOrder);
    }

    [Fact]
    public void A_later_talent_raises_the_skill_that_an_earlier_one_gave()
    {
        DatasManager.Tables.Merge([new[] { new TalentSpecialData { ID = 12, SkillUp = [500, 600] } }]);
        foreach (var (talent, slot, level) in new[] { (3, 2, 1), (5, 1, 1), (12, 2, 3), (13, 1, 2) })
        {
            // The three values are written into the array that RewardOf hands out and are not
            // stored back, so the test relies on that being the table's own array.
            var reward = DatasManager.Get<TalentRewardData>(talent)!.RewardOf(DatasManager.Get<GirlData>(12)!.ProfessionType);
            reward[0] = 1;
            reward[1] = slot;
            reward[2] = level;
        }

        var pilot = new ProtoGirl { Id = 12, TalentLayer = 2, TalentID = [12] };

        // Talent 3 gives slot 2 at level 1 and talent 12 raises it to level 3, hence 600 + 3 - 1 =
        // 602. Slot 1 stays at level 1, hence 500, because talent 13 is not among the pilot's
        // talents. Slot 2 comes first, as its talent does.
        Assert.Equal([602, 500], DataTools.GetGirlTalentSkill(pilot, DatasManager.Get<GirlData>(12)!));
    }

    /// <summary>Dresses the pilot, whom the story lends, as the player's own, whose suit is switched on.</summary>
    private static void SwitchOn()
    {
        // The index is 0 only while the equipment loads and is put back afterwards, so the rest of
        // the battle goes on treating her as lent.
        var lent = Pilot.girlCreation.storyGirlIndex;
        Pilot.girlCreation.storyGirlIndex = 0;
        Pilot.playerEquipManager.LoadEquips(Pilot.girlCreation, null);
        Pilot.girlCreation.storyGirlIndex = lent;
    }
}
